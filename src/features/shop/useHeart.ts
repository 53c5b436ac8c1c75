import { useRef } from 'react';
import { useApp } from '#/core/appContext';
import { sameId } from '#/core/read';
import { useDispatch, useSlice } from '#/core/store';
import { useSubmit } from '#/core/useSubmit';
import { businessIdOf } from './business';
import type { ShopBusiness } from './records';
import { fetchFavourite, getFavoriteBusinesses } from './slices/shop';

/** Whether a business is among the user's favourites, on every screen that shows it. */
export function useHeart(business: ShopBusiness) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const id = businessIdOf(business);
  const isFavourite = useSlice('shop').hearts[id]?.isOn ?? business.favourited ?? false;
  /** While nobody knows what has become of a tap, another one might undo it. */
  const isUnsure = useRef(false);

  const look = async (): Promise<boolean | undefined> => {
    const outcome = await dispatch(getFavoriteBusinesses(token));
    isUnsure.current = outcome.kind !== 'ok';
    if (outcome.kind === 'ok')
      return outcome.data.rows.some(favourite => sameId(businessIdOf(favourite), id));
  };
  const [toggle, isBusy] = useSubmit(async () => {
    if (isUnsure.current && (await look()) !== isFavourite) return;
    const outcome = await dispatch(fetchFavourite(id, isFavourite, token));
    if (outcome.kind === 'failed') await look();
  });
  return { isFavourite, toggle, isBusy };
}
