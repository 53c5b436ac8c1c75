import { type Path, pagePath } from '../platform/path';
import type { Paginator } from '../platform/records';

/** One page of a list. All operations return this form, whichever kind of paging the platform uses. */
export interface Page<Row, Cursor = number> {
  rows: Row[];
  /** The cursor of the next page; null on the last one. */
  next: Cursor | null;
}

/** A successful response without a list is an error, not an empty page. */
function rowsOf<Row>({ data }: Paginator<Row>): Row[] {
  if (!Array.isArray(data)) throw new TypeError('The page has no rows');
  return data;
}

/** For lists that arrive in one response. */
export const wholeList = <Row>(rows: Row[]): Page<Row> => ({ rows: rowsOf({ data: rows }), next: null });

/** For lists with page numbers, where `next_page_url` is set if another page follows. */
export const countedPage = <Row>(paginator: Paginator<Row>, page: number): Page<Row> => ({
  rows: rowsOf(paginator),
  next: paginator.next_page_url ? page + 1 : null,
});

/** Like `countedPage`, for slices that also store the number of the next page and its address. */
export function trackedPage<Row>(paginator: Paginator<Row>, page: number) {
  const { rows, next } = countedPage(paginator, page);
  return { rows, next, currentPage: next ?? page, nextPageUrl: paginator.next_page_url ?? null };
}

/** For lists where each page contains the address of the next one. */
export const linkedPage = <Row>(paginator: Paginator<Row>): Page<Row, Path> => ({
  rows: rowsOf(paginator),
  next: paginator.next_page_url ? pagePath(paginator.next_page_url) : null,
});

/** For lists that don't mark their last page: it is empty or, if `size` is known, not full. */
export const openEndedPage = <Row>(rows: Row[], page: number, size = 1): Page<Row> => ({
  rows,
  next: rows.length < size ? null : page + 1,
});

/**
 * For lists that are requested by the number of rows to skip. Only an empty page is the last one, because the
 * platform may leave rows out of any page.
 */
export const skippedPage = <Row>(rows: Row[], skip: number, limit: number): Page<Row> => ({
  rows,
  next: rows.length ? skip + limit : null,
});
