import { price, sum } from '#/core/formats/money';
import type { Account } from '#/core/platform/records';
import type { CheckoutProductType } from '#/features/checkout';
import type {
  CheckoutCartRow,
  PaymentSelection,
  PayRequest,
  PurchaseToken,
  Receipt,
} from '#/features/checkout/records';
import type { Feature, Platform, PlatformState } from '../../platform';
import type { Fields } from '../../request';
import { refuse } from '../../responses';
import { countSpending } from '../wallet/campaigns';
import { addScratchGame } from '../wallet/games';
import { addCoins, record } from '../wallet/wallet';
import { accountsOf, cardOf } from './cards';
import { checkPin, phoneOf } from './securityPin';
import { askIssuer } from './threeDs';

interface Purchase {
  /** A pay request belongs to this purchase if its product has the same values in these fields. */
  product: { type: CheckoutProductType; [field: string]: unknown };
  /** Items, fees and rewards. The total is the sum of the items and fees. */
  rows: CheckoutCartRow[];
  /** Delivers the purchase. `product` comes from the pay request and may have further fields. */
  // biome-ignore lint/suspicious/noConfusingVoidType: most purchases return nothing
  onPaid?: (product: Fields) => Receipt | void;
}

interface Quote extends Purchase {
  user_id: number;
  total: number;
  /** The product of the pay request. */
  paid?: Fields;
  /** Set after the payment. Paying the same purchase again repeats this response and charges nothing. */
  response?: { message: string; data: PurchaseToken | null };
}

declare module '../../platform' {
  interface PlatformState {
    /** Prices that users were given, newest first. */
    quotes: Quote[];
  }
}

export const checkout: Feature = platform => {
  platform.seed('quotes', () => []);

  platform.post('/api/wallet/3ds/pay', async request => {
    const { state } = platform;
    const { user } = request;
    const { payment, products, amount } = request.body as Partial<PayRequest>;
    if (!payment) throw refuse(422, 'The payment field is required.');
    await checkPin(state, user, payment.pin);
    // No `await` from here on, so that only the first of several simultaneous requests is charged.
    const quote = quoteFor(state, user, products?.[0]);
    if (!quote) throw refuse(422, 'This purchase is no longer valid. Please start it again.');
    if (quote.response) return quote.response;
    // `amount` is the sum of the items that the buyer has seen. Another device may have priced them again.
    if (amount !== sumOfItems(quote)) throw refuse(409, 'The price has changed. Please start again.');
    quote.paid = { ...products?.[0] };
    if (payment.method === 'card') return { data: askBank(platform, user, quote, payment) };
    payWithCoins(state, user, quote, payment.account_id);
    return settle(state, quote);
  });
};

/**
 * Fixes the price of a purchase and returns the cart for the response. Checkout charges this price, whatever
 * the application sends. Pricing the same purchase again replaces the earlier quote.
 */
export function saveQuote(state: PlatformState, user: Account, purchase: Purchase): CheckoutCartRow[] {
  const earlier = quoteFor(state, user, purchase.product);
  const charged = purchase.rows.filter(({ type }) => type !== 'REWARD');
  const total = sum(charged.map(({ amount }) => amount));
  state.quotes = [
    { ...purchase, user_id: user.id, total },
    ...state.quotes.filter(quote => quote !== earlier),
  ];
  return [...purchase.rows, { type: 'TOTAL', amount: total, currency: user.app_country?.currency_symbol }];
}

/** Makes values comparable: the application sends some numbers as texts and leaves out empty fields. */
const plain = (value: unknown) =>
  typeof value === 'object' && value ? JSON.stringify(value) : String(value ?? '');

function quoteFor({ quotes }: PlatformState, user: Account, product: object | null = {}): Quote | undefined {
  const sent = { ...product } as Record<string, unknown>;
  return quotes.find(
    quote =>
      quote.user_id === user.id &&
      Object.entries(quote.product).every(([field, value]) => plain(value) === plain(sent[field])),
  );
}

const sumOfItems = ({ rows }: Quote) =>
  sum(rows.filter(({ type }) => type === 'ITEM').map(({ amount }) => amount));

const titleOf = ({ rows }: Quote) => rows[0]?.name ?? 'Purchase';

function payWithCoins(state: PlatformState, user: Account, quote: Quote, accountId: number | null) {
  const account = accountsOf(state, user).find(({ id }) => id === accountId);
  if (!account) throw refuse(404, 'There is no such account.');
  if (account.nad_value < quote.total) throw refuse(422, "You don't have enough Querl$.");
  addCoins(state, user.id, -quote.total, titleOf(quote));
}

function askBank(platform: Platform, user: Account, quote: Quote, payment: PaymentSelection) {
  const { state } = platform;
  const card = cardOf(state, user, payment.card_id);
  if (payment.token !== card.CardToken) throw refuse(422, "This card can't be used.");
  return askIssuer(platform, 'card-payment-channel', {
    subject: `Pay ${price(user.app_country?.currency_symbol, quote.total)} with ${card.CardNumber}`,
    onSuccess() {
      if (quote.response) return true;
      // The purchase was priced again in the meantime, and the new quote may be paid already.
      if (!state.quotes.includes(quote)) return false;
      record(state, { user_id: user.id, method: 'card', description: titleOf(quote), amount: -quote.total });
      const { message, data } = settle(state, quote);
      if (data?.copy) platform.sendMessage(phoneOf(user), `${message} ${data.copy}`);
      return true;
    },
  });
}

function settle(state: PlatformState, quote: Quote) {
  countSpending(state, quote.user_id, {
    amount: quote.total,
    business: titleOf(quote),
    description: quote.rows[0]?.desc || 'Payment',
  });
  const buyer = state.accounts.users.find(({ id }) => id === quote.user_id);
  if (buyer?.premium_member) addScratchGame(state, buyer.id);
  const { message = 'Thank you for your purchase.', ...token } = quote.onPaid?.(quote.paid ?? {}) ?? {};
  quote.response = { message, data: Object.keys(token).length ? token : null };
  return quote.response;
}
