import { useCallback, useEffect, useRef, useState } from 'react';

const QUIET = 400;

/** In milliseconds. Any tap after this time is meant for the dialog. */
const LONGEST = 1200;

/**
 * A dialog that opens by itself ignores taps until the user has paused for a moment, since these taps were meant for
 * the scene below. Call `onIgnoredTap` for each ignored tap.
 */
export function useArrival(opensByItself: boolean): { ignoresTaps: boolean; onIgnoredTap: () => void } {
  const [isArriving, setArriving] = useState(opensByItself);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const wait = useCallback(() => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setArriving(false), QUIET);
  }, []);
  useEffect(() => {
    wait();
    const last = setTimeout(() => setArriving(false), LONGEST);
    return () => {
      clearTimeout(timer.current);
      clearTimeout(last);
    };
  }, [wait]);
  return { ignoresTaps: isArriving, onIgnoredTap: wait };
}
