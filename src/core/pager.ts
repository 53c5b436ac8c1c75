import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { isFollowUp } from './changes';
import { ERROR_MESSAGE } from './notify';
import { observable } from './observable';
import type { Outcome } from './operation';
import type { Page } from './page';
import { report } from './report';
import { useSecondTry } from './useSecondTry';

/**
 * "loading" is a first page that is waited for. Where rows are on the screen, the user asks for newer ones by
 * "refreshing"; "reloading" follows an action that has changed them.
 */
type Status = 'loading' | 'refreshing' | 'reloading' | 'more' | 'ready' | 'failed' | 'moreFailed';

/** What narrows a list, as one value: a text, or several joined. */
export type Filter = string | number | boolean | null | undefined;

interface PagerState<Row> {
  status: Status;
  hasMore: boolean;
  /** What has come so far, and never with another filter. */
  rows: Row[];
  filter?: Filter;
}

type Load<Row, Cursor> = (cursor: Cursor) => Promise<Outcome<Page<Row, Cursor>>>;
type Change<Row> = (rows: Row[]) => Row[];

/** A failed refresh leaves the list as it was, with the pages that follow. */
const failed = { loading: 'failed', refreshing: 'ready', reloading: 'ready', more: 'moreFailed' } as const;

/** So many in a row are the end: a platform may never name the last page. */
const MOST_EMPTY = 20;

/** For how many rows an empty page counts where a list is read anew. */
const EMPTY_PAGE = 10;

const isReread = (status: Status) => status === 'refreshing' || status === 'reloading';

const beginning: PagerState<never> = { status: 'loading', hasMore: false, rows: [] };

/**
 * Leads a list from page to page and keeps its rows: each list on the stack has its own. One page at a time,
 * the cursor moves on success only, and an answer that a newer first page has overtaken counts for nothing.
 */
export class Pager<Row, Cursor> {
  private readonly state = observable<PagerState<Row>>(beginning);
  private next: Cursor | null = null;
  private emptyPages = 0;
  private turn = 0;
  private work: Promise<void> = Promise.resolve();
  /** Made while a first page was on its way, whose answer doesn't know of them. */
  private changes: Change<Row>[] = [];

  readonly get = this.state.get;
  readonly subscribe = this.state.subscribe;

  constructor(
    private readonly first: Cursor,
    private load: Load<Row, Cursor>,
  ) {}

  /** Starts a new list. Its later pages are loaded the same way, with the same filter. */
  restart(load: Load<Row, Cursor>, filter?: Filter): Promise<void> {
    this.load = load;
    this.state.set({ ...beginning, filter });
    return this.run(this.first, 'loading');
  }

  refresh = (): Promise<void> => {
    const { status, rows } = this.get();
    if (status === 'loading' || status === 'failed') return this.run(this.first, 'loading');
    // Unasked, it brings as many rows as there were: the user stays at the same place.
    return isFollowUp() ? this.run(this.first, 'reloading', rows.length) : this.run(this.first, 'refreshing');
  };

  more = async (): Promise<void> => {
    // A list tells its end once, even while its rows are read anew. One that was left stays in that state.
    let awaited: unknown;
    while (isReread(this.get().status) && awaited !== this.work) {
      awaited = this.work;
      await awaited;
    }
    const { status } = this.get();
    if (this.next !== null && (status === 'ready' || status === 'moreFailed'))
      await this.run(this.next, 'more');
  };

  /** Loads all pages that are left; false when one of them can't be had. Others may ask for pages meanwhile. */
  all = async (): Promise<boolean> => {
    let awaited: unknown;
    this.more();
    while (awaited !== this.work) {
      awaited = this.work;
      await awaited;
      if (this.get().status === 'ready') this.more();
    }
    return this.get().status === 'ready';
  };

  /** Asks once more for what couldn't be had. Unasked, it leaves all as it is until that has come. */
  retry = (): void => {
    const { status } = this.get();
    if (status === 'failed') this.run(this.first, 'loading', 0, true);
    if (status === 'moreFailed' && this.next !== null) this.run(this.next, 'more', 0, true);
  };

  change = (change: Change<Row>): void => {
    const { status, rows } = this.get();
    if (status !== 'ready' && status !== 'more') this.changes.push(change);
    this.state.set({ rows: change(rows) });
  };

  /** Nobody waits for an answer any more. */
  stop = (): void => {
    this.turn += 1;
  };

  private run(cursor: Cursor, status: keyof typeof failed, least = 0, isQuiet = false): Promise<void> {
    this.work = this.loadRows(cursor, status, least, isQuiet);
    return this.work;
  }

  private async loadRows(
    cursor: Cursor,
    status: keyof typeof failed,
    least: number,
    isQuiet: boolean,
  ): Promise<void> {
    this.turn += 1;
    const { turn } = this;
    if (status !== 'more') {
      this.changes = [];
      this.emptyPages = 0;
    }
    if (!isQuiet) this.state.set({ status });
    let outcome = await this.ask(cursor, least);
    // Asked as one session gave way to the next. Whoever still waits belongs to the new one.
    if (outcome.kind === 'stale' && turn === this.turn) outcome = await this.ask(cursor, least);
    if (turn !== this.turn) return;
    if (outcome.kind !== 'ok') return this.state.set({ status: failed[status] });
    const { rows, next } = outcome.data;
    this.emptyPages = rows.length ? 0 : this.emptyPages + 1;
    this.next = this.emptyPages < MOST_EMPTY ? next : null;
    this.state.set({
      status: 'ready',
      hasMore: this.next !== null,
      rows:
        status === 'more'
          ? [...this.get().rows, ...rows]
          : this.changes.reduce((changed, change) => change(changed), rows),
    });
  }

  /** One page, or as many as hold that many rows. */
  private async ask(cursor: Cursor, least: number): Promise<Outcome<Page<Row, Cursor>>> {
    const { turn } = this;
    try {
      const outcome = await this.load(cursor);
      if (outcome.kind !== 'ok') return outcome;
      const { rows, next } = outcome.data;
      // The rest of an overtaken reading is of no use.
      if (next === null || rows.length >= least || turn !== this.turn) return outcome;
      const rest = await this.ask(next, least - (rows.length || EMPTY_PAGE));
      return rest.kind === 'ok'
        ? { kind: 'ok', data: { rows: [...rows, ...rest.data.rows], next: rest.data.next } }
        : rest;
    } catch (failure) {
      report(failure, { operation: 'load a page' });
      return { kind: 'failed', message: ERROR_MESSAGE };
    }
  }
}

export interface PagerView<Row> extends PagerState<Row> {
  /**
   * For what the user or an event changes in the list: `change(rows => [message, ...rows])`. On an answer that
   * was on its way it runs again, so it says what shall be there: `{ ...row, unread: 0 }`.
   */
  change: (change: Change<Row>) => void;
  refresh: () => Promise<void>;
  more: () => Promise<void>;
  all: () => Promise<boolean>;
  /** What the device itself has narrowed the rows by. With another one the list shows from its beginning. */
  view?: string;
}

/** The rows of a list that the device itself picks, by a search or a filter. */
export const narrowed = <Source, Row>(pager: PagerView<Source>, rows: Row[], ...by: unknown[]) => ({
  ...pager,
  rows,
  view: JSON.stringify(by),
});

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
  useEffect(() => {
    start(filter);
    return pager.stop;
  }, [pager, filter]);
  const state = useSyncExternalStore(pager.subscribe, pager.get, pager.get);
  const { change, refresh, more, all } = pager;
  const shown = Object.is(state.filter, filter) ? state : { ...beginning, filter };
  useSecondTry(shown.status === 'failed' || shown.status === 'moreFailed', pager.retry);
  return { ...shown, change, refresh, more, all };
}
