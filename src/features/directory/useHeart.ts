import { useDispatch, useSlice } from '#/core/data/store';
import { useRemoteToggle } from '#/core/forms/useRemoteToggle';
import { useApp } from '#/core/user/appContext';
import type { DirectoryBusiness } from './records';
import { updateFavorite } from './slices/listing';
import { getItineraryList } from './slices/myItinerary';

/** Whether a business is a favourite, and `toggle` to change that. All scenes share this state. */
export function useHeart(business: DirectoryBusiness) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const { id, favorite = false } = business;
  const isFavorite = useSlice('listing').hearts[id]?.isOn ?? favorite;
  const [turn, isBusy] = useRemoteToggle<DirectoryBusiness>({
    name: `business ${id}`,
    isOn: () => isFavorite,
    toggle: () => dispatch(updateFavorite(id, isFavorite, token)),
    async readIsOn() {
      const outcome = await dispatch(getItineraryList(token));
      if (outcome.kind === 'ok') return outcome.data.rows.some(other => other.id === id);
    },
  });
  return { isFavorite, toggle: () => turn(business), isBusy };
}
