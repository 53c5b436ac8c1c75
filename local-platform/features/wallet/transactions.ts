/*
 * Makes up a payment history for a user by repeating two short lists of entries, one for coins and
 * one for cards. The oldest coin row is then replaced by one that makes the sum match the balance.
 */
import { sum } from '#/core/formats/money';
import type { Transaction } from './wallet';

/**
 * A negative amount was spent, a positive one received.
 */
type Entry = [description: string, amount: number];

/** Newest first. The list repeats until the history is long enough. */
const coinEntries: Entry[] = [
  ['Bakery am Markt', -42.5],
  ['Querl$-back: Bakery am Markt', 1.28],
  ['Parking, Post Street', -12],
  ['Scratch game', 5],
  ['Electricity for meter 20330022', -150],
  ['Gift from Johannes', 50],
  ['Coffee and a slice of the cake of the day at the old railway station in Swakopmund', -86.4],
  ['Buy Querl$', 500],
  ['Airtime for 081 234 5678', -30],
  ['Code MARKETDAY', 10],
];

const cardEntries: Entry[] = [
  ['Kalahari Tours', -350],
  ['Water for meter 4021557', -210.5],
  ['Buy Querl$', -510],
  [
    'Shoes and socks from the children’s department of the store at the corner of Independence Avenue',
    -899.9,
  ],
  ['Satellite TV', -329],
  ['Bakery am Markt', -64],
];

const ROWS = 25;
const HOUR = 3_600_000;

/** Some months of coin and card payments. The coin amounts add up to the balance. */
export function seedTransactions(user_id: number, balance: number): Transaction[] {
  const entries = (method: Transaction['method'], some: Entry[]): Transaction[] =>
    Array.from({ length: ROWS }, (_, index) => {
      const [description, amount] = some[index % some.length] as Entry;
      // The newest row is 5 hours old, and each further one 101 hours older. The last of the 25 is
      // thus about 101 days old.
      const time = new Date(Date.now() - (5 + index * 101) * HOUR).toISOString();
      return { user_id, method, description, amount, time };
    });
  const coins = entries('coins', coinEntries);
  // The balance less the 24 newer rows. These add up to 442.54, so a balance of 1000 leaves 557.46
  // for the oldest row.
  const rest = sum([balance, ...coins.slice(0, -1).map(({ amount }) => -amount)]);
  const first = { ...(coins.at(-1) as Transaction), description: 'Buy Querl$', amount: rest };
  return [...coins.slice(0, -1), first, ...entries('card', cardEntries)];
}
