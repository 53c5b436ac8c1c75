import { useState } from 'react';
import { useApp } from '#/core/appContext';
import { notify } from '#/core/notify';
import { useDispatch } from '#/core/store';
import { useLatest } from '#/core/useLatest';
import { useStillHere } from '#/core/useStillHere';
import { useSubmit } from '#/core/useSubmit';
import type { PhoneContact } from '#/device/contacts';
import { openCheckout } from '#/features/checkout';
import { GiftVoucherModal } from '../gift/GiftVoucherModal';
import { type Gift, giftProduct } from '../gift/rules';
import type { GrabVoucherResult, OfferKind, OfferVoucher } from '../records';
import { grabVoucher } from '../slices/vouchers';
import { VouchersDetailModal } from './VouchersDetailModal';

const title = 'Grab Voucher';

/** Priced, and waiting for its receiver. */
interface Present {
  offer: OfferVoucher;
  cart: GrabVoucherResult['data'];
}

/**
 * Leads on from an offer to a voucher in the user's hands, or in a friend's. The screen calls `open` and draws
 * `modals`.
 */
export function useOffer(kind: OfferKind, contacts: PhoneContact[]) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const isStillHere = useStillHere();
  const [offer, open] = useState<OfferVoucher | null>(null);
  const shown = useLatest(offer);
  const [present, setPresent] = useState<Present | null>(null);
  const [contact, setContact] = useState<PhoneContact | null>(null);

  const [grab, isGrabbing] = useSubmit(async (wanted: OfferVoucher) => {
    const outcome = await dispatch(grabVoucher(token, wanted.id));
    if (outcome.kind !== 'ok') return;
    const { type, message, data: cart } = outcome.data;
    const isAwaited = isStillHere() && shown.current === wanted;
    if (isAwaited) open(null);
    if (type === 'FREE') return notify.alert('Success', message);
    if (type !== 'PAID') return notify.alert('Error', 'Invalid voucher type');
    // Who has closed it meanwhile doesn't want to pay.
    if (!isAwaited) return;
    const [item] = cart;
    if (item?.product_type === 'GIFTVOUCHER') return setPresent({ offer: wanted, cart });
    openCheckout({ title, productType: 'grabvoucher', product: { ...item, voucher_id: wanted.id }, cart });
  });

  const payGift = ({ offer, cart }: Present, gift: Gift) => {
    setPresent(null);
    openCheckout({ title, productType: 'giftvoucher', product: giftProduct(offer, cart, gift), cart });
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
