import { useRef, useState, useSyncExternalStore } from 'react';
import { type DataKind, reloadChanged } from '#/core/data/changes';
import { withAdvice } from '#/core/data/showFailure';
import { useDispatch } from '#/core/data/store';
import { clearDraft } from '#/core/forms/draft';
import { useSubmit } from '#/core/forms/useSubmit';
import { useBack } from '#/core/navigation/back';
import { useStillHere, useStillOpen } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { textOf } from '#/core/platform/read';
import type { PaymentAttempt } from '#/core/storage/storage';
import { useApp } from '#/core/user/appContext';
import { session } from '#/core/user/session';
import { usePrice } from '#/core/user/usePrice';
import { isInFront, untilInFront } from '#/device/useInFront';
import { needsConsent } from './needsConsent';
import { checkFirstText, PaymentAttempts, whereToCheck } from './paymentAttempts';
import { payRequest } from './payRequest';
import { type CheckoutSceneParams, getPurchaseKey, subjectOf } from './productTypes';
import type { PaymentMethod, Receipt, ThreeDsChallenge } from './records';
import { addPayment, getPaymentMethods } from './slices/checkout';

/** Everything that a payment may change, depending on what was bought. */
const paid: readonly DataKind[] = [
  'balance',
  'cards',
  'history',
  'loyalty',
  'vouchers',
  'subscriptions',
  'membership',
];

const NOT_CONFIRMED = 'This is not paid, because it was not confirmed with your bank. Please try again.';

interface OpenChallenge extends ThreeDsChallenge {
  attempt: PaymentAttempt;
}

interface Payment {
  /** Whether the user wants to pay, although an earlier attempt may have gone through. */
  confirmPaying: () => Promise<boolean>;
  pay: (pin: string) => Promise<void>;
  /** True while a payment is being sent, and after a success until the receipt shows. */
  isPaying: boolean;
  /** Payments that wait for the card issuer. There are several if the user closed a page and paid again. */
  challenges: OpenChallenge[];
  decide: (challenge: OpenChallenge, isPaid: boolean) => void;
  /** Another checkout has paid the same purchase, perhaps while the issuer's page is open here. */
  isPaidElsewhere: boolean;
  /** Call it when the user closes the issuer's page, perhaps after confirming. */
  leave: () => void;
  /** Names the purchase in messages that appear over other scenes. */
  subject: string;
  /** Set once the purchase is paid; it can't be paid again then. */
  receipt: Receipt | null;
}

const inOneWord = (text: string) => text.replaceAll(' ', '');

/**
 * Pays a purchase once. Calls `onAnswer` with true once paid. Calls it with false if the bank has to confirm, or if the
 * user has to check first whether it is paid.
 */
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
  const [attempts] = useState(() => new PaymentAttempts(getPurchaseKey(purchase)));
  const isPaidElsewhere = useSyncExternalStore(
    attempts.subscribe,
    attempts.isPaidElsewhere,
    attempts.isPaidElsewhere,
  );
  const [challenges, setChallenges] = useState<OpenChallenge[]>([]);
  const [receipt, setReceipt] = useState<Receipt | null>(null);

  /** Names the purchase if the user has left this scene, because they may be looking at another purchase. */
  const tell = (title: string, text: string) =>
    notify.alert(title, isStillHere() ? text : `${subject}\n${text}`);

  const [showReceipt, isFinishing] = useSubmit(async () => {
    await dispatch(reloadChanged(paid));
    setChallenges([]);
    onAnswer(true);
  });
  /** If the user knowingly paid twice, the second receipt waits for the first. */
  const receiptShown = useRef<Promise<unknown>>(Promise.resolve());
  const finish = async (result: Receipt, attempt: PaymentAttempt) => {
    const { number } = session;
    attempts.tellPaid(attempt);
    if (purchase.draft) clearDraft(purchase.draft);
    // If the user knowingly paid twice, keep the token, which only one of the responses may contain.
    setReceipt(current => ({ ...current, ...result }));
    receiptShown.current = receiptShown.current.then(showReceipt);
    await receiptShown.current;
    await untilInFront();
    if (session.number !== number) return;
    // Not earlier: if the application ends before the user sees the receipt, it must ask before the next payment.
    attempts.end(attempt, true);
    if (isStillHere()) return;
    // The receipt is covered by another scene, or its scene is closed: so the message contains the token.
    const message = textOf(result.message);
    const code = textOf(result.copy);
    tell(
      'PURCHASE SUCCESSFUL',
      inOneWord(message).includes(inOneWord(code)) ? message : `${message}\n${code}`,
    );
  };

  const decide = (challenge: OpenChallenge, isPaid: boolean) => {
    if (isPaid) return void finish({}, challenge.attempt);
    attempts.end(challenge.attempt, false);
    setChallenges(current => current.filter(other => other !== challenge));
    // The purchase was paid in another way, so the bank's refusal doesn't matter.
    if (attempts.isPaid || attempts.isPaidElsewhere()) return;
    // A toast would be gone before the user is back from the bank's application.
    if (isStillHere() && isInFront())
      notify.toast('There was an error when adding your card, please try again.');
    else tell('Error', NOT_CONFIRMED);
  };

  const leave = () => {
    if (attempts.isPaid) return;
    dispatch(reloadChanged(paid));
    notify.alert('Info', `Your payment may have gone through. ${checkFirstText(whereToCheck('card'))}`);
  };

  /** The user has to check first, so the PIN isn't asked for again. But the receipt of another attempt stays. */
  const letCheck = () => {
    if (!attempts.isPaid) onAnswer(false);
  };

  const [pay, isPaying] = useSubmit(async (pin: string) => {
    if (!method) return;
    const request = await payRequest(purchase, method, pin);
    const by = request.payment.method;
    const attempt = await attempts.begin(by);
    if (!attempt) return letCheck();
    const outcome = await dispatch(addPayment(token, request));
    if (outcome.kind === 'refused' || outcome.kind === 'unauthorized') attempts.end(attempt, false);
    if (outcome.kind === 'refused') {
      tell('Error', outcome.message);
      // The card may be gone, or the coins spent, on another device. Status 0 means no connection.
      if (outcome.status) dispatch(getPaymentMethods(token));
    }
    if (outcome.kind === 'failed') {
      const mayBePaid = `Your payment may have gone through. ${checkFirstText(whereToCheck(by))}`;
      tell('Error', withAdvice(outcome, mayBePaid));
      // Reloads the balance, which shows whether the payment went through.
      dispatch(reloadChanged(paid));
      letCheck();
    }
    if (outcome.kind !== 'ok') return;
    const { message, data } = outcome.data;
    if (!needsConsent(data)) return finish({ message, ...data }, attempt);
    // Another attempt has paid the purchase meanwhile, so the bank needn't confirm this one.
    if (attempts.isPaid) return;
    if (!isStillOpen()) {
      // The checkout is closed, so the user can't confirm on the bank's page, and the card isn't charged.
      attempts.end(attempt, false);
      return void tell('Error', NOT_CONFIRMED);
    }
    if (!isStillHere() && !attempts.isPaidElsewhere())
      tell('Payment in progress', 'This is not paid yet. Please go back and confirm it with your bank.');
    setChallenges(current => [...current, { ...data, attempt }]);
    onAnswer(false);
  });
  // Blocks Back while paying, so that the user sees the outcome.
  useBack(() => {}, isPaying || isFinishing);

  return {
    confirmPaying: () => attempts.askToPayAgain(),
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
