import { useRef } from 'react';
import { useApp } from '#/core/appContext';
import { announce, useChanges } from '#/core/changes';
import { LONGEST_LOOK } from '#/core/inTime';
import { ERROR_MESSAGE, notify } from '#/core/notify';
import { type PagerView, usePager } from '#/core/pager';
import { useDispatch } from '#/core/store';
import { useStillOpen } from '#/core/useStillHere';
import type { SosService } from '../records';
import { getSosService, subscribeSosService } from '../slices/sos';

/** A platform may never name the last page. */
const MOST_PAGES = 100;

interface WatchServices {
  pager: PagerView<SosService>;
  /** Connects the user, or disconnects them: whatever the row offers. */
  toggle: (service: SosService) => Promise<void>;
}

/** The neighbourhood watches whose names hold the text, and the user's connections to them. */
export function useWatchServices(search: string): WatchServices {
  const dispatch = useDispatch();
  const { token } = useApp();
  const load = (page: number) => dispatch(getSosService(search, page, token));
  const pager = usePager(1, load, search);
  const isStillOpen = useStillOpen();
  useChanges(['watches'], pager.refresh);
  /** Whether the last change of these was made isn't known: another one might undo it. */
  const unsure = useRef(new Set<number>());

  const show = (id: number, subscribed: boolean) =>
    pager.change(rows => rows.map(row => (row.id === id ? { ...row, subscribed } : row)));

  /** What the platform's list says of a service by now; nothing when it can't be had. */
  async function look(id: number): Promise<boolean | undefined> {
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
        const known = await look(id);
        if (known === undefined || known === wanted) return;
      }
      const outcome = await dispatch(subscribeSosService(id, token));
      if (outcome.kind === 'ok') show(id, wanted);
      else if (outcome.kind === 'refused') notify.alert('Error', outcome.message);
      else if (outcome.kind === 'failed') {
        unsure.current.add(id);
        if ((await look(id)) !== wanted) notify.alert('Error', ERROR_MESSAGE);
      }
      // Whoever has come back meanwhile looks at another list, and would undo what it doesn't show.
      if (!isStillOpen()) await dispatch(announce(['watches'], LONGEST_LOOK));
    },
  };
}
