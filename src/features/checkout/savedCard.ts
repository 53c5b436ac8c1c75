import { textOf } from '#/core/read';
import type { NewCard, PaymentMethod, SavedCard, SentCard } from './records';

/** The coin account is the one that has no identifier. */
export const isSavedCard = (method: PaymentMethod): method is SavedCard =>
  'GlobalIdentifier' in method && Boolean(method.GlobalIdentifier);

/** Known by the record alone, and gone with it: whoever has the token can pay, so no store holds it. */
const tokens = new WeakMap<SavedCard, string>();

export function receiveCard({ CardToken, CVV, ...sent }: SentCard): SavedCard {
  const card = { ...sent, CardNumber: textOf(sent.CardNumber) };
  tokens.set(card, CardToken);
  return card;
}

export const tokenOf = (card: SavedCard): string | null => tokens.get(card) ?? null;

/** "08/2027" */
export const expiryOf = ({ ExpireMonth, ExpireYear }: SavedCard): string =>
  [ExpireMonth, ExpireYear].filter(Boolean).join('/');

const digitsOf = (text: string) => text.replace(/\D/g, '');
const expires = (month: string, year: string) => `${Number(month)}/${Number(year) % 100}`;

/** Whether a card is saved that was typed: its masked number shows the last digits at least. */
export function isSameCard({ CardNumber, ExpireMonth, ExpireYear }: SavedCard, typed: NewCard): boolean {
  const [end = ''] = CardNumber.match(/\d{4,}$/) ?? [];
  return (
    end !== '' &&
    digitsOf(typed.cardNumber).endsWith(end) &&
    expires(ExpireMonth, ExpireYear) === expires(typed.expiryMonth, typed.expiryYear)
  );
}

/** Enough of a masked number to know the card by. */
export const lastDigits = ({ CardNumber }: SavedCard): string => `* * * * ${CardNumber.slice(-5)}`;
