import { validatePhoneNumber } from '#/core/forms/checks';

interface TopUp {
  phoneNumber: string;
  /** The airtime without VAT, in whole units of the currency. */
  amount: string;
}

const VAT = 15;

/** The price of a top-up with VAT; empty without an amount. */
export const totalWithVat = (amount: string): string =>
  amount && ((Number(amount) * (100 + VAT)) / 100).toFixed(2);

/** Refuses a phone number of the wrong length. Shortening it could result in somebody else's number. */
export function checkTopUp({ phoneNumber, amount }: TopUp): Partial<TopUp> {
  const isMissing = 'Please enter phone number & amount';
  if (!phoneNumber) return { phoneNumber: isMissing };
  if (!amount) return { amount: isMissing };
  return validatePhoneNumber(phoneNumber) ? {} : { phoneNumber: 'Invalid phone number' };
}
