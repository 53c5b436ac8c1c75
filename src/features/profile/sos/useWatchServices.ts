import { useRef } from 'react';
import { reloadChanged, useReloadOnChange } from '#/core/data/changes';
import { type PagerView, usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { useStillOpen } from '#/core/navigation/useStillHere';
import { ERROR_MESSAGE, notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { READ_TIMEOUT } from '#/core/withTimeout';
import type { SosService } from '../records';
import { getSosService, subscribeSosService } from '../slices/sos';

/** A limit in case the platform never stops sending a next page. */
const MOST_PAGES = 100;

interface WatchServices {
  pager: PagerView<SosService>;
  /** Connects the user to the service, or disconnects them. */
  toggle: (service: SosService) => Promise<void>;
}

/** The neighbourhood watches whose names contain the text, and the user's connections to them. */
export function useWatchServices(search: string): WatchServices {
  const dispatch = useDispatch();
  const { token } = useApp();
  const load = (page: number) => dispatch(getSosService(search, page, token));
  const pager = usePager(1, load, search);
  const isStillOpen = useStillOpen();
  useReloadOnChange(['watches'], pager.refresh);
  /** Services whose last change got no response: another one might undo it. */
  const unsure = useRef(new Set<number>());

  const show = (id: number, subscribed: boolean) =>
    pager.change(rows => rows.map(row => (row.id === id ? { ...row, subscribed } : row)));

  /** Reads from the platform whether the user is connected to a service; undefined after a failure. */
  async function readState(id: number): Promise<boolean | undefined> {
    for (let page: number | null = 1; page !== null && page < MOST_PAGES; ) {
      const outcome = await load(page);
      if (outcome.kind !== 'ok') return undefined;
      const found = outcome.data.rows.find(row => row.id === id);
      if (found) {
        unsure.current.delete(id);
        show(id, found.subscribed);
        return found.subscribed;
      }
      page = outcome.data.next;
    }
  }

  return {
    pager,
    async toggle({ id, subscribed }) {
      const wanted = !subscribed;
      if (unsure.current.has(id)) {
        const known = await readState(id);
        if (known === undefined || known === wanted) return;
      }
      const outcome = await dispatch(subscribeSosService(id, token));
      if (outcome.kind === 'ok') show(id, wanted);
      else if (outcome.kind === 'refused') notify.alert('Error', outcome.message);
      else if (outcome.kind === 'failed') {
        unsure.current.add(id);
        if ((await readState(id)) !== wanted) notify.alert('Error', ERROR_MESSAGE);
      }
      // If the user has left and reopened the list in the meantime, it may show the old state, so it reloads.
      if (!isStillOpen()) await dispatch(reloadChanged(['watches'], READ_TIMEOUT));
    },
  };
}
