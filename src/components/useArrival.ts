import { useCallback, useEffect, useRef, useState } from 'react';

const QUIET = 400;

/**
 * What comes unasked listens once nobody has tapped for a moment: taps that are still under way were meant
 * for what it covers. Each early one is told by `wait`.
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
    return () => clearTimeout(timer.current);
  }, [wait]);
  return { isArriving, wait };
}
