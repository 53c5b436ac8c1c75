import { useLayoutEffect, useRef } from 'react';
import type { PagerView } from '#/core/pager';

/** So many in a row: a platform that never names the last page isn't asked for ever. */
const MOST_EMPTY = 20;

/**
 * A page may bring nothing to show: rows of another kind, or those that the last one had. It isn't the end then,
 * but a list tells that only once for each height. So the next page is asked for here. `count` is of what shows.
 */
export function usePastEmptyPages(status: PagerView<unknown>['status'], count: number, more: () => void) {
  const last = useRef({ isAsked: false, count, empty: 0 });
  // Before it is painted: in between the list would seem to have ended.
  useLayoutEffect(() => {
    const { isAsked, count: before, empty } = last.current;
    const isAsking = status === 'loading' || status === 'more';
    const isEmpty = isAsked && status === 'ready' && count <= before;
    const goesOn = isEmpty || status === 'more';
    last.current = { isAsked: isAsking, count, empty: goesOn ? empty + Number(isEmpty) : 0 };
    if (isEmpty && empty < MOST_EMPTY) more();
  }, [status, count, more]);
}
