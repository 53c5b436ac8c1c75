import { validatePhoneNumber } from '#/core/checks';

interface TopUp {
  phoneNumber: string;
  /** What the phone gets, in whole units of the currency. */
  amount: string;
}

const VAT = 15;

/** What a top-up costs; nothing yet for no amount. */
export const totalWithVat = (amount: string): string =>
  amount && ((Number(amount) * (100 + VAT)) / 100).toFixed(2);

/** A number of any other length is never cut to fit: it might be somebody else's. */
export function checkTopUp({ phoneNumber, amount }: TopUp): Partial<TopUp> {
  const isMissing = 'Please enter phone number & amount';
  if (!phoneNumber) return { phoneNumber: isMissing };
  if (!amount) return { amount: isMissing };
  return validatePhoneNumber(phoneNumber) ? {} : { phoneNumber: 'Invalid phone number' };
}
