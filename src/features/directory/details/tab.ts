import type { LoadView } from '#/core/useLoad';
import type { DirectoryBusiness, ListingAdditionalDetail } from '../records';

/** What each tab of a business's page is drawn from. */
export interface TabProps {
  business: DirectoryBusiness;
  detail: LoadView<ListingAdditionalDetail>;
}

/** There is no next page. */
const more = async () => {};

/** One of the lists that have come with the business, as a `PagedList` takes it. */
export const listIn = <Row>(
  { status, data, reload }: TabProps['detail'],
  rowsOf: (detail: ListingAdditionalDetail) => Row[],
) => ({
  status,
  rows: data ? rowsOf(data) : [],
  refresh: reload,
  more,
});
