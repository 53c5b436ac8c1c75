import { useApp } from '#/core/appContext';
import { useDispatch, useSlice } from '#/core/store';
import { useSubmit } from '#/core/useSubmit';
import { businessIdOf } from './business';
import type { ShopBusiness } from './records';
import { fetchFavourite } from './slices/shop';

/** Whether a business is among the user's favourites, on every screen that shows it. */
export function useHeart(business: ShopBusiness) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const id = businessIdOf(business);
  const isFavourite = useSlice('shop').hearts[id] ?? business.favourited ?? false;
  const [toggle, isBusy] = useSubmit(() => dispatch(fetchFavourite(id, isFavourite, token)));
  return { isFavourite, toggle, isBusy };
}
