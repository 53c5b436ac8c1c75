import { type Path, pagePath } from './path';
import type { Paginator } from './records';

/** One page of a list as every operation hands it on, whatever paging the platform uses for it. */
export interface Page<Row, Cursor = number> {
  rows: Row[];
  /** What to ask for the next page with; null on the last one. */
  next: Cursor | null;
}

/** An answer that claims success and holds no list is a fault, not an empty page. */
function rowsOf<Row>({ data }: Paginator<Row>): Row[] {
  if (!Array.isArray(data)) throw new TypeError('The page has no rows');
  return data;
}

/** Lists that come all at once. */
export const wholeList = <Row>(rows: Row[]): Page<Row> => ({ rows: rowsOf({ data: rows }), next: null });

/** Lists that count pages and tell by `next_page_url` whether another one follows. */
export const countedPage = <Row>(paginator: Paginator<Row>, page: number): Page<Row> => ({
  rows: rowsOf(paginator),
  next: paginator.next_page_url ? page + 1 : null,
});

/** The same for slices that keep where their list stands: the page to ask for next, if there is an address for it. */
export function trackedPage<Row>(paginator: Paginator<Row>, page: number) {
  const { rows, next } = countedPage(paginator, page);
  return { rows, next, currentPage: next ?? page, nextPageUrl: paginator.next_page_url ?? null };
}

/** Lists whose pages are fetched by the address that the one before gave. */
export const linkedPage = <Row>(paginator: Paginator<Row>): Page<Row, Path> => ({
  rows: rowsOf(paginator),
  next: paginator.next_page_url ? pagePath(paginator.next_page_url) : null,
});

/** Lists without any such hint: they end with an empty page or, where its size is known, with a short one. */
export const openPage = <Row>(rows: Row[], page: number, size = 1): Page<Row> => ({
  rows,
  next: rows.length < size ? null : page + 1,
});

/** Lists fetched by how many rows to skip. */
export const skippedPage = <Row>(rows: Row[], skip: number, limit: number): Page<Row> => ({
  rows,
  next: rows.length < limit ? null : skip + rows.length,
});
