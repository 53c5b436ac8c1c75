import type { SavedCard } from './records';

/** Enough of a masked number to know the card by. */
export const lastDigits = ({ CardNumber }: SavedCard): string => `* * * * ${CardNumber.slice(-5)}`;
