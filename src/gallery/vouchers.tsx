/*
 * Shows the voucher and stamp card components with fixed records, in a plain and an extreme form
 * where the layout could differ. The records at the top are shared: `richOffer` builds on `offer`,
 * and `card` borrows its reward, so an edit to one can change several samples. `Modals` keeps the
 * name of the open dialog in its state and mounts the one that matches, while the lists further
 * down need no state.
 */
import { useState } from 'react';
import { Button } from '#/components/Button';
import type { PhoneContact } from '#/device/contacts';
import type { LoyaltyCard, OfferVoucher, UserVoucher } from '#/features/wallet';
import { GrabVoucherSuccessModal } from '#/features/wallet/vouchers/GrabVoucherSuccessModal';
import {
  ContactsModal,
  GiftVoucherModal,
  GoPremiumSliderModal,
  LoyaltyDetailModal,
  LoyaltyList,
  MineVoucherCard,
  PhoneNumbersModal,
  VoucherCard,
  VouchersDetailModal,
} from '#/features/wallet/widgets';
import { Column, ignore, LONG_NAME, Phone, Row, type Samples } from './Phone';

/**
 * The amounts agree with each other: 20 percent of 65 is 13, which leaves 52. Change them
 * together.
 */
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

/**
 * Long texts, no image, large amounts and the premium flags in one offer. The discount of 20 comes
 * from `offer` and still fits, as 1,234,567.8 × 0.8 = 987,654.24.
 */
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

/**
 * With 13 of 20 stamps the card is partly filled, neither empty nor complete.
 */
const card: LoyaltyCard = {
  id: 1,
  name: 'Your tenth loaf is free',
  short_detail: 'Bakery am Markt',
  detail: 'One stamp for each visit.',
  image_name: null,
  image_cover_name: 'food-bread',
  is_feature: 1,
  is_premium: 1,
  scan_quantity: 20,
  user_scan_count: 13,
  exclusive_reward: richOffer.exclusive_reward,
};

/**
 * The name doubles as the id, so two people with the same name would share an id.
 */
const people: PhoneContact[] = ['Johannes Shikongo', 'Frieda van der Merwe', LONG_NAME].map(name => ({
  id: name,
  name,
  thumbnail: null,
  phoneNumbers: [
    { label: 'mobile', number: '+264 81 234 5678' },
    { label: 'home', number: '061 222 333' },
  ],
}));

/**
 * `as const` keeps the literal names, and the type of `shown` comes from them, so a misspelt name
 * in a comparison below doesn't compile. A new entry gets its button at once, but shows nothing
 * until `Modals` has a branch for it.
 */
const modals = ['Offer', 'Gift', 'Contacts', 'Numbers', 'Stamp card', 'Premium', 'Grabbed'] as const;

function Modals() {
  const [shown, setShown] = useState<(typeof modals)[number]>();
  // Lives outside the gift dialog and isn't reset by `close`, so a chosen contact is still there
  // when the dialog opens again.
  const [contact, setContact] = useState<PhoneContact | null>(null);
  const close = () => setShown(undefined);
  return (
    <>
      <Row>
        {modals.map(modal => (
          <Button key={modal} label={modal} kind="outline" small onPress={() => setShown(modal)} />
        ))}
      </Row>
      {shown === 'Offer' && (
        <VouchersDetailModal kind={1} voucher={richOffer} isBusy={false} onGrab={close} onClose={close} />
      )}
      {shown === 'Gift' && (
        <GiftVoucherModal
          draft="gift"
          contacts={people}
          contact={contact}
          onContact={setContact}
          onNext={close}
          onClose={close}
        />
      )}
      {shown === 'Contacts' && <ContactsModal contacts={people} onPick={close} onClose={close} />}
      {shown === 'Numbers' && (
        <PhoneNumbersModal phoneNumbers={people[0]?.phoneNumbers ?? []} onPick={close} />
      )}
      {shown === 'Stamp card' && <LoyaltyDetailModal item={card} onClose={close} />}
      {shown === 'Premium' && <GoPremiumSliderModal onClose={close} />}
      {shown === 'Grabbed' && <GrabVoucherSuccessModal onClose={close} />}
    </>
  );
}

/**
 * `held` appears three times: without a `place`, in the wallet, and in the wallet with a value of
 * 0, where only its discount of 10 is left. The last is a copy, so the first two keep their 150.
 */
export default {
  Modals: (
    <Phone>
      <Modals />
    </Phone>
  ),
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
  'Stamp cards': (
    <Column>
      <LoyaltyList item={card} onOpen={ignore} />
    </Column>
  ),
} satisfies Samples;
