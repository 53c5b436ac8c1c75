import type { OfferVoucher, UserVoucher } from '#/features/wallet';
import { MineVoucherCard, VoucherCard } from '#/features/wallet';
import { Column, ignore, LONG_NAME, type Samples } from './Phone';

const offer: OfferVoucher = {
  id: 1,
  name: 'Coffee and a cinnamon roll',
  short_detail: 'Bakery am Markt',
  detail: 'Show the voucher before you order. One for each visit, and not together with other offers.',
  image_name: 'shops-bakery',
  image_cover_name: 'food-cake',
  created_at: '2026-09-01 08:00:00',
  end_date: '2026-09-30 23:59:59',
  value_was: 65,
  value_now: 52,
  discount: 20,
  value_premium_save: 13,
  is_feature: 0,
  is_premium: 0,
  is_user_premium: false,
};

const richOffer: OfferVoucher = {
  ...offer,
  name: LONG_NAME,
  short_detail: LONG_NAME,
  image_name: null,
  value_was: 1_234_567.8,
  value_now: 987_654.24,
  is_feature: 1,
  is_premium: 1,
  is_user_premium: true,
  exclusive_reward: {
    hex_color_background: '000000',
    hex_color_name: 'F7CA19',
    description: 'Gold card holders get a free drink',
    image_name: '',
  },
};

const held: UserVoucher = {
  id: 1,
  name: 'The braai box',
  business_name: 'Butchery, Windhoek',
  business_image_name: 'food-butchery',
  image_name: 'food-braai',
  created_at: '2026-09-01 08:00:00',
  expire_date: '2026-09-30 23:59:59',
  value_nad: 150,
  discount: 10,
  is_feature: 1,
};

export default {
  Offers: (
    <Column>
      <VoucherCard item={offer} onOpen={ignore} />
      <VoucherCard item={richOffer} onOpen={ignore} />
    </Column>
  ),
  'Held vouchers': (
    <Column>
      <MineVoucherCard item={held} onOpen={ignore} />
      <MineVoucherCard item={held} place="wallet" onOpen={ignore} />
      <MineVoucherCard item={{ ...held, value_nad: 0 }} place="wallet" onOpen={ignore} />
    </Column>
  ),
} satisfies Samples;
