import { useState } from 'react';
import { useApp } from '#/core/appContext';
import { notify } from '#/core/notify';
import { useDispatch } from '#/core/store';
import { useStillHere } from '#/core/useStillHere';
import { useSubmit } from '#/core/useSubmit';
import { openCheckout } from '#/features/checkout';
import { grabVoucher } from '#/features/wallet';
import type { ChatVoucher } from '../records';
import { VoucherModal } from './VoucherModal';

/** Leads on from a voucher in a message. The screen calls `open` and draws `modal`. */
export function useVoucher() {
  const dispatch = useDispatch();
  const { token } = useApp();
  const isStillHere = useStillHere();
  const [voucher, open] = useState<ChatVoucher | null>(null);

  const [grab, isGrabbing] = useSubmit(async (wanted: ChatVoucher) => {
    const outcome = await dispatch(grabVoucher(token, wanted.id));
    if (outcome.kind !== 'ok') return;
    // Another one may have been opened meanwhile.
    open(held => (held === wanted ? null : held));
    const { type, message, data: cart } = outcome.data;
    if (type === 'FREE') return notify.toast(message);
    if (type !== 'PAID') return notify.toast('Invalid voucher type');
    if (!isStillHere()) return;
    openCheckout({
      title: 'Grab Voucher',
      productType: 'grabvoucher',
      product: { ...cart[0], voucher_id: wanted.id },
      cart,
    });
  });

  const modal = voucher && (
    <VoucherModal voucher={voucher} isBusy={isGrabbing} onGrab={grab} onClose={() => open(null)} />
  );
  return { open, isGrabbing, modal };
}
