import { use, useEffect, useRef } from 'react';
import { SceneShownContext } from './back';
import { useLatest } from './useLatest';

/**
 * Tells whether the user still looks at this screen. Ask it after an `await`, before leading on to another
 * scene: they may have gone back meanwhile, or elsewhere.
 */
export function useStillHere(): () => boolean {
  const isHere = useRef(true);
  const isShown = useLatest(use(SceneShownContext));
  useEffect(() => {
    isHere.current = true;
    return () => {
      isHere.current = false;
    };
  }, []);
  return () => isHere.current && isShown.current;
}
