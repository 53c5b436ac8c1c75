import { useEffect } from 'react';
import { inTime } from './inTime';
import type { Dispatch } from './operation';
import { report } from './report';

/** Data that several screens show and that an action on another screen can change. */
export const facts = [
  'balance',
  'cards',
  'home',
  'membership',
  'vouchers',
  'loyalty',
  'subscriptions',
  'history',
  'inbox',
  'shops',
  'feed',
  'favorites',
  'appointments',
  'watches',
  'friends',
  'medicalAid',
] as const;

export type Fact = (typeof facts)[number];

type Read = (dispatch: Dispatch) => unknown;

interface Reader {
  facts: readonly Fact[];
  read: Read;
}

const readers = new Set<Reader>();

/** In milliseconds: how long a success message waits at most while the changed data reloads. */
const LONGEST = 1000;

let isStarting = false;

/** True while `announce` starts reloads. These follow an action, and the user didn't ask for them. */
export const isFollowUp = (): boolean => isStarting;

function start(reads: Read[], dispatch: Dispatch): Promise<unknown>[] {
  isStarting = true;
  const started = reads.map(async read => {
    try {
      await read(dispatch);
    } catch (failure) {
      report(failure, { operation: 'read what has changed' });
    }
  });
  isStarting = false;
  return started;
}

/**
 * Reloads this data wherever it is shown. Operations do so by their `changes`; dispatch it after other news,
 * such as a realtime event. It never throws and resolves after `longest` ms at the latest.
 */
export const announce =
  (facts: readonly Fact[], longest = LONGEST) =>
  async (dispatch: Dispatch): Promise<void> => {
    const concerned = [...readers].filter(reader => reader.facts.some(fact => facts.includes(fact)));
    if (!concerned.length) return;
    const reads = start([...new Set(concerned.map(({ read }) => read))], dispatch);
    await inTime(Promise.all(reads), longest);
  };

/**
 * Calls `read` when an action has changed some of this data. Components that show the same data of the store
 * pass the same function, which then runs only once for all of them.
 */
export function useChanges(facts: readonly Fact[], read: Read): void {
  const concerns = facts.join();
  useEffect(() => {
    const reader = { facts: concerns.split(',') as Fact[], read };
    readers.add(reader);
    return () => {
      readers.delete(reader);
    };
  }, [concerns, read]);
}
