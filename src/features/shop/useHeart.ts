import { useApp } from '#/core/appContext';
import { announce } from '#/core/changes';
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
  const [toggle, isBusy] = useSubmit(async () => {
    const outcome = await dispatch(fetchFavourite(id, isFavourite, token));
    // It may have turned all the same, and only the list knows.
    if (outcome.kind === 'failed') await dispatch(announce(['shops']));
  });
  return { isFavourite, toggle, isBusy };
}
