import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { useStillHere } from '../navigation/useStillHere';
import { ERROR_MESSAGE } from '../notices/notify';
import { report } from '../notices/report';
import { observable } from '../observable';
import type { Outcome } from './operation';
import type { Page } from './page';
import { currentRead, readWhile } from './readWhile';
import { useRetryOnReconnect } from './useRetryOnReconnect';

/**
 * "loading": the first page. "refreshing": the user wants newer rows. "reloading": an action changed them.
 */
type Status = 'loading' | 'refreshing' | 'reloading' | 'more' | 'ready' | 'failed' | 'moreFailed';

/** The search or filter of a list as one value. Join several into one text. */
export type Filter = string | number | boolean | null | undefined;

interface PagerState<Row> {
  status: Status;
  hasMore: boolean;
  /** The rows loaded so far, all with the current `filter`. */
  rows: Row[];
  filter?: Filter;
}

type Load<Row, Cursor> = (cursor: Cursor) => Promise<Outcome<Page<Row, Cursor>>>;
type Change<Row> = (rows: Row[]) => Row[];

/** The status after a failure. If a refresh fails, the old rows stay and later pages can still be loaded. */
const failed = { loading: 'failed', refreshing: 'ready', reloading: 'ready', more: 'moreFailed' } as const;

/** After this many empty pages in a row the list ends, because the platform may never mark the last page. */
const MOST_EMPTY = 20;

/** When a list is reloaded, an empty page counts as this many rows, so that loading comes to an end. */
const EMPTY_PAGE = 10;

const isReread = (status: Status) => status === 'refreshing' || status === 'reloading';

const beginning: PagerState<never> = { status: 'loading', hasMore: false, rows: [] };

/**
 * Loads a list page by page and keeps its rows. It loads one page at a time, repeats a page that has failed,
 * and ignores responses from before the list was last started again.
 */
export class Pager<Row, Cursor> {
  private readonly state = observable<PagerState<Row>>(beginning);
  private next: Cursor | null = null;
  private emptyPages = 0;
  private turn = 0;
  private work: Promise<void> = Promise.resolve();
  /** Changes made while the first page was loading. Its response lacks them, so they are applied again. */
  private changes: Change<Row>[] = [];

  readonly get = this.state.get;
  readonly subscribe = this.state.subscribe;

  constructor(
    private readonly first: Cursor,
    private load: Load<Row, Cursor>,
    private readonly isSeen = () => true,
  ) {}

  /** Starts a new list. `load` also loads the later pages, so they have the same filter. */
  restart(load: Load<Row, Cursor>, filter?: Filter): Promise<void> {
    this.load = load;
    this.state.set({ ...beginning, filter });
    return this.run(this.first, 'loading');
  }

  refresh = (): Promise<void> => {
    const { status, rows } = this.get();
    if (status === 'loading' || status === 'failed') return this.run(this.first, 'loading');
    // After an action, load as many rows as there were: the user stays at the same place in the list.
    return currentRead().isReload
      ? this.run(this.first, 'reloading', rows.length)
      : this.run(this.first, 'refreshing');
  };

  more = async (): Promise<void> => {
    // A list reports its end only once, so wait until a reload has finished. A pager that was stopped keeps
    // its status: then the second check ends the loop.
    let awaited: unknown;
    while (isReread(this.get().status) && awaited !== this.work) {
      awaited = this.work;
      await awaited;
    }
    const { status } = this.get();
    if (this.next !== null && (status === 'ready' || status === 'moreFailed'))
      await this.run(this.next, 'more');
  };

  /** Loads all remaining pages; false if one of them fails. Other callers may load pages meanwhile. */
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

  /** For a retry that the user didn't start: until the page arrives, the list still shows the failure. */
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

  /** Ignores all responses that haven't arrived yet. */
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
    // The session has ended, or a newer read was sent elsewhere. This list is still open, so load again.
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

  /** Loads one page, or as many as it takes to get `least` rows. */
  private async ask(cursor: Cursor, least: number): Promise<Outcome<Page<Row, Cursor>>> {
    const { turn } = this;
    const isReload = this.get().status === 'reloading';
    try {
      // In another scene the user would take a message about this list for one about that scene. They only need it
      // if an action has changed this list: its old rows stay, and would be taken for the new ones.
      const outcome = await readWhile(
        () => turn === this.turn && (this.isSeen() || isReload),
        () => this.load(cursor),
        isReload,
      );
      if (outcome.kind !== 'ok') return outcome;
      const { rows, next } = outcome.data;
      // Don't load further pages if the list was started again meanwhile.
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
   * Changes rows after an action or event: `change(rows => [message, ...rows])`. While the first page loads,
   * it is called again with the new rows: so it must set values, `{ ...row, unread: 0 }`, and not count.
   */
  change: (change: Change<Row>) => void;
  refresh: () => Promise<void>;
  more: () => Promise<void>;
  all: () => Promise<boolean>;
  /** The search or filter that the device has applied. When it changes, the list scrolls to its start. */
  view?: string;
}

/** A pager whose rows were filtered on the device, with the values in `by`. */
export const withFilteredRows = <Source, Row>(pager: PagerView<Source>, rows: Row[], ...by: unknown[]) => ({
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
  const isStillHere = useStillHere();
  const [pager] = useState(() => new Pager(first, load, isStillHere));
  const start = useEffectEvent((filter: Filter) => {
    pager.restart(load, filter);
  });
  useEffect(() => {
    start(filter);
    return pager.stop;
  }, [pager, filter]);
  const state = useSyncExternalStore(pager.subscribe, pager.get, pager.get);
  const { change, refresh, more, all } = pager;
  // After a change of the filter this renders before `start` runs: the old rows must not show.
  const shown = Object.is(state.filter, filter) ? state : { ...beginning, filter };
  useRetryOnReconnect(shown.status === 'failed' || shown.status === 'moreFailed', pager.retry);
  return { ...shown, change, refresh, more, all };
}
