import { useCallback, useEffect, useRef, useState } from 'react';

const QUIET = 400;

/** Who still taps then means the dialog. */
const LONGEST = 1200;

/**
 * A dialog that opens unasked ignores taps until none has come for a moment: they were meant for what it
 * covers. Call `wait` for each tap that is ignored.
 */
export function useArrival(isUnasked: boolean): { isArriving: boolean; wait: () => void } {
  const [isArriving, setArriving] = useState(isUnasked);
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
  return { isArriving, wait };
}
