import { use, useEffect, useEffectEvent, useRef } from 'react';
import { SceneShownContext } from './back';

/** Runs when another scene has come over this one. */
export function useCovered(run: () => void): void {
  const isShown = use(SceneShownContext);
  const wasShown = useRef(false);
  const handle = useEffectEvent(run);
  useEffect(() => {
    if (!isShown && wasShown.current) handle();
    wasShown.current = isShown;
  }, [isShown]);
}
