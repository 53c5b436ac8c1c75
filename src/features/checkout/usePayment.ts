import { useState } from 'react';
import { useApp } from '#/core/appContext';
import { useBack } from '#/core/back';
import { notify } from '#/core/notify';
import { useDispatch } from '#/core/store';
import { useSubmit } from '#/core/useSubmit';
import { getQuerlsBalance } from '#/features/home';
import { payRequest } from './payRequest';
import type { CheckoutSceneParams } from './productTypes';
import type { PaymentMethod, Receipt, ThreeDsChallenge } from './records';
import { addPayment, getPaymentMethods } from './slices/checkout';
import { unsettledPayment } from './unsettledPayment';

interface Payment {
  pay: (pin: string) => Promise<void>;
  isPaying: boolean;
  /** What card issuers have yet to decide: several, if the user left a page and paid again. */
  challenges: ThreeDsChallenge[];
  decide: (challenge: ThreeDsChallenge, isPaid: boolean) => void;
  /** Once it is there the purchase is paid, and nothing pays it again. */
  receipt: Receipt | null;
}

/** Pays a purchase once, with the bank's consent where a card needs it. `onAnswer` follows an accepted PIN. */
export function usePayment(
  purchase: CheckoutSceneParams,
  method: PaymentMethod | undefined,
  onAnswer: (isPaid: boolean) => void,
): Payment {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [challenges, setChallenges] = useState<ThreeDsChallenge[]>([]);
  const [receipt, setReceipt] = useState<Receipt | null>(null);

  const finish = (result: Receipt) => {
    unsettledPayment.end();
    setChallenges([]);
    setReceipt(result);
    // The home screen below shows it when the user goes back.
    dispatch(getQuerlsBalance(token));
    onAnswer(true);
  };

  const decide = (challenge: ThreeDsChallenge, isPaid: boolean) => {
    if (isPaid) return finish({});
    const others = challenges.filter(other => other !== challenge);
    setChallenges(others);
    if (!others.length) unsettledPayment.end();
    notify.toast('There was an error when adding your card, please try again.');
  };

  const [pay, isPaying] = useSubmit(async (pin: string) => {
    if (!method || receipt) return;
    const request = await payRequest(purchase, method, pin);
    await unsettledPayment.begin();
    const outcome = await dispatch(addPayment(token, request));
    const isRefused = outcome.kind === 'refused' || outcome.kind === 'unauthorized';
    if (isRefused && !challenges.length) unsettledPayment.end();
    // The card may be gone, or the coins spent, on another device.
    if (outcome.kind === 'refused') dispatch(getPaymentMethods(token));
    if (outcome.kind !== 'ok') return;
    const { message, data } = outcome.data;
    if (!data?.require3DS) return finish({ message, ...data });
    setChallenges(held => [...held, data]);
    onAnswer(false);
  });
  // Leaving now, the user wouldn't learn whether they have paid.
  useBack(() => {}, isPaying);

  return { pay, isPaying, challenges, decide, receipt };
}
