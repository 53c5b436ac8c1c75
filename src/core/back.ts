import { createContext, use, useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { observable } from './observable';
import { router } from './router';
import { sceneStack } from './sceneStack';
import type { SceneKey } from './scenes';
import { forgetTap } from './taps';

interface Scene {
  id: string;
  key: SceneKey;
  /** On iOS: while held, a swipe doesn't leave the scene, since it would take along what is open in it. */
  hold?: (isHeld: boolean) => void;
}

/** The scene that a component stands in; none for what lies above all scenes. */
export const SceneContext = createContext<Scene | null>(null);

/** False while another scene lies over the one that a component stands in. */
export const SceneShownContext = createContext(true);

interface BackHandler {
  scene?: string;
  run: () => void;
}

/** The newest last. */
const open = observable({ handlers: [] as BackHandler[] });

/** Scenes that nobody leads back to but the header of the scene above them. */
const headerOnly = new Set<string>();

function currentHandler(): BackHandler | undefined {
  const current = router.currentId();
  const { handlers } = open.get();
  return handlers.findLast(({ scene }) => !scene) ?? handlers.findLast(({ scene }) => scene === current);
}

/** Whether something lies over the current scene that "back" closes. Notices lie over all of them. */
export function useHasDialog(): boolean {
  const hasDialog = () => {
    const current = router.currentId();
    return open.get().handlers.some(({ scene }) => scene !== undefined && scene === current);
  };
  return useSyncExternalStore(open.subscribe, hasDialog, hasDialog);
}

/**
 * The one answer to every kind of "back": it closes a notice, else what the current scene opened last, else the
 * scene. False when nothing is left to close.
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
  // A link opens "main" above whatever the user was doing: what belongs to that ends there.
  const routes = sceneStack.routes();
  const own = routes.slice(routes.findLastIndex(({ name }) => name === 'main') + 1, -1);
  const isHeld = own.some(({ key }) => headerOnly.has(key));
  return (isHeld && !currentHandler()) || goBack();
}

/** While `isActive`, "back" runs `run` in place of leaving the scene. */
export function useBack(run: () => void, isActive = true): void {
  const scene = use(SceneContext);
  const handle = useEffectEvent(run);
  useEffect(() => {
    if (!isActive) return;
    const handler = { scene: scene?.id, run: () => handle() };
    open.set({ handlers: [...open.get().handlers, handler] });
    scene?.hold?.(true);
    return () => {
      const handlers = open.get().handlers.filter(other => other !== handler);
      open.set({ handlers });
      scene?.hold?.(handlers.some(other => other.scene === scene.id));
    };
  }, [scene, isActive]);
}

/**
 * While this scene is open, the phone's button, Escape and the browser's Back leave none of the scenes above it:
 * their headers do.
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
