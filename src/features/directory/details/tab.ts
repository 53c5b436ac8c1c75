import type { LoadView } from '#/core/data/useLoad';
import type { DirectoryBusiness, ListingAdditionalDetail } from '../records';

/** The props of every tab on the page of a business. */
export interface TabProps {
  business: DirectoryBusiness;
  detail: LoadView<ListingAdditionalDetail>;
}

/** These lists have only one page. */
const more = async () => {};

/** Turns one of the lists in the details into a pager for `PagedList`. */
export const listIn = <Row>(
  { status, data, reload }: TabProps['detail'],
  rowsOf: (detail: ListingAdditionalDetail) => Row[],
) => ({
  status,
  rows: data ? rowsOf(data) : [],
  refresh: reload,
  more,
});
