import { useApp } from '#/core/user/appContext';
import { usePrice } from '#/core/user/usePrice';
import { CoverCard } from '../CoverCard';
import type { UserVoucher } from '../records';
import { Prices } from './Prices';
import { discountedPrice, validity } from './rules';

interface Props {
  item: UserVoucher;
  /** Where the card is listed: in the vouchers scene, in the wallet, or for redeeming at a merchant. */
  place?: 'list' | 'wallet' | 'business';
  onOpen: (voucher: UserVoucher) => void;
}

/** One of the user's vouchers in a list. */
export function MineVoucherCard({ item, place = 'list', onOpen }: Props) {
  const symbol = useApp().selectedCountry?.currency_symbol ?? '';
  const price = usePrice();
  const { value_nad, discount } = item;
  const isInWallet = place === 'wallet';
  const isAtBusiness = place === 'business';
  const prices = value_nad !== null &&
    (isAtBusiness || value_nad > 0) && {
      was: `${symbol} ${value_nad}`,
      now: price(discountedPrice({ value_nad, discount })),
    };
  return (
    <CoverCard
      name={item.name}
      details={[
        validity(item.created_at, item.expire_date),
        isAtBusiness ? item.short_detail : item.business_name,
      ]}
      cover={item.image_name}
      logo={item.business_image_name}
      isFeatured={item.is_feature === 1}
      tab={isInWallet ? 'GRAB' : 'OPEN'}
      onPress={() => onOpen(item)}
    >
      <Prices {...prices} discount={discount} />
    </CoverCard>
  );
}
