import { useEffect } from 'react';
import { type PagerView, withFilteredRows } from '#/core/data/pager';
import { findByName } from './rules';

/** Filters a list by name. While the user searches, all further pages are loaded too. */
export function useNameSearch<Row extends { name: string }>(
  pager: PagerView<Row>,
  text: string,
): PagerView<Row> {
  const { status, hasMore, more } = pager;
  const hasPagesToSearch = text !== '' && hasMore;
  useEffect(() => {
    if (hasPagesToSearch && status === 'ready') more();
  }, [hasPagesToSearch, status, more]);

  const rows = findByName(pager.rows, text);
  const hasFailed = status === 'failed' || status === 'moreFailed';
  // An empty result counts as "loading" until all pages have been searched.
  return {
    ...withFilteredRows(pager, rows, text),
    status: hasPagesToSearch && !rows.length && !hasFailed ? 'loading' : status,
  };
}
