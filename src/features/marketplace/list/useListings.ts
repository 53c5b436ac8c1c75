import { useApp } from '#/core/appContext';
import { announce, useChanges } from '#/core/changes';
import { LONGEST_LOOK } from '#/core/inTime';
import { usePager } from '#/core/pager';
import { useDispatch } from '#/core/store';
import { useLatest } from '#/core/useLatest';
import { useStillOpen } from '#/core/useStillHere';
import { useTurn } from '#/core/useTurn';
import { askFor, type ListingFilter } from '../filter';
import type { ListingItem, MarketplaceListing } from '../records';
import { getListings, searchListings, toggleFavourite } from '../requests/listings';

/** Loads the listings that match the filter, and turns their hearts (favourites) on and off. */
export function useListings(filter: ListingFilter, text: string, appId: number) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const { pages, search } = askFor(filter, text, appId);
  const pager = usePager(
    1,
    page => dispatch(pages ? getListings(pages, page, token) : searchListings(search, token)),
    JSON.stringify(pages ?? search),
  );
  useChanges(['feed'], pager.refresh);

  const changeListing = (id: number, change: (listing: MarketplaceListing) => MarketplaceListing) =>
    pager.change(rows => rows.map(row => (row.id === id ? { ...row, data: change(row.data) } : row)));

  const rows = useLatest(pager.rows);
  const isStillOpen = useStillOpen();
  const [turnHeart, isTurning] = useTurn<ListingItem>({
    name: 'listings',
    isOn: ({ data }) => data.isfavourite,
    async turn({ id, data }) {
      const isfavourite = !data.isfavourite;
      const outcome = await dispatch(toggleFavourite(id, token));
      if (outcome.kind === 'ok') changeListing(outcome.data, listing => ({ ...listing, isfavourite }));
      // If the user has left and reopened the marketplace in the meantime, the new list has to reload.
      if (!isStillOpen()) await dispatch(announce(['feed'], LONGEST_LOOK));
      return outcome;
    },
    // Only the list contains `isfavourite`, so reload it and look there.
    async look(item) {
      await dispatch(announce(['feed'], LONGEST_LOOK));
      const found = rows.current.find(({ id }) => id === item.id);
      return found === item ? undefined : found?.data.isfavourite;
    },
  });
  return { pager, changeListing, turnHeart, isTurning };
}
