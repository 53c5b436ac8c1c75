import { createContext, use, useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { observable } from '../observable';
import { router } from './router';
import { sceneStack } from './sceneStack';
import type { SceneKey } from './scenes';
import { forgetTap } from './taps';

interface Scene {
  id: string;
  key: SceneKey;
  /**
   * iOS only: disables the swipe back while a dialog is open, because a swipe would close the whole scene.
   */
  hold?: (isHeld: boolean) => void;
}

/** The scene that contains a component; null for components above all scenes, such as notices. */
export const SceneContext = createContext<Scene | null>(null);

/** False while another scene covers the one that contains the component. */
export const SceneShownContext = createContext(true);

interface BackHandler {
  scene?: string;
  run: () => void;
}

/** The handlers that "back" can call, the newest last. */
const backHandlers = observable({ handlers: [] as BackHandler[] });

/** The ids of the scenes that call `useBackByHeader`. */
const headerOnly = new Set<string>();

function currentHandler(): BackHandler | undefined {
  const current = router.currentId();
  const { handlers } = backHandlers.get();
  return handlers.findLast(({ scene }) => !scene) ?? handlers.findLast(({ scene }) => scene === current);
}

/** Whether the current scene has something open that "back" closes, such as a dialog. Notices don't count. */
export function useHasDialog(): boolean {
  const hasDialog = () => {
    const current = router.currentId();
    return backHandlers.get().handlers.some(({ scene }) => scene !== undefined && scene === current);
  };
  return useSyncExternalStore(backHandlers.subscribe, hasDialog, hasDialog);
}

/**
 * Handles every kind of "back": it closes a notice, else the newest dialog of the current scene, else the
 * scene. Returns false when nothing is left to close.
 */
export function goBack(): boolean {
  const handler = currentHandler();
  if (!handler) return router.pop();
  handler.run();
  return true;
}

/** What the phone's button, Escape and the browser's Back do. */
export function pressBack(): boolean {
  forgetTap();
  // Only the scenes between the last "main" and the current scene count, because a deep link opens a new "main"
  // on top of the open scenes.
  const routes = sceneStack.routes();
  const own = routes.slice(routes.findLastIndex(({ name }) => name === 'main') + 1, -1);
  const isHeld = own.some(({ key }) => headerOnly.has(key));
  if (isHeld && !currentHandler()) return true;
  return goBack();
}

/** While `isActive`, "back" calls `run` instead of closing the scene. */
export function useBack(run: () => void, isActive = true): void {
  const scene = use(SceneContext);
  const handle = useEffectEvent(run);
  useEffect(() => {
    if (!isActive) return;
    const handler = { scene: scene?.id, run: () => handle() };
    backHandlers.set({ handlers: [...backHandlers.get().handlers, handler] });
    scene?.hold?.(true);
    return () => {
      const handlers = backHandlers.get().handlers.filter(other => other !== handler);
      backHandlers.set({ handlers });
      scene?.hold?.(handlers.some(other => other.scene === scene.id));
    };
  }, [scene, isActive]);
}

/**
 * While this scene is open, the scenes above it can only be closed by their headers: the phone's back button,
 * Escape and the browser's Back do nothing there.
 */
export function useBackByHeader(): void {
  const id = use(SceneContext)?.id;
  useEffect(() => {
    if (id === undefined) return;
    headerOnly.add(id);
    return () => {
      headerOnly.delete(id);
    };
  }, [id]);
}
