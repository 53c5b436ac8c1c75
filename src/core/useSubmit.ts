import { useCallback, useRef, useState } from 'react';

/**
 * Takes one submission at a time: a second tap while the first is under way does nothing. The guard is
 * set at once, not with the next render, so that quick taps can't slip through.
 */
export function useSubmit<Args extends unknown[]>(
  submit: (...args: Args) => Promise<unknown>,
): [run: (...args: Args) => Promise<void>, isBusy: boolean] {
  const isUnderWay = useRef(false);
  const [isBusy, setBusy] = useState(false);
  const latest = useRef(submit);
  latest.current = submit;
  const run = useCallback(async (...args: Args) => {
    if (isUnderWay.current) return;
    isUnderWay.current = true;
    setBusy(true);
    try {
      await latest.current(...args);
    } finally {
      isUnderWay.current = false;
      setBusy(false);
    }
  }, []);
  return [run, isBusy];
}
