import { use, useEffect, useEffectEvent, useRef } from 'react';
import { SceneShownContext } from './back';

/** Runs when the scene is on top again, however the one above it was left. */
export function useReturn(run: () => void): void {
  const isShown = use(SceneShownContext);
  const wasCovered = useRef(false);
  const handle = useEffectEvent(run);
  useEffect(() => {
    if (isShown && wasCovered.current) handle();
    wasCovered.current = !isShown;
  }, [isShown]);
}
