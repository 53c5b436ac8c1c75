import { usePrice } from '#/core/user/usePrice';
import { CoverCard, PremiumBadge } from '../CoverCard';
import type { OfferVoucher } from '../records';
import { Prices } from './Prices';
import { validity } from './rules';

interface Props {
  item: OfferVoucher;
  onOpen: (offer: OfferVoucher) => void;
}

/** One offer in a list. */
export function VoucherCard({ item, onOpen }: Props) {
  const price = usePrice();
  return (
    <CoverCard
      name={item.name}
      details={[validity(item.created_at, item.end_date), item.short_detail]}
      cover={item.image_cover_name}
      logo={item.image_name}
      reward={item.exclusive_reward}
      isFeatured={item.is_feature === 1}
      tab="OPEN"
      onPress={() => onOpen(item)}
    >
      <Prices
        was={price(item.value_was)}
        now={price(item.value_now)}
        discount={item.discount}
        badge={item.is_premium === 1 && <PremiumBadge />}
      />
    </CoverCard>
  );
}
