import { useState } from 'react';
import { useApp } from '#/core/appContext';
import { useBack } from '#/core/back';
import { announce, type Fact } from '#/core/changes';
import { clearDraft } from '#/core/draft';
import { notify } from '#/core/notify';
import type { UnsettledPayment } from '#/core/storage';
import { useDispatch } from '#/core/store';
import { useStillHere } from '#/core/useStillHere';
import { useSubmit } from '#/core/useSubmit';
import { needsConsent } from './needsConsent';
import { payRequest } from './payRequest';
import { type CheckoutSceneParams, nameOf } from './productTypes';
import type { PaymentMethod, Receipt, ThreeDsChallenge } from './records';
import { addPayment, getPaymentMethods } from './slices/checkout';
import { PaymentAttempts } from './unsettledPayment';

/** A payment moves coins, fills histories and stamp cards, and may have bought any of the rest. */
const paid: readonly Fact[] = [
  'balance',
  'cards',
  'history',
  'loyalty',
  'vouchers',
  'subscriptions',
  'membership',
];

interface OpenChallenge extends ThreeDsChallenge {
  attempt: UnsettledPayment;
}

interface Payment {
  /** Whether the user wants to pay, although an earlier attempt may have gone through. */
  mayPay: () => Promise<boolean>;
  pay: (pin: string) => Promise<void>;
  isPaying: boolean;
  /** What card issuers have yet to decide: several, if the user left a page and paid again. */
  challenges: OpenChallenge[];
  decide: (challenge: OpenChallenge, isPaid: boolean) => void;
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
  const isStillHere = useStillHere();
  const [attempts] = useState(() => new PaymentAttempts(nameOf(purchase)));
  const [challenges, setChallenges] = useState<OpenChallenge[]>([]);
  const [receipt, setReceipt] = useState<Receipt | null>(null);

  const [showReceipt, isFinishing] = useSubmit(async () => {
    await dispatch(announce(paid));
    setChallenges([]);
    onAnswer(true);
  });
  const finish = (result: Receipt, attempt: UnsettledPayment) => {
    attempts.end(attempt, true);
    if (purchase.draft) clearDraft(purchase.draft);
    // Whoever has paid twice, knowingly, still gets the code that one of the answers brings.
    setReceipt(held => ({ ...held, ...result }));
    // A link has led away meanwhile, perhaps to another purchase: the receipt waits below, or is gone.
    if (!isStillHere())
      notify.alert('PURCHASE SUCCESSFUL', [purchase.title, result.message].filter(Boolean).join('\n'));
    return showReceipt();
  };

  const decide = (challenge: OpenChallenge, isPaid: boolean) => {
    if (isPaid) return void finish({}, challenge.attempt);
    attempts.end(challenge.attempt, false);
    setChallenges(held => held.filter(other => other !== challenge));
    notify.toast('There was an error when adding your card, please try again.');
  };

  const [pay, isPaying] = useSubmit(async (pin: string) => {
    if (!method) return;
    const request = await payRequest(purchase, method, pin);
    const attempt = await attempts.begin();
    if (!attempt) return;
    const outcome = await dispatch(addPayment(token, request));
    if (outcome.kind === 'refused' || outcome.kind === 'unauthorized') attempts.end(attempt, false);
    // The card may be gone, or the coins spent, on another device.
    if (outcome.kind === 'refused') dispatch(getPaymentMethods(token));
    // The payment may have gone through all the same: then the balance says so.
    if (outcome.kind === 'failed') dispatch(announce(paid));
    if (outcome.kind !== 'ok') return;
    const { message, data } = outcome.data;
    if (!needsConsent(data)) return finish({ message, ...data }, attempt);
    // Paid meanwhile, it needs no second consent.
    if (attempts.isPaid) return;
    setChallenges(held => [...held, { ...data, attempt }]);
    onAnswer(false);
  });
  // Leaving now, the user wouldn't learn whether they have paid.
  useBack(() => {}, isPaying || isFinishing);

  return { mayPay: () => attempts.allowAnother(), pay, isPaying, challenges, decide, receipt };
}
