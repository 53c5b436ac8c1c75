import { randomBytes } from 'node:crypto';
import { html } from 'hono/html';
import { price, sum } from '#/core/formats/money';
import type { Account } from '#/core/platform/records';
import { page } from '../../pages';
import type { Feature, PlatformState } from '../../platform';
import { address, refuse } from '../../responses';
import { addCoins, record } from '../wallet/wallet';

interface CoinPurchase {
  user: Account;
  /** Price of the coins without the fee. */
  amount: number;
  total: number;
  status: 'open' | 'paid' | 'refused';
}

declare module '../../platform' {
  interface PlatformState {
    /** By the key in the address of the payment page. */
    coinPurchases: Map<string, CoinPurchase>;
  }
}

const amounts = [100, 200, 500, 1000, 2000, 5000, 10_000];
const withFee = (amount: number) => sum([amount, amount * 0.02]);

const buyMethods = {
  card: { cost: '2% of the amount', processing_time: 'Immediate' },
  other: [
    {
      name: 'EFT from your bank',
      cost: 'Free',
      processing_time: '1 to 2 working days',
      message: 'Use the number below your badge as the reference.',
    },
    {
      name: 'Cash at a merchant',
      cost: 'N$ 5.00',
      processing_time: '10 minutes',
      message: 'Show your badge at the counter of any merchant that hands out cash.',
    },
  ],
};

const outcomes = {
  paid: html`<p>Thank you! Your Querl$ are in your wallet. You can close this page.</p>`,
  refused: html`<p>Your bank has said no, and nothing was paid. You can close this page.</p>`,
};

/** Coins are paid for on a web page without cookies or token: the key in its address names the buyer. */
export const coins: Feature = platform => {
  platform.seed('coinPurchases', () => new Map());

  platform.get('/api/wallet/querls/buy-methods', () => ({ data: buyMethods }));

  platform.post('/api/wallet/querls/buy', request => {
    for (const field of ['app_id', 'app_name', 'app_version', 'device_name', 'location']) request.text(field);
    const total = request.number('amount');
    const amount = amounts.find(offered => withFee(offered) === total);
    if (!amount) throw refuse(422, 'This amount is not offered.');
    const key = randomBytes(32).toString('base64url');
    platform.state.coinPurchases.set(key, { user: request.user, amount, total, status: 'open' });
    return { data: { url: address(`/pay/querls/${key}`) } };
  });

  platform.get('/pay/querls/:key', { auth: false }, ({ params }) =>
    show(purchaseOf(platform.state, params.key)),
  );

  platform.post('/pay/querls/:key', { auth: false }, request => {
    const purchase = purchaseOf(platform.state, request.params.key);
    if (purchase.status === 'open') {
      purchase.status = request.text('answer') === 'yes' ? 'paid' : 'refused';
      if (purchase.status === 'paid') settle(platform.state, purchase);
    }
    return show(purchase);
  });
};

function settle(state: PlatformState, { user, amount, total }: CoinPurchase) {
  const description = 'Buy Querl$';
  record(state, { user_id: user.id, method: 'card', description, amount: -total });
  addCoins(state, user.id, amount, description);
}

function purchaseOf({ coinPurchases }: PlatformState, key: string): CoinPurchase {
  const purchase = coinPurchases.get(key);
  if (!purchase) throw refuse(410, 'This page is no longer valid.');
  return purchase;
}

function show({ user, amount, total, status }: CoinPurchase) {
  if (status !== 'open') return page('Buy Querl$', outcomes[status]);
  return page(
    'Buy Querl$',
    html`
      <p>${amount} Querl$ cost ${price(user.app_country?.currency_symbol, total)}.</p>
      <form method="post">
        <p><label>Card number <input name="card" inputmode="numeric" placeholder="Any will do"></label></p>
        <p>Does your bank agree?</p>
        <p>
          <button name="answer" value="yes">Yes</button>
          <button name="answer" value="no">No</button>
        </p>
      </form>`,
  );
}
