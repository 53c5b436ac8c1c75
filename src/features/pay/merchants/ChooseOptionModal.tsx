import HandCoins from 'lucide-react-native/icons/hand-coins';
import House from 'lucide-react-native/icons/house';
import ShoppingBag from 'lucide-react-native/icons/shopping-bag';
import TicketCheck from 'lucide-react-native/icons/ticket-check';
import { OptionsCard } from '#/components/dialogs/OptionsCard';
import { useDispatch } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { router } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { isOn } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import type { MerchantDetail } from '../records';
import { setNavigationGroup } from '../slices/scanner';

interface Props {
  merchant: MerchantDetail;
  onPay: () => void;
  onRedeem: () => void;
  onClose: () => void;
}

/** What the user can do with a merchant. */
export function ChooseOptionModal({ merchant, onPay, onRedeem, onClose }: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const isStillHere = useStillHere();
  const { business_id, has_shop, is_shop_open_now, has_navigation_group, navigation_group_id } = merchant;

  const openShop = () => {
    onClose();
    router.open('shopProduct', { selectedBusiness: { ...merchant, id: business_id } });
  };

  const [switchHome, isSwitching] = useSubmit(async (groupId: number) => {
    const outcome = await dispatch(setNavigationGroup(groupId, token));
    if (outcome.kind !== 'ok') return;
    notify.toast(outcome.data.message);
    if (!outcome.data.data || !isStillHere()) return;
    onClose();
    router.open('main');
  });

  const options = [
    { label: 'Pay', icon: HandCoins, onPress: onPay },
    { label: 'Redeem', icon: TicketCheck, onPress: onRedeem },
  ];
  const isShopOpen = isOn(has_shop) && isOn(is_shop_open_now);
  if (isShopOpen) options.push({ label: 'Shop', icon: ShoppingBag, onPress: openShop });
  if (isOn(has_navigation_group) && navigation_group_id)
    options.push({ label: 'Switch', icon: House, onPress: () => switchHome(navigation_group_id) });

  return (
    <OptionsCard
      title="Please choose an option"
      options={options}
      columns={isShopOpen ? 2 : options.length}
      busy={isSwitching}
      onClose={onClose}
    />
  );
}
