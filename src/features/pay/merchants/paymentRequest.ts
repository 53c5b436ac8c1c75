import { amountText, readAmount } from '#/core/formats/money';
import type { MerchantDetail, MerchantPaymentInfoRequest } from '../records';

/** What the user types to pay a merchant. */
interface PaymentForm {
  amount: string;
  reference: string;
  wantsCashback: boolean;
  cashback: string;
}

export const emptyForm: PaymentForm = { amount: '', reference: '', wantsCashback: false, cashback: '' };

/** The titles of the payment form. For scanned merchants the platform expects the amounts as text. */
export const titles = { scanned: 'Make Payment', listed: 'Pay Merchant' } as const;
export type PaymentTitle = (typeof titles)[keyof typeof titles];

const read = (text: string, title: PaymentTitle) =>
  title === titles.listed ? (readAmount(text) ?? text) : amountText(text);

export function paymentRequest(
  title: PaymentTitle,
  { business_id }: MerchantDetail,
  { amount, reference, wantsCashback, cashback }: PaymentForm,
): MerchantPaymentInfoRequest {
  const noCashback = title === titles.listed ? 0 : null;
  return {
    business_id,
    amount: read(amount, title),
    // An amount that was typed before the switch was turned off is ignored.
    cashback: wantsCashback && cashback ? read(cashback, title) : noCashback,
    reference: reference || null,
  };
}
