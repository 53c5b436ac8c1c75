import { use, useEffect, useEffectEvent, useRef } from 'react';
import { SceneShownContext } from './back';

/** Calls `run` when another scene covers this one. */
export function useCovered(run: () => void): void {
  const isShown = use(SceneShownContext);
  const wasShown = useRef(false);
  const handle = useEffectEvent(run);
  useEffect(() => {
    if (!isShown && wasShown.current) handle();
    wasShown.current = isShown;
  }, [isShown]);
}
