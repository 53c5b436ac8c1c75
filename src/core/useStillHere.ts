import { useEffect, useRef } from 'react';

/**
 * Tells, once an answer has come, whether the user still waits for it on this screen: who has gone back
 * meanwhile isn't led on.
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
