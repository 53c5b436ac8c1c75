import { useState } from 'react';
import { useDispatch } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillHere } from '#/core/navigation/useStillHere';
import { useLatest } from '#/core/useLatest';
import { useApp } from '#/core/user/appContext';
import { openCheckout } from '#/features/checkout';
import type { GrabVoucherResult } from '../records';
import { grabVoucher } from '../slices/vouchers';

export const GRAB_TITLE = 'Grab Voucher';

interface Ends<Voucher> {
  tell: (title: 'Success' | 'Error', message: string) => void;
  /** Called for a paid voucher that is a gift for somebody else. */
  give?: (voucher: Voucher, cart: GrabVoucherResult['data']) => void;
}

/** `grab` gets the opened voucher: a free one belongs to the user at once, a paid one opens checkout. */
export function useGrab<Voucher extends { id: number }>({ tell, give }: Ends<Voucher>) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const isStillHere = useStillHere();
  const [voucher, open] = useState<Voucher | null>(null);
  const shown = useLatest(voucher);

  const [grab, isGrabbing] = useSubmit(async (wanted: Voucher) => {
    const outcome = await dispatch(grabVoucher(token, wanted.id));
    if (outcome.kind !== 'ok') return;
    const { type, message, data: cart } = outcome.data;
    const isAwaited = isStillHere() && shown.current === wanted;
    if (isAwaited) open(null);
    if (type === 'FREE') return tell('Success', message);
    if (type !== 'PAID') return tell('Error', 'Invalid voucher type');
    // If the user has closed the voucher meanwhile, checkout must not open.
    if (!isAwaited) return;
    const [item] = cart;
    if (give && item?.product_type === 'GIFTVOUCHER') return give(wanted, cart);
    const product = { ...item, voucher_id: wanted.id };
    openCheckout({ title: GRAB_TITLE, productType: 'grabvoucher', product, cart });
  });

  return { voucher, open, grab, isGrabbing };
}
