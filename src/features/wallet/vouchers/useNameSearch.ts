import { useEffect } from 'react';
import { narrowed, type PagerView } from '#/core/pager';
import { findByName } from './rules';

/** The rows of a list that hold the text in their names. The pages that follow are searched as well. */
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
  // Nothing was found only when all was searched.
  return {
    ...narrowed(pager, rows, text),
    status: goesOn && !rows.length && !hasFailed ? 'loading' : status,
  };
}
