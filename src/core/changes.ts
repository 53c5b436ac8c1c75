import { useEffect, useEffectEvent } from 'react';
import { report } from './report';

/** What several screens show and an action somewhere else can make old. */
export type Fact =
  | 'balance'
  | 'cards'
  | 'home'
  | 'membership'
  | 'vouchers'
  | 'loyalty'
  | 'subscriptions'
  | 'history'
  | 'inbox';

type Read = () => Promise<unknown>;

interface Reader {
  facts: readonly Fact[];
  read: Read;
}

const readers = new Set<Reader>();

/** A success is told once what it made old has been read anew, but waits no longer than this. */
const LONGEST = 1000;

/** Has everything read anew that shows one of the facts. It never fails and never takes long. */
export async function announce(facts: readonly Fact[]): Promise<void> {
  const concerned = [...readers].filter(reader => reader.facts.some(fact => facts.includes(fact)));
  if (!concerned.length) return;
  const reads = concerned.map(async ({ read }) => {
    try {
      await read();
    } catch (failure) {
      report(failure, { operation: 'read what has changed' });
    }
  });
  let timer: ReturnType<typeof setTimeout> | undefined;
  const patience = new Promise(resolve => {
    timer = setTimeout(resolve, LONGEST);
  });
  await Promise.race([Promise.all(reads), patience]);
  clearTimeout(timer);
}

/** For whoever shows one of the facts: `read` runs when an operation has changed it. */
export function useChanges(facts: readonly Fact[], read: Read): void {
  const handle = useEffectEvent(read);
  const concerns = facts.join();
  useEffect(() => {
    const reader = { facts: concerns.split(',') as Fact[], read: () => handle() };
    readers.add(reader);
    return () => {
      readers.delete(reader);
    };
  }, [concerns]);
}
