import { useEffect, useRef } from 'react';

/**
 * Tells whether the screen is still open. Ask it after an `await`, before leading on to another scene: the
 * user may have gone back meanwhile.
 */
export function useStillHere(): () => boolean {
  const isHere = useRef(true);
  useEffect(() => {
    isHere.current = true;
    return () => {
      isHere.current = false;
    };
  }, []);
  return () => isHere.current;
}
