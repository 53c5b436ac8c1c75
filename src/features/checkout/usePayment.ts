import { useState } from 'react';
import { useApp } from '#/core/appContext';
import { useBack } from '#/core/back';
import { notify } from '#/core/notify';
import { useDispatch } from '#/core/store';
import { useSubmit } from '#/core/useSubmit';
import type { CheckoutSceneParams } from './productTypes';
import type { PaymentMethod, PayResult } from './records';
import { addPayment, getPaymentMethods } from './slices/checkout';
import { type ThreeDs, useThreeDs } from './useThreeDs';

interface Payment {
  pay: (pin: string) => Promise<void>;
  isPaying: boolean;
  threeDs: ThreeDs;
  /** Once it is there the purchase is paid, and nothing pays it again. */
  receipt: PayResult | null;
}

/** Pays a purchase once, with the bank's consent where a card needs it. `onAnswer` hears that the PIN was right. */
export function usePayment(
  purchase: CheckoutSceneParams,
  method: PaymentMethod | undefined,
  onAnswer: (isPaid: boolean) => void,
): Payment {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [receipt, setReceipt] = useState<PayResult | null>(null);

  const finish = (result: PayResult) => {
    setReceipt(result);
    onAnswer(true);
  };

  const threeDs = useThreeDs('card-payment-channel', hasSucceeded => {
    if (hasSucceeded) finish({ success: true });
    else notify.toast('There was an error when adding your card, please try again.');
  });

  const [pay, isPaying] = useSubmit(async (pin: string) => {
    if (!method || receipt) return;
    const outcome = await dispatch(addPayment(token, purchase, method, pin));
    // The card may be gone, or the coins spent, on another device.
    if (outcome.kind === 'refused') dispatch(getPaymentMethods(token));
    if (outcome.kind !== 'ok') return;
    const { data } = outcome.data;
    if (!data?.require3DS) return finish(outcome.data);
    threeDs.start(data);
    onAnswer(false);
  });
  // Who leaves now wouldn't learn whether they have paid.
  useBack(() => {}, isPaying);

  return { pay, isPaying, threeDs, receipt };
}
