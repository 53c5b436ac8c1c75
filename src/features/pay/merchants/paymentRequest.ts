import { readAmount } from '#/core/money';
import type { MerchantDetail, MerchantPaymentInfoRequest } from '../records';

/** What the user types to pay a merchant. */
export interface PaymentForm {
  amount: string;
  reference: string;
  wantsCashback: boolean;
  cashback: string;
}

export const emptyForm: PaymentForm = { amount: '', reference: '', wantsCashback: false, cashback: '' };

/** What reads as no sum is left to the platform to refuse. */
const read = (text: string) => readAmount(text) ?? text;

export const paymentRequest = (
  { business_id }: MerchantDetail,
  { amount, reference, wantsCashback, cashback }: PaymentForm,
): MerchantPaymentInfoRequest => ({
  business_id,
  amount: read(amount),
  // Typed and then switched off is not wanted.
  cashback: wantsCashback && cashback ? read(cashback) : null,
  reference: reference || null,
});
