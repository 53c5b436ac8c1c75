import { use, useEffect, useRef } from 'react';
import { SceneShownContext } from './back';
import { useLatest } from './useLatest';

/** Tells whether this screen is still open, perhaps beneath others: then what it shows will be seen. */
export function useStillOpen(): () => boolean {
  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);
  return () => isOpen.current;
}

/**
 * Tells whether the user still looks at this screen. Ask it after an `await`, before leading on to another
 * scene: they may have gone back meanwhile, or elsewhere.
 */
export function useStillHere(): () => boolean {
  const isStillOpen = useStillOpen();
  const isShown = useLatest(use(SceneShownContext));
  return () => isStillOpen() && isShown.current;
}
