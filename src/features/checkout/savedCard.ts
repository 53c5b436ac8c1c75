import type { PaymentMethod, SavedCard } from './records';

/** The coin account is the one that has no identifier. */
export const isSavedCard = (method: PaymentMethod): method is SavedCard =>
  'GlobalIdentifier' in method && Boolean(method.GlobalIdentifier);

/** Enough of a masked number to know the card by. */
export const lastDigits = ({ CardNumber }: SavedCard): string => `* * * * ${CardNumber.slice(-5)}`;
