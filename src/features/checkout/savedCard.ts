import { textOf } from '#/core/platform/read';
import type { NewCard, PaymentMethod, SavedCard, SentCard } from './records';

/** Only saved cards have an identifier; the coin account has none. */
export const isSavedCard = (method: PaymentMethod): method is SavedCard =>
  'GlobalIdentifier' in method && Boolean(method.GlobalIdentifier);

/** The tokens of the cards. They are kept out of the store, because anybody who has one can pay. */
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

/** Whether a saved card is the one that was typed. Its masked number shows at least the last digits. */
export function isSameCard({ CardNumber, ExpireMonth, ExpireYear }: SavedCard, typed: NewCard): boolean {
  const [end = ''] = CardNumber.match(/\d{4,}$/) ?? [];
  return (
    end !== '' &&
    digitsOf(typed.cardNumber).endsWith(end) &&
    expires(ExpireMonth, ExpireYear) === expires(typed.expiryMonth, typed.expiryYear)
  );
}

/** The end of the masked number, by which users recognise the card. */
export const lastDigits = ({ CardNumber }: SavedCard): string => `* * * * ${CardNumber.slice(-5)}`;
