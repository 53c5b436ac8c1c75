import { useApp } from '#/core/appContext';
import { useDispatch, useSlice } from '#/core/store';
import { useSubmit } from '#/core/useSubmit';
import type { DirectoryBusiness } from './records';
import { updateFavorite } from './slices/listing';

/** Whether a business is among the user's favourites, on every screen that shows it. */
export function useHeart({ id, favorite }: DirectoryBusiness) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const isFavorite = useSlice('listing').hearts[id] ?? favorite;
  const [toggle, isBusy] = useSubmit(() => dispatch(updateFavorite(id, isFavorite, token)));
  return { isFavorite, toggle, isBusy };
}
