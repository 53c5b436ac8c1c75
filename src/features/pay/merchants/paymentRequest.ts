import type { MerchantDetail, MerchantPaymentInfoRequest } from '../records';

/** What the user types to pay a merchant. */
export interface PaymentForm {
  amount: string;
  reference: string;
  wantsCashback: boolean;
  cashback: string;
}

export const emptyForm: PaymentForm = { amount: '', reference: '', wantsCashback: false, cashback: '' };

/**
 * A number where the text reads as one; anything else is left to the platform to refuse. The keypads of some
 * phones have a comma and no point.
 */
function read(text: string): number | string {
  const sum = text.trim().replace(/,(\d\d?)$/, '.$1');
  return sum && Number.isFinite(Number(sum)) ? Number(sum) : text;
}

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
