import { reloadChanged, useReloadOnChange } from '#/core/data/changes';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { useRemoteToggle } from '#/core/forms/useRemoteToggle';
import { useStillOpen } from '#/core/navigation/useStillHere';
import { useLatest } from '#/core/useLatest';
import { useApp } from '#/core/user/appContext';
import { READ_TIMEOUT } from '#/core/withTimeout';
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
  useReloadOnChange(['feed'], pager.refresh);

  const changeListing = (id: number, change: (listing: MarketplaceListing) => MarketplaceListing) =>
    pager.change(rows => rows.map(row => (row.id === id ? { ...row, data: change(row.data) } : row)));

  const rows = useLatest(pager.rows);
  const isStillOpen = useStillOpen();
  const [turnHeart, isTurning] = useRemoteToggle<ListingItem>({
    name: 'listings',
    isOn: ({ data }) => data.isfavourite,
    async toggle({ id, data }) {
      const isfavourite = !data.isfavourite;
      const outcome = await dispatch(toggleFavourite(id, token));
      if (outcome.kind === 'ok') changeListing(outcome.data, listing => ({ ...listing, isfavourite }));
      // If the user has left and reopened the marketplace in the meantime, the new list has to reload.
      if (!isStillOpen()) await dispatch(reloadChanged(['feed'], READ_TIMEOUT));
      return outcome;
    },
    // Only the list contains `isfavourite`, so reload it and look there.
    async readIsOn(item) {
      await dispatch(reloadChanged(['feed'], READ_TIMEOUT));
      const found = rows.current.find(({ id }) => id === item.id);
      // The same object means that the list was not reloaded.
      return found === item ? undefined : found?.data.isfavourite;
    },
  });
  return { pager, changeListing, turnHeart, isTurning };
}
