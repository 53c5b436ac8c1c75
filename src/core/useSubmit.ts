import { useState, useSyncExternalStore } from 'react';
import { ERROR_MESSAGE, notify } from './notify';
import { observable } from './observable';
import { report } from './report';
import { session } from './session';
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

/** By their names, the submissions that outlive their screen. */
const underWay = observable<Record<string, boolean>>({});

/**
 * Takes one submission at a time: a second tap on PAY or SEND does nothing, and gets no result. With a name, as the
 * `key` of the draft that is sent, that goes for all screens: who has left while it goes out and comes back finds it
 * busy, as if they had stayed, and can't send the same twice.
 */
export function useSubmit<Args extends unknown[], Result>(
  submit: (...args: Args) => Promise<Result>,
  name?: string,
): [run: (...args: Args) => Promise<Result | undefined>, isBusy: boolean] {
  const [isBusy, setBusy] = useState(false);
  // What the last user has left under way holds up nobody else.
  const key = name && `${session.number} ${name}`;
  const isUnderWay = () => key !== undefined && underWay.get()[key] === true;
  const isBusyAnywhere = useSyncExternalStore(underWay.subscribe, isUnderWay, isUnderWay);
  const latest = useLatest(async (...args: Args) => {
    if (key === undefined) return submit(...args);
    if (isUnderWay()) return;
    underWay.set({ [key]: true });
    try {
      return await submit(...args);
    } finally {
      underWay.set({ [key]: false });
    }
  });
  const [run] = useState(() => oneAtATime((...args: Args) => latest.current(...args), setBusy));
  return [run, isBusy || isBusyAnywhere];
}
