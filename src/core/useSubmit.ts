import { useState } from 'react';
import { ERROR_MESSAGE, notify } from './notify';
import { report } from './report';
import { useLatest } from './useLatest';

/**
 * Does nothing while an earlier call is under way. The guard is set at once, so that quick taps can't slip
 * through. An unexpected exception is told to the user like any other failure.
 */
export function oneAtATime<Args extends unknown[], Result>(
  work: (...args: Args) => Promise<Result>,
  onBusy: (isBusy: boolean) => void,
) {
  let isUnderWay = false;
  return async (...args: Args): Promise<Result | undefined> => {
    if (isUnderWay) return;
    isUnderWay = true;
    onBusy(true);
    try {
      return await work(...args);
    } catch (failure) {
      report(failure);
      notify.alert('Error', ERROR_MESSAGE);
    } finally {
      isUnderWay = false;
      onBusy(false);
    }
  };
}

/** Takes one submission at a time: a second tap on PAY or SEND does nothing, and gets no result. */
export function useSubmit<Args extends unknown[], Result>(
  submit: (...args: Args) => Promise<Result>,
): [run: (...args: Args) => Promise<Result | undefined>, isBusy: boolean] {
  const [isBusy, setBusy] = useState(false);
  const latest = useLatest(submit);
  const [run] = useState(() => oneAtATime((...args: Args) => latest.current(...args), setBusy));
  return [run, isBusy];
}
