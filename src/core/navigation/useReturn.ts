import { use, useEffect, useEffectEvent, useRef } from 'react';
import { SceneShownContext } from './back';

/** Calls `run` when this scene is on top again, however the scene above it was closed. */
export function useReturn(run: () => void): void {
  const isShown = use(SceneShownContext);
  const wasCovered = useRef(false);
  const handle = useEffectEvent(run);
  useEffect(() => {
    if (isShown && wasCovered.current) handle();
    wasCovered.current = !isShown;
  }, [isShown]);
}
