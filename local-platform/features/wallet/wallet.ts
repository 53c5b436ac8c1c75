/*
 * Keeps the users' coins, PINs, redeem codes and the history of their coin and card transactions.
 * The routes read balances and histories from the platform state, and redeeming a code adds coins.
 * Balance and history are stored separately, so coins should change through `addCoins`, which
 * updates both. `record` alone is for entries that don't touch the balance, such as card payments.
 */
import { sum } from '#/core/formats/money';
import { demoPin, demoUsers } from '../../demoUsers';
import { type Hash, hashSecret } from '../../passwords';
import type { Feature, PlatformState } from '../../platform';
import { paginate, refuse } from '../../responses';
import { wallClock } from '../../wallClock';
import { seedTransactions } from './transactions';

/** One line of a user's history. */
export interface Transaction {
  /**
   * The transactions of all users are in one list, so each reader has to filter by this id.
   */
  user_id: number;
  method: 'coins' | 'card';
  description: string;
  /** Negative for payments. */
  amount: number;
  time: string;
}

declare module '../../platform' {
  interface PlatformState {
    /** Balances by user id. */
    coins: Map<number, number>;
    /** Newest first. */
    transactions: Transaction[];
    /** The PIN that payments ask for, by user id. */
    securityPins: Map<number, Promise<Hash>>;
    /** The value of each code in coins. A redeemed code is removed. */
    redeemCodes: Map<string, number>;
  }
}

const { selma, anil, johannes, frieda } = demoUsers;
/**
 * Computed once when the module loads. The seeded users share this promise, also after a reset,
 * and a reader has to await it.
 */
const demoPinHash = hashSecret(demoPin);

export const wallet: Feature = platform => {
  platform.seed(
    'coins',
    () =>
      new Map([
        [selma.id, 1234.5],
        [johannes.id, 86.2],
        [frieda.id, 15],
      ]),
  );
  // Needs the seeded coins, because the history has to add up to the balance.
  platform.seed('transactions', ({ coins }) => seedTransactions(selma.id, coins.get(selma.id) ?? 0));
  // The other demo users have no entry and so no PIN.
  platform.seed('securityPins', () => new Map([selma, anil].map(({ id }) => [id, demoPinHash])));
  // Codes must be in capitals here, because the redeem route converts its input to capitals before
  // the lookup.
  platform.seed(
    'redeemCodes',
    () =>
      new Map([
        ['WELCOME', 25],
        ['MARKETDAY', 10],
        ['BRAAI', 5],
      ]),
  );

  platform.get('/api/wallet/querls/balance', request => ({
    data: { balance: platform.state.coins.get(request.user.id) ?? 0 },
  }));

  const historyOf = (userId: number, method: Transaction['method']) =>
    platform.state.transactions.filter(row => row.user_id === userId && row.method === method);

  platform.get('/api/wallet/querls/transactionhistory/:limit', request => {
    // The sign becomes the type: -30 is sent as a WITHDRAWAL of 30.
    const rows = historyOf(request.user.id, 'coins').map(({ description, amount, time }) => ({
      type: amount > 0 ? 'DEPOSIT' : 'WITHDRAWAL',
      description,
      created_at: wallClock(new Date(time)),
      amount: Math.abs(amount),
    }));
    return { data: paginate(rows, request, request.number('limit')) };
  });

  platform.get('/api/wallet/card/transactionhistory/:size', request => {
    // Card amounts are sent as text with two decimals and without a sign: -102 becomes "102.00".
    const rows = historyOf(request.user.id, 'card').map(({ description, amount, time }) => ({
      description,
      date: wallClock(new Date(time)),
      amount: Math.abs(amount).toFixed(2),
    }));
    return { data: paginate(rows, request, request.number('size')) };
  });

  platform.post('/api/user/code/redeem', request => {
    const { redeemCodes } = platform.state;
    // " braai " finds BRAAI, which is worth 5 coins.
    const code = request.text('code').trim().toUpperCase();
    const worth = redeemCodes.get(code);
    if (!worth) throw refuse(422, 'This code is wrong or was used before.');
    // Nothing is awaited between the lookup and this removal, so two requests at the same time
    // can't both redeem the code.
    redeemCodes.delete(code);
    addCoins(platform.state, request.user.id, worth, `Code ${code}`);
    return { message: `${worth} Querl$ are yours!` };
  });
};

/** Changes the balance and records the transaction. A negative amount takes coins away. */
export function addCoins(state: PlatformState, userId: number, amount: number, description: string) {
  state.coins.set(userId, sum([state.coins.get(userId), amount]));
  record(state, { user_id: userId, method: 'coins', description, amount });
}

/**
 * Adds to the front of the list in place, which keeps the newest first. The time is set here and
 * can't be passed in.
 */
export function record({ transactions }: PlatformState, transaction: Omit<Transaction, 'time'>) {
  transactions.unshift({ ...transaction, time: new Date().toISOString() });
}
