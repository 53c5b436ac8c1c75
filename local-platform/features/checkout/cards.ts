/*
 * Keeps each user's saved cards and offers them, together with the coin account, as payment
 * methods. A new card is checked first and then waits in a callback until the issuer's page
 * reports success; only then does it enter the state. Payments in checkout.ts find their card or
 * account through cardOf and accountsOf, which look only at what belongs to the given user.
 */
import { randomUUID } from 'node:crypto';
import type { Account } from '#/core/platform/records';
import type { SentCard, WalletAccount } from '#/features/checkout/records';
import { demoUsers, namibia } from '../../demoUsers';
import type { Feature, PlatformState } from '../../platform';
import { refuse } from '../../responses';
import { askIssuer } from './threeDs';

declare module '../../platform' {
  interface PlatformState {
    /** By user id. */
    cards: Map<number, SentCard[]>;
  }
}

/**
 * The position of the first matching pattern is the CardType, so reordering them changes the
 * types: a number starting with 4 gets 0, one starting with 34 gets 3. Without a match it is -1.
 */
const brands = [/^4/, /^5/, /^3[068]/, /^3[47]/];

const yearFromNow = (years: number) => String(new Date().getFullYear() + years);

/** A saved card. Only the last four digits of its number are kept. */
function savedCard(
  number: string,
  ExpireMonth: string,
  ExpireYear: string,
  CardHolderName: string,
): SentCard {
  // The identifier finds the card again, and the token has to come with it in a payment.
  return {
    GlobalIdentifier: randomUUID(),
    CardToken: randomUUID(),
    CardNumber: `**** **** **** ${number.slice(-4)}`,
    CardType: brands.findIndex(brand => brand.test(number)),
    ExpireMonth,
    ExpireYear,
    CardHolderName,
  };
}

export const cards: Feature = platform => {
  platform.seed(
    'cards',
    () =>
      new Map([
        [
          demoUsers.selma.id,
          [
            savedCard('4000000000001234', '08', yearFromNow(2), 'Selma Nangolo'),
            savedCard('5100000000005678', '11', yearFromNow(1), 'Selma Nangolo'),
            // A card whose registration was never finished has no identifier.
            { ...savedCard('4000000000009999', '01', yearFromNow(0), 'Selma Nangolo'), GlobalIdentifier: '' },
          ],
        ],
        [demoUsers.anil.id, [savedCard('340000000004321', '03', yearFromNow(3), 'Anil Ramdin')]],
      ]),
  );

  platform.get('/api/wallet/payment/methods', ({ user }) => ({
    data: { accounts: accountsOf(platform.state, user), cards: cardsOf(platform.state, user) },
  }));

  platform.post('/api/wallet/card/3ds/add', request => {
    const { user } = request;
    const number = request.text('CardNumber').replace(/\s/g, '');
    const [month, year] = [request.text('ExpireMonth'), request.text('ExpireYear')];
    if (!/^\d{13,19}$/.test(number)) throw refuse(422, 'This is no card number.');
    if (!/^\d{3}$/.test(request.text('CVV'))) throw refuse(422, 'The CVV has 3 digits.');
    // Months count from 0 here, so the number of the expiry month means the first day of the month
    // after it. A card for 08/2031 is good until 1 September 2031.
    const end = new Date(Number(year), Number(month));
    // An unreadable year gives an invalid date, for which every comparison is false. The negated
    // form refuses it too, which `end <= new Date()` would not.
    if (!/^(0?[1-9]|1[0-2])$/.test(month) || !(end > new Date())) throw refuse(422, 'This card has expired.');
    const card = savedCard(number, month.padStart(2, '0'), year, request.text('CardHolderName'));
    const challenge = askIssuer(platform, 'card-enroll-channel', {
      subject: `Save your card ${card.CardNumber}`,
      onSuccess() {
        // The list is read at the time of the confirmation, so cards that were added or removed in
        // the meantime are respected.
        platform.state.cards.set(user.id, [...cardsOf(platform.state, user), card]);
        return true;
      },
    });
    return { message: 'Please confirm with your bank.', data: challenge };
  });

  platform.post('/api/wallet/card/remove/:id', ({ user, params }) => {
    const card = cardOf(platform.state, user, params.id);
    // Compares objects, which works because cardOf returns the very object that is in the list.
    const others = cardsOf(platform.state, user).filter(other => other !== card);
    platform.state.cards.set(user.id, others);
    return { message: 'Your card is removed.' };
  });
};

const cardsOf = ({ cards }: PlatformState, user: Account) => cards.get(user.id) ?? [];

export function cardOf(state: PlatformState, user: Account, id: string | null): SentCard {
  // A null id ends in the same 404 as the id of another user's card.
  const card = id && cardsOf(state, user).find(({ GlobalIdentifier }) => GlobalIdentifier === id);
  if (!card) throw refuse(404, 'There is no such card.');
  return card;
}

/** Coin accounts exist in Namibia only. */
export function accountsOf({ coins }: PlatformState, user: Account): WalletAccount[] {
  if (user.app_country?.id !== namibia.id) return [];
  const balance = coins.get(user.id) ?? 0;
  // One coin pays for one dollar, so both amounts are equal. User 12 would have the account 70012.
  return [{ id: 70_000 + user.id, name: 'QUERLS', nickname: 'My Querl$', balance, nad_value: balance }];
}
