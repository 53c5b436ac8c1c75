import type { Outcome } from './operation';
import { type Filter, type PagerView, usePager } from './pager';

export interface LoadView<Data> {
  /** "refreshing" is a new load while the record stays on the screen; a failed one leaves it there. */
  status: 'loading' | 'ready' | 'refreshing' | 'failed';
  /** Never another key's record. */
  data: Data | null;
  reload: () => Promise<void>;
  /** For what the user or an event changes in the record. */
  change: (change: (data: Data) => Data) => void;
}

/** Loads one record for a screen, and another one whenever `key` changes: the counterpart of `usePager`. */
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
    change: changeRecord => change(held => held.map(changeRecord)),
  };
}

/** A list whose refresh also tries again what couldn't be had beside it: the categories above it, say. */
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
