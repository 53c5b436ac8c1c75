import { useDispatch, useSlice } from '#/core/data/store';
import { useRemoteToggle } from '#/core/forms/useRemoteToggle';
import { sameId } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import { businessIdOf } from './business';
import type { ShopBusiness } from './records';
import { fetchFavourite, getFavoriteBusinesses } from './slices/shop';

/** Whether a business is a favourite of the user. All scenes that show the business share this state. */
export function useHeart(business: ShopBusiness) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const id = businessIdOf(business);
  const isFavourite = useSlice('shop').hearts[id]?.isOn ?? business.favourited ?? false;
  const [toggle, isBusy] = useRemoteToggle<{ id: typeof id }>({
    name: `shop ${id}`,
    isOn: () => isFavourite,
    toggle: () => dispatch(fetchFavourite(id, isFavourite, token)),
    async readIsOn() {
      const outcome = await dispatch(getFavoriteBusinesses(token));
      if (outcome.kind === 'ok')
        return outcome.data.rows.some(favourite => sameId(businessIdOf(favourite), id));
    },
  });
  return { isFavourite, toggle: () => toggle({ id }), isBusy };
}
