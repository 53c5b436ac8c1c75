import { useEffect } from 'react';
import { report } from '../notices/report';
import { withTimeout } from '../withTimeout';
import type { Dispatch } from './operation';
import { always, readWhile } from './readWhile';

/** Data that several scenes show and that an action in another scene can change. */
export const dataKinds = [
  'balance',
  'cards',
  'home',
  'membership',
  'vouchers',
  'loyalty',
  'subscriptions',
  'history',
  'inbox',
  'unread',
  'shops',
  'feed',
  'favorites',
  'appointments',
  'watches',
  'friends',
] as const;

export type DataKind = (typeof dataKinds)[number];

type Read = (dispatch: Dispatch) => unknown;

interface Reader {
  kinds: readonly DataKind[];
  read: Read;
}

const readers = new Set<Reader>();

/** In milliseconds: how long a success message waits at most while the changed data reloads. */
const LONGEST = 1000;

async function start(read: Read, dispatch: Dispatch): Promise<void> {
  try {
    await readWhile(always, () => read(dispatch), true);
  } catch (failure) {
    report(failure, { operation: 'read what has changed' });
  }
}

/**
 * Reloads this data wherever it is shown. Operations do this for their `changes`. Dispatch it yourself after
 * other news, such as a realtime event. It never throws and resolves after `timeout` ms at the latest.
 */
export const reloadChanged =
  (kinds: readonly DataKind[], timeout = LONGEST) =>
  async (dispatch: Dispatch): Promise<void> => {
    const concerned = [...readers].filter(reader => reader.kinds.some(kind => kinds.includes(kind)));
    if (!concerned.length) return;
    const reads = [...new Set(concerned.map(({ read }) => read))];
    await withTimeout(Promise.all(reads.map(read => start(read, dispatch))), timeout);
  };

/**
 * Calls `read` when an action has changed some of this data. Components that show the same data of the store
 * pass the same function, which then runs only once for all of them.
 */
export function useReloadOnChange(kinds: readonly DataKind[], read: Read): void {
  const concerns = kinds.join();
  useEffect(() => {
    const reader = { kinds: concerns.split(',') as DataKind[], read };
    readers.add(reader);
    return () => {
      readers.delete(reader);
    };
  }, [concerns, read]);
}
