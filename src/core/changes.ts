import { useEffect } from 'react';
import { inTime } from './inTime';
import type { Dispatch } from './operation';
import { report } from './report';

/** What several screens show and an action somewhere else can make old. */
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

/** A success is told once what it made old has been read anew, but waits no longer than this. */
const LONGEST = 1000;

let isStarting = false;

/** While true, reads start that follow an action, without having been asked for. */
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
 * Has everything read anew that shows one of the facts, each once. Operations do so by their `changes`; where a
 * success is told in another way, as by a realtime event, dispatch it. It never fails and never takes long,
 * unless `longest` says so: for whoever can't go on without what is read.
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
 * For whoever shows one of the facts: `read` runs when an action has changed it. Those who show what the store
 * keeps give the same function, and it runs once for all of them.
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
