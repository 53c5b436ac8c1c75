import type { Outcome } from './operation';
import { type Filter, type PagerView, usePager } from './pager';

export interface LoadView<Data> {
  /** "refreshing": the record is loaded again. The old one stays on the screen, even if that fails. */
  status: 'loading' | 'ready' | 'refreshing' | 'failed';
  /** Null until the record of the current `key` has arrived. */
  data: Data | null;
  reload: () => Promise<void>;
  /** Changes the record after an action of the user or an event. */
  change: (change: (data: Data) => Data) => void;
}

/** Loads one record, and another one whenever `key` changes. For lists there is `usePager`. */
export function useLoad<Data>(load: () => Promise<Outcome<Data>>, key?: Filter): LoadView<Data> {
  const loadOnly = async () => {
    const outcome = await load();
    return outcome.kind === 'ok'
      ? { kind: outcome.kind, data: { rows: [outcome.data], next: null } }
      : outcome;
  };
  const { status, rows, refresh, change } = usePager(null, loadOnly, key);
  return {
    status: status === 'reloading' ? 'refreshing' : (status as LoadView<Data>['status']),
    data: rows[0] ?? null,
    reload: refresh,
    change: changeRecord => change(current => current.map(changeRecord)),
  };
}

/** A list whose refresh also reloads a failed record next to it, such as the categories above the list. */
export const withRetry = <Row>(
  pager: PagerView<Row>,
  beside: Pick<LoadView<unknown>, 'status' | 'reload'>,
): PagerView<Row> => ({
  ...pager,
  refresh() {
    if (beside.status === 'failed') beside.reload();
    return pager.refresh();
  },
});
