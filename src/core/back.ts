import { createContext, useContext, useEffect, useRef } from 'react';
import { router } from './router';
import type { SceneKey } from './scenes';

/** The scene that a component stands in; none for what lies above all scenes. */
export const SceneContext = createContext<{ id: string; key: SceneKey } | null>(null);

interface BackHandler {
  scene?: string;
  run: () => void;
}

const handlers: BackHandler[] = [];

/**
 * The one answer to every kind of "back": the phone's button, Escape and the browser's Back. It closes a
 * notice, else what the current scene opened last, else the scene. False when nothing is left to close.
 */
export function goBack(): boolean {
  const current = router.currentId();
  const handler =
    handlers.findLast(({ scene }) => !scene) ?? handlers.findLast(({ scene }) => scene === current);
  if (!handler) return router.pop();
  handler.run();
  return true;
}

/** While `isActive`, "back" runs `run` in place of leaving the scene. */
export function useBack(run: () => void, isActive = true): void {
  const scene = useContext(SceneContext)?.id;
  const latest = useRef(run);
  useEffect(() => {
    latest.current = run;
  });
  useEffect(() => {
    if (!isActive) return;
    const handler = { scene, run: () => latest.current() };
    handlers.push(handler);
    return () => {
      handlers.splice(handlers.indexOf(handler), 1);
    };
  }, [scene, isActive]);
}
