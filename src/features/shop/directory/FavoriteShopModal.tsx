import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { PagedList } from '#/components/lists/PagedList';
import { Colors } from '#/components/theme';
import { CardsWaiting } from '#/components/waiting/CardsWaiting';
import { usePager } from '#/core/data/pager';
import { useDispatch, useSlice } from '#/core/data/store';
import { useApp } from '#/core/user/appContext';
import { businessIdOf } from '../business';
import type { ShopBusiness } from '../records';
import { getFavoriteBusinesses } from '../slices/shop';
import { ShopCard } from './ShopCard';

interface Props {
  onOpen: (business: ShopBusiness) => void;
  onClose: () => void;
}

/** The user's favourite businesses. A business disappears as soon as its heart is turned off. */
export function FavoriteShopModal({ onOpen, onClose }: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const { hearts } = useSlice('shop');
  const pager = usePager(1, () => dispatch(getFavoriteBusinesses(token)));
  const rows = pager.rows.filter(business => hearts[businessIdOf(business)]?.isOn !== false);
  return (
    <ModalScreen visible onClose={onClose} title="My Favourites" background={Colors.APP_BACKGROUND_LIGHT}>
      <PagedList
        pager={{ ...pager, rows }}
        keyOf={businessIdOf}
        empty="No favorite shop found"
        waiting={<CardsWaiting />}
        renderRow={business => <ShopCard business={business} onOpen={() => onOpen(business)} />}
      />
    </ModalScreen>
  );
}
