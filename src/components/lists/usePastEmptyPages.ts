import { useLayoutEffect, useRef } from 'react';
import type { PagerView } from '#/core/data/pager';

/** The limit for empty pages in a row, in case the platform never reports the last page. */
const MOST_EMPTY = 20;

/**
 * Loads the next page after one that added no visible rows, because they were repeated or of another kind. The list's
 * `onEndReached` doesn't run again then, since its height hasn't changed. `count` is the number of visible rows.
 */
export function usePastEmptyPages(status: PagerView<unknown>['status'], count: number, more: () => void) {
  const last = useRef({ wasLoading: false, count, empty: 0 });
  // A layout effect runs before the paint: otherwise the list would look complete for a moment.
  useLayoutEffect(() => {
    const { wasLoading, count: before, empty } = last.current;
    const isLoading = status === 'loading' || status === 'more';
    const isEmpty = wasLoading && status === 'ready' && count <= before;
    const goesOn = isEmpty || status === 'more';
    last.current = { wasLoading: isLoading, count, empty: goesOn ? empty + Number(isEmpty) : 0 };
    if (isEmpty && empty < MOST_EMPTY) more();
  }, [status, count, more]);
}
