import { useApp } from '#/core/appContext';
import { price } from '#/core/money';
import { CoverCard } from '../CoverCard';
import type { UserVoucher } from '../records';
import { Prices } from './Prices';
import { discountedPrice, validity } from './rules';

interface Props {
  item: UserVoucher;
  /** Names the card's edge: "OPEN" among offers, "GRAB" in the wallet. */
  tab?: 'OPEN' | 'GRAB';
  onOpen: (voucher: UserVoucher) => void;
}

/** One held voucher in a list. */
export function MineVoucherCard({ item, tab = 'OPEN', onOpen }: Props) {
  const symbol = useApp().selectedCountry?.currency_symbol ?? '';
  const { value_nad, discount } = item;
  const prices = value_nad > 0 && {
    was: `${symbol} ${value_nad}`,
    now: price(symbol, discountedPrice(item)),
  };
  return (
    <CoverCard
      name={item.name}
      details={[validity(item.created_at, item.expire_date), item.business_name]}
      cover={item.image_name}
      logo={item.business_image_name}
      isFeatured={item.is_feature === 1}
      tab={tab}
      onPress={() => onOpen(item)}
    >
      <Prices {...prices} discount={discount} isApart={tab === 'GRAB'} />
    </CoverCard>
  );
}
