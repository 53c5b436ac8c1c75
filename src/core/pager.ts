import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { type Observable, observable } from './observable';
import type { Outcome } from './operation';
import type { Page } from './page';

/**
 * "loading" is a first page whose rows nobody has seen yet, "refreshing" one that replaces rows on the screen.
 * While "loading" or "failed", rows at hand are those of an older list.
 */
type Status = 'loading' | 'refreshing' | 'more' | 'ready' | 'failed' | 'moreFailed';

/** What narrows a list, as one value: a text, or several joined. */
type Filter = string | number | boolean | null | undefined;

interface PagerState {
  status: Status;
  hasMore: boolean;
}

interface Started extends PagerState {
  filter: Filter;
}

type Load<Cursor> = (cursor: Cursor) => Promise<Outcome<Page<unknown, Cursor>>>;

/** A failed refresh leaves the list as it was, with the pages that follow. */
const failed = { loading: 'failed', refreshing: 'ready', more: 'moreFailed' } as const;

/**
 * Leads a list from page to page; the rows themselves live in the feature's slice. One page at a time,
 * the cursor moves on success only, and an answer that a newer first page has overtaken counts for nothing.
 */
export class Pager<Cursor> {
  private readonly state: Observable<Started> = observable<Started>({
    status: 'loading',
    hasMore: false,
    filter: undefined,
  });
  private next: Cursor | null = null;
  private turn = 0;
  private work: Promise<void> = Promise.resolve();

  readonly get = this.state.get;
  readonly subscribe = this.state.subscribe;

  constructor(
    private readonly first: Cursor,
    private load: Load<Cursor>,
  ) {}

  /** Starts a new list. Its later pages are loaded the same way, with the same filter. */
  restart(load: Load<Cursor>, filter?: Filter): Promise<void> {
    this.load = load;
    this.state.set({ filter, status: 'loading' });
    return this.run(this.first, 'loading');
  }

  refresh = (): Promise<void> => {
    const { status } = this.get();
    return this.run(this.first, status === 'loading' || status === 'failed' ? 'loading' : 'refreshing');
  };

  more = async (): Promise<void> => {
    const { status } = this.get();
    if (this.next !== null && (status === 'ready' || status === 'moreFailed'))
      await this.run(this.next, 'more');
  };

  /** Loads all pages that are left; false when one of them can't be had. */
  all = async (): Promise<boolean> => {
    await this.work;
    while (this.get().hasMore) {
      await this.more();
      if (this.get().status !== 'ready') return false;
    }
    return this.get().status === 'ready';
  };

  private run(cursor: Cursor, status: keyof typeof failed): Promise<void> {
    this.work = this.loadPage(cursor, status);
    return this.work;
  }

  private async loadPage(cursor: Cursor, status: keyof typeof failed): Promise<void> {
    this.turn += 1;
    const { turn } = this;
    this.state.set({ status });
    const outcome = await this.load(cursor);
    if (turn !== this.turn) return;
    if (outcome.kind !== 'ok') return this.state.set({ status: failed[status] });
    this.next = outcome.data.next;
    this.state.set({ status: 'ready', hasMore: this.next !== null });
  }
}

export interface PagerView extends PagerState {
  refresh: () => Promise<void>;
  more: () => Promise<void>;
  all: () => Promise<boolean>;
}

/** A pager for as long as the component lives; it starts a new list whenever `filter` changes. */
export function usePager<Cursor>(first: Cursor, load: Load<Cursor>, filter?: Filter): PagerView {
  const [pager] = useState(() => new Pager(first, load));
  const start = useEffectEvent((filter: Filter) => {
    pager.restart(load, filter);
  });
  useEffect(() => start(filter), [filter]);
  const { status, hasMore, filter: started } = useSyncExternalStore(pager.subscribe, pager.get, pager.get);
  return {
    status: started === filter ? status : 'loading',
    hasMore,
    refresh: pager.refresh,
    more: pager.more,
    all: pager.all,
  };
}
