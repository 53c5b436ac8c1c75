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
export type Filter = string | number | boolean | null | undefined;

interface PagerState<Row> {
  status: Status;
  hasMore: boolean;
  /** What has come so far. */
  rows: Row[];
}

interface Started<Row> extends PagerState<Row> {
  filter: Filter;
}

type Load<Row, Cursor> = (cursor: Cursor) => Promise<Outcome<Page<Row, Cursor>>>;

/** A failed refresh leaves the list as it was, with the pages that follow. */
const failed = { loading: 'failed', refreshing: 'ready', more: 'moreFailed' } as const;

/**
 * Leads a list from page to page and keeps its rows: each list on the stack has its own. One page at a time,
 * the cursor moves on success only, and an answer that a newer first page has overtaken counts for nothing.
 */
export class Pager<Row, Cursor> {
  private readonly state: Observable<Started<Row>> = observable<Started<Row>>({
    rows: [],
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
    private load: Load<Row, Cursor>,
  ) {}

  /** Starts a new list. Its later pages are loaded the same way, with the same filter. */
  restart(load: Load<Row, Cursor>, filter?: Filter): Promise<void> {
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

  change = (change: (rows: Row[]) => Row[]): void => this.state.set({ rows: change(this.get().rows) });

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
    const { rows, next } = outcome.data;
    this.next = next;
    const held = status === 'more' ? this.get().rows : [];
    this.state.set({ status: 'ready', hasMore: next !== null, rows: [...held, ...rows] });
  }
}

export interface PagerView<Row> extends PagerState<Row> {
  /** For what the user or an event changes in the list: `change(rows => [message, ...rows])`. */
  change: (change: (rows: Row[]) => Row[]) => void;
  refresh: () => Promise<void>;
  more: () => Promise<void>;
  all: () => Promise<boolean>;
}

/** A pager for as long as the component lives; it starts a new list whenever `filter` changes. */
export function usePager<Row, Cursor>(
  first: Cursor,
  load: Load<Row, Cursor>,
  filter?: Filter,
): PagerView<Row> {
  const [pager] = useState(() => new Pager(first, load));
  const start = useEffectEvent((filter: Filter) => {
    pager.restart(load, filter);
  });
  useEffect(() => start(filter), [filter]);
  const {
    status,
    hasMore,
    rows,
    filter: started,
  } = useSyncExternalStore(pager.subscribe, pager.get, pager.get);
  return {
    status: started === filter ? status : 'loading',
    hasMore,
    rows,
    change: pager.change,
    refresh: pager.refresh,
    more: pager.more,
    all: pager.all,
  };
}
