import { useState, useSyncExternalStore } from 'react';
import { useApp } from '#/core/appContext';
import { useBack } from '#/core/back';
import { announce, type Fact } from '#/core/changes';
import { clearDraft } from '#/core/draft';
import { notify } from '#/core/notify';
import { textOf } from '#/core/read';
import type { UnsettledPayment } from '#/core/storage';
import { useDispatch } from '#/core/store';
import { usePrice } from '#/core/usePrice';
import { useStillHere, useStillOpen } from '#/core/useStillHere';
import { useSubmit } from '#/core/useSubmit';
import { needsConsent } from './needsConsent';
import { payRequest } from './payRequest';
import { type CheckoutSceneParams, nameOf, subjectOf } from './productTypes';
import type { PaymentMethod, Receipt, ThreeDsChallenge } from './records';
import { addPayment, getPaymentMethods } from './slices/checkout';
import { lookFirst, PaymentAttempts, placeOf } from './unsettledPayment';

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

const NOT_AGREED = 'This is not paid: your bank has not agreed.';

interface OpenChallenge extends ThreeDsChallenge {
  attempt: UnsettledPayment;
}

interface Payment {
  /** Whether the user wants to pay, although an earlier attempt may have gone through. */
  mayPay: () => Promise<boolean>;
  pay: (pin: string) => Promise<void>;
  /** Until the receipt shows. */
  isPaying: boolean;
  /** What card issuers have yet to decide: several, if the user left a page and paid again. */
  challenges: OpenChallenge[];
  decide: (challenge: OpenChallenge, isPaid: boolean) => void;
  /** In another checkout, after the issuer was asked here. */
  isPaidElsewhere: boolean;
  /** The user has closed an issuer's page, and may have agreed there. */
  leave: () => void;
  /** Names the purchase, where something else is in sight. */
  subject: string;
  /** Once it is there the purchase is paid, and nothing pays it again. */
  receipt: Receipt | null;
}

const inOneWord = (text: string) => text.replaceAll(' ', '');

/** Pays a purchase once, with the bank's consent where a card needs it. `onAnswer` follows an accepted PIN. */
export function usePayment(
  purchase: CheckoutSceneParams,
  method: PaymentMethod | undefined,
  onAnswer: (isPaid: boolean) => void,
): Payment {
  const dispatch = useDispatch();
  const { token } = useApp();
  const isStillHere = useStillHere();
  const isStillOpen = useStillOpen();
  const price = usePrice();
  const total = purchase.cart.find(({ type }) => type === 'TOTAL');
  const subject = subjectOf(purchase, price(total?.amount, total?.currency));
  const [attempts] = useState(() => new PaymentAttempts(nameOf(purchase)));
  const isPaidElsewhere = useSyncExternalStore(
    attempts.subscribe,
    attempts.isPaidElsewhere,
    attempts.isPaidElsewhere,
  );
  const [challenges, setChallenges] = useState<OpenChallenge[]>([]);
  const [receipt, setReceipt] = useState<Receipt | null>(null);

  /** A link may have led away meanwhile, perhaps to another purchase. */
  const tell = (title: string, text: string) =>
    notify.alert(title, isStillHere() ? text : `${subject}\n${text}`);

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
    if (!isStillHere()) {
      // The receipt waits below, or is gone: then what was bought stands here alone.
      const message = textOf(result.message);
      const code = textOf(result.copy);
      tell(
        'PURCHASE SUCCESSFUL',
        inOneWord(message).includes(inOneWord(code)) ? message : `${message}\n${code}`,
      );
    }
    return showReceipt();
  };

  const decide = (challenge: OpenChallenge, isPaid: boolean) => {
    if (isPaid) return void finish({}, challenge.attempt);
    attempts.end(challenge.attempt, false);
    setChallenges(held => held.filter(other => other !== challenge));
    if (isStillHere()) notify.toast('There was an error when adding your card, please try again.');
    else tell('Error', NOT_AGREED);
  };

  const leave = () => {
    if (attempts.isPaid) return;
    dispatch(announce(paid));
    notify.alert('Info', `Your payment may have gone through. ${lookFirst(placeOf('card'))}`);
  };

  const [pay, isPaying] = useSubmit(async (pin: string) => {
    if (!method) return;
    const request = await payRequest(purchase, method, pin);
    const by = request.payment.method;
    const attempt = await attempts.begin(by);
    if (!attempt) return;
    const outcome = await dispatch(addPayment(token, request));
    if (outcome.kind === 'refused' || outcome.kind === 'unauthorized') attempts.end(attempt, false);
    if (outcome.kind === 'refused') {
      tell('Error', outcome.message);
      // The card may be gone, or the coins spent, on another device. Without a connection nobody can say so.
      if (outcome.status) dispatch(getPaymentMethods(token));
    }
    if (outcome.kind === 'failed') {
      const mayBePaid = `Your payment may have gone through all the same. ${lookFirst(placeOf(by))}`;
      tell('Error', `${outcome.message}.\n${mayBePaid}`);
      // Then the balance says so.
      dispatch(announce(paid));
    }
    if (outcome.kind !== 'ok') return;
    const { message, data } = outcome.data;
    if (!needsConsent(data)) return finish({ message, ...data }, attempt);
    // Paid meanwhile, it needs no second consent.
    if (attempts.isPaid) return;
    if (!isStillOpen()) {
      // Nobody will see the bank's page, without which nothing is charged.
      attempts.end(attempt, false);
      return void tell('Error', NOT_AGREED);
    }
    if (!isStillHere() && !attempts.isPaidElsewhere())
      tell('Payment in progress', 'This is not paid yet: your bank asks you to confirm it.');
    setChallenges(held => [...held, { ...data, attempt }]);
    onAnswer(false);
  });
  // Leaving now, the user wouldn't learn whether they have paid.
  useBack(() => {}, isPaying || isFinishing);

  return {
    mayPay: () => attempts.allowAnother(),
    pay,
    isPaying: isPaying || isFinishing,
    challenges,
    decide,
    isPaidElsewhere,
    leave,
    subject,
    receipt,
  };
}
