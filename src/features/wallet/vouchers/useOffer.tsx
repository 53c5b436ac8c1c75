import { useState } from 'react';
import { notify } from '#/core/notices/notify';
import type { PhoneContact } from '#/device/contacts';
import { openCheckout } from '#/features/checkout';
import { GiftVoucherModal } from '../gift/GiftVoucherModal';
import { type Gift, giftProduct } from '../gift/rules';
import type { GrabVoucherResult, OfferKind, OfferVoucher } from '../records';
import { GRAB_TITLE, useGrab } from './useGrab';
import { VouchersDetailModal } from './VouchersDetailModal';

/** A voucher with its price, for which the user has yet to choose a receiver. */
interface Present {
  offer: OfferVoucher;
  cart: GrabVoucherResult['data'];
}

const draftOf = ({ id }: OfferVoucher) => `gift ${id}`;

/**
 * Lets the user get an offered voucher, or buy it for somebody else. The scene calls `open` and renders
 * `modals`.
 */
export function useOffer(kind: OfferKind, contacts: PhoneContact[]) {
  const [present, setPresent] = useState<Present | null>(null);
  const [contact, setContact] = useState<PhoneContact | null>(null);
  const {
    voucher: offer,
    open,
    grab,
    isGrabbing,
  } = useGrab<OfferVoucher>({
    tell: notify.alert,
    give: (offer, cart) => setPresent({ offer, cart }),
  });

  const payGift = ({ offer, cart }: Present, gift: Gift) => {
    setPresent(null);
    openCheckout({
      title: GRAB_TITLE,
      productType: 'giftvoucher',
      product: giftProduct(offer, cart, gift),
      cart,
      draft: draftOf(offer),
    });
  };

  const modals = (
    <>
      {offer && (
        <VouchersDetailModal
          kind={kind}
          voucher={offer}
          isBusy={isGrabbing}
          onGrab={grab}
          onClose={() => open(null)}
        />
      )}
      {present && (
        <GiftVoucherModal
          draft={draftOf(present.offer)}
          contacts={contacts}
          contact={contact}
          onContact={setContact}
          onNext={gift => payGift(present, gift)}
          onClose={() => setPresent(null)}
        />
      )}
    </>
  );
  return { open, modals };
}
