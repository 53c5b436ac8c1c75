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

/** How the user has found the merchant: by scanning its code, or in the list. */
export type Origin = 'scanned' | 'listed';

/** The titles of the payment form. */
export const titles = { scanned: 'Make Payment', listed: 'Pay Merchant' };

/** The platform expects amounts for a listed merchant as numbers, and for a scanned one as texts. */
const amountOf = (text: string, origin: Origin) =>
  origin === 'listed' ? (readAmount(text) ?? text) : amountText(text);

export function paymentRequest(
  origin: Origin,
  { business_id }: MerchantDetail,
  { amount, reference, wantsCashback, cashback }: PaymentForm,
): MerchantPaymentInfoRequest {
  const noCashback = origin === 'listed' ? 0 : null;
  return {
    business_id,
    amount: amountOf(amount, origin),
    // An amount that was typed before the switch was turned off is ignored.
    cashback: wantsCashback && cashback ? amountOf(cashback, origin) : noCashback,
    reference: reference || null,
  };
}
