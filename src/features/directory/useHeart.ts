import { useApp } from '#/core/appContext';
import { useDispatch, useSlice } from '#/core/store';
import { useSubmit } from '#/core/useSubmit';
import type { DirectoryBusiness } from './records';
import { updateFavorite } from './slices/listing';
import { getItineraryList } from './slices/myItinerary';

/** Whether a business is among the user's favourites, on every screen that shows it. */
export function useHeart({ id, favorite }: DirectoryBusiness) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const isFavorite = useSlice('listing').hearts[id] ?? favorite;
  const [toggle, isBusy] = useSubmit(async () => {
    const outcome = await dispatch(updateFavorite(id, isFavorite, token));
    // It may have changed all the same: another tap would then do the opposite of what it says.
    if (outcome.kind === 'failed') await dispatch(getItineraryList(token));
  });
  return { isFavorite, toggle, isBusy };
}
