import { samplePurchase } from '../local-platform/features/checkout/samplePurchases';
import { type App, demoUsers, expect, test } from './journey';

const METHODS = '/api/wallet/payment/methods';
const { selma } = demoUsers;

const card = (app: App, digits: string) =>
  app.scene('main').getByRole('button', { name: `Card **** **** **** ${digits}` });

async function openWallet(app: App) {
  await app.startAs('selma');
  await app.tab('Wallet').click();
}

async function choose(app: App, action: string) {
  await app.button('Cards and coins').click();
  await app.button(action).click();
}

/** What checkout offers to pay with. */
async function cardsAtCheckout(app: App) {
  await app.open('checkout', samplePurchase(app.platform.state, selma, 'parking'));
  const checkout = app.scene('checkout');
  await checkout.getByRole('button', { name: /^NO CARD SELECTED/ }).click();
  const offered = checkout.getByRole('button', { name: /^Card / });
  await offered.first().waitFor();
  const names = await offered.evaluateAll(rows => rows.map(row => row.ariaLabel?.slice(-4)));
  await app.back();
  await app.back();
  await expect(checkout).toHaveCount(0);
  return names;
}

test('a card is added and removed, and checkout follows', async ({ app }) => {
  await openWallet(app);
  await expect(app.text('1234.50')).toBeVisible();
  await choose(app, 'ADD A CARD');
  await app.enterCard();
  await app.button('SAVE CARD').click();
  await app.button('DONE').click();
  await app.page.frameLocator('iframe').getByRole('button', { name: 'Succeed' }).click();
  await expect(app.scene('addCreditCard')).toHaveCount(0);
  expect(await card(app, '1717').textContent()).toContain('Selma N. Nangolo');
  expect(await cardsAtCheckout(app)).toEqual(['1234', '5678', '1717']);

  await card(app, '5678').click();
  await app.button('DELETE CARD').click();
  await app.button('Cancel').click();
  await card(app, '1234').click();
  await app.button('DELETE CARD').click();
  await app.button('Yes').click();
  await expect(card(app, '1234')).toHaveCount(0);
  await expect(app.button('DELETE CARD')).toHaveCount(0);
  await expect(card(app, '5678')).toBeVisible();
  expect(await cardsAtCheckout(app)).toEqual(['5678', '1717']);
});

test('cards that could not be had are asked for again, and one that could not be removed stays', async ({
  app,
}) => {
  app.fault({ path: METHODS, status: 500, times: 1 });
  await openWallet(app);
  await app.button('TRY AGAIN').click();
  app.fault({ path: '/api/wallet/card/remove/*', drop: true, times: 1 });
  await card(app, '1234').click();
  await app.button('DELETE CARD').click();
  await app.button('Yes').click();
  await expect(app.page.getByRole('alertdialog')).toContainText('Something went wrong');
  await app.button('OK').click();
  await expect(card(app, '1234')).toBeVisible();
});

test('what a redeemed code brought is in the balance when its success shows', async ({ app }) => {
  await openWallet(app);
  await choose(app, 'REDEEM');
  const code = app.field('Code');
  await code.fill('WELCOME');
  await app.button('CANCEL').click();
  await choose(app, 'REDEEM');
  await expect(code).toHaveValue('WELCOME');
  await app.button('REDEEM').click();
  await expect(app.text('25 Querl$ are yours!')).toBeVisible();
  expect(await app.scene('main').textContent()).toContain('1259.50');
  await app.button('DONE').click();
});

test('the wallet opens on the tab it is asked for', async ({ app }) => {
  await app.startAs('selma');
  await app.open('main', { walletPage: 3, showQuerlsTransaction: 4 });
  await expect(app.tab('History')).toHaveAttribute('aria-selected', 'true');
  await expect(app.tab('History')).toBeInViewport({ ratio: 1 });
});

test('Mauritius has neither cards nor coins in its wallet', async ({ app }) => {
  await app.startAs('anil');
  // There the coins are no part of the wallet: it starts with its first tab.
  await app.open('main', { walletPage: 3, showQuerlsTransaction: 3 });
  const tabs = app.scene('main').getByRole('tablist').first().getByRole('tab');
  await expect(tabs).toHaveText(['Vouchers', 'Loyalties']);
  await expect(tabs.first()).toHaveAttribute('aria-selected', 'true');

  const account = { balance: 2500.456, nad_value: 2500.456, CardType: 0 };
  const accounts = [
    { ...account, id: 1, name: 'QUERLS', nickname: 'My Querl$' },
    { ...account, id: 2, name: 'GIFTS', nickname: 'My gifts' },
  ];
  app.fault({ path: METHODS, body: { success: true, data: { accounts } } });
  await app.open('paymentMethods');
  await expect(app.scene('paymentMethods')).toContainText('My gifts2500.46');
  await expect(app.text('My Querl$')).toHaveCount(0);
});
