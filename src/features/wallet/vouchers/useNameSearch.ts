import { useEffect } from 'react';
import { narrowed, type PagerView } from '#/core/pager';
import { findByName } from './rules';

/** Filters a list by name. While the user searches, all further pages are loaded too. */
export function useNameSearch<Row extends { name: string }>(
  pager: PagerView<Row>,
  text: string,
): PagerView<Row> {
  const { status, hasMore, more } = pager;
  const goesOn = text !== '' && hasMore;
  useEffect(() => {
    if (goesOn && status === 'ready') more();
  }, [goesOn, status, more]);

  const rows = findByName(pager.rows, text);
  const hasFailed = status === 'failed' || status === 'moreFailed';
  // An empty result counts as "loading" until all pages have been searched.
  return {
    ...narrowed(pager, rows, text),
    status: goesOn && !rows.length && !hasFailed ? 'loading' : status,
  };
}
