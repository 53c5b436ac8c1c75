import { useState, useSyncExternalStore } from 'react';
import { ERROR_MESSAGE, notify } from '../notices/notify';
import { report } from '../notices/report';
import { observable } from '../observable';
import { useLatest } from '../useLatest';
import { session } from '../user/session';

/**
 * Ignores a call while an earlier one is running. The flag is set synchronously, so that quick taps can't get
 * through. An unexpected exception shows an alert.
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

/** The running submissions by name. They continue after their scene was closed. */
const underWay = observable<Record<string, boolean>>({});

/**
 * Runs one submission at a time: a second tap on PAY or SEND does nothing and returns undefined. With a
 * `name`, such as the key of the form's draft, this applies to all scenes. So a user who leaves and comes
 * back finds the form still busy and can't send it twice.
 */
export function useSubmit<Args extends unknown[], Result>(
  submit: (...args: Args) => Promise<Result>,
  name?: string,
): [run: (...args: Args) => Promise<Result | undefined>, isBusy: boolean] {
  const [isBusy, setBusy] = useState(false);
  // The session is part of the key, so that the last user's submissions don't block the next user.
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
