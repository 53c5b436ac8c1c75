import { use, useEffect, useRef } from 'react';
import { useLatest } from '../useLatest';
import { SceneShownContext } from './back';

/** The returned function tells whether this scene is still open, even if others cover it. */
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
 * The returned function tells whether the user still sees this scene. Call it after an `await` and before
 * opening another scene, because the user may have left meanwhile.
 */
export function useStillHere(): () => boolean {
  const isStillOpen = useStillOpen();
  const isShown = useLatest(use(SceneShownContext));
  return () => isStillOpen() && isShown.current;
}
