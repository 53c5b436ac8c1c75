import type { Locator } from '@playwright/test';
import { samplePurchase } from '../local-platform/features/checkout/samplePurchases';
import { groups } from '../local-platform/features/home/homeContent';
import { formatCoins } from '../src/core/formats/money';
import { cameraShowing } from './fakeCamera';
import { type App, demoUsers, expect, newCard, test } from './journey';

test.use(cameraShowing('Books & maps 12'));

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

/** The last digits of the cards that checkout offers. */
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

test('cards that are added or removed in the wallet also change in checkout', async ({ app }) => {
  await openWallet(app);
  await expect(app.text('1234.50')).toBeVisible();
  await choose(app, 'ADD A CARD');
  await app.enterCard();
  await app.button('SAVE CARD').click();
  await app.button('DONE').click();
  await app.pressInPage('Succeed');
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

test("a new card shows after closing the bank's page even if its confirmation was missed", async ({
  app,
}) => {
  await openWallet(app);
  await choose(app, 'ADD A CARD');
  await app.enterCard();
  await app.button('SAVE CARD').click();
  await app.button('DONE').click();
  const { cards } = app.platform.state;
  const [held] = cards.get(selma.id) ?? [];
  if (!held) throw new Error('Selma has no card');
  const saved = { GlobalIdentifier: 'new', CardNumber: '**** **** **** 1717', ExpireMonth: '9' };
  cards.set(selma.id, [{ ...held, ...saved, ExpireYear: newCard['EXPIRY YEAR'] }]);
  await app.button('Close').click();
  await app.button('Yes').click();
  await expect(app.scene('addCreditCard')).toHaveCount(0);
  await expect(card(app, '1717')).toBeVisible();
});

test("after closing the bank's page a new card can be confirmed at the second try, even with the same request", async ({
  app,
}) => {
  let first: string | undefined;
  await app.page.route('**/api/wallet/card/3ds/add', async route => {
    const response = await route.fetch();
    first ??= await response.text();
    await route.fulfill({ response, body: first });
  });
  await openWallet(app);
  await choose(app, 'ADD A CARD');
  await app.enterCard();
  await app.button('SAVE CARD').click();
  await app.button('DONE').click();
  await app.button('Close').click();
  await app.button('Yes').click();
  await expect(app.text('Your new card has not been saved yet.')).toBeVisible();
  await app.button('SAVE CARD').click();
  await app.button('DONE').click();
  await app.pressInPage('Succeed');
  await expect(card(app, '1717')).toBeVisible();
});

test("cards that failed to load can be loaded again, and a card that couldn't be removed stays", async ({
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

test('the coins of a redeemed code are in the balance before the success message shows', async ({ app }) => {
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

test('the wallet opens on the requested tab', async ({ app }) => {
  await app.startAs('selma');
  await app.open('main', { walletPage: 3, showQuerlsTransaction: 4 });
  await expect(app.tab('History')).toHaveAttribute('aria-selected', 'true');
  await expect(app.tab('History')).toBeInViewport({ ratio: 1 });
});

test("a tab whose code couldn't be loaded opens by itself once there is a connection", async ({
  app,
  page,
}) => {
  await openWallet(app);
  await app.text('1234.50').waitFor();
  await page.context().setOffline(true);
  await app.tab('Loyalties').click();
  await app.button('TRY AGAIN').waitFor();
  await page.context().setOffline(false);
  await expect(app.button('Collect baskets')).toBeVisible();
});

test('in Mauritius the wallet has neither cards nor coins', async ({ app }) => {
  await app.startAs('anil');
  // In Mauritius the wallet has no tab for coins, so it opens at its first tab.
  await app.open('main', { walletPage: 3, showQuerlsTransaction: 3 });
  const tabs = app.scene('main').getByRole('tablist').nth(1).getByRole('tab');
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

const web = (app: App) => app.page.frameLocator('iframe');

/** Leaves a web page with "back". While the frame has the focus, it receives the keys itself. */
async function leavePage(app: App) {
  await app.page.locator('iframe').evaluate(frame => frame.blur());
  await app.back();
  await expect(app.scene('web')).toHaveCount(0);
}

test('bought coins are added once, and show in the wallet, on the home screen and in both histories', async ({
  app,
  page,
}) => {
  await openWallet(app);
  await choose(app, 'BUY QUERLS');
  await app.button('BUY NOW').click();
  const pay = app.button(/^PAY/);
  await expect(pay).toBeDisabled();
  await page.getByRole('radio', { name: 'N$ 100' }).click();

  app.fault({ path: '/api/wallet/querls/buy', drop: true, times: 1 });
  await pay.click();
  await expect(app.text('Something went wrong')).toBeVisible();
  await app.button('PAY N$ 102.00').dblclick();
  await app.pressInPage('Yes');
  await expect(web(app).getByText('Thank you!')).toBeVisible();
  // This button reloads the page.
  await app.scene('web').getByRole('button').first().click();
  await expect(web(app).getByText('Thank you!')).toBeVisible();
  expect(app.platform.state.coinPurchases.size).toBe(1);
  await app.button('Close').click();
  await expect(app.text('Your new Querl$ have arrived.')).toBeVisible();

  await expect(page.getByRole('radio', { name: 'N$ 100' })).toBeChecked();
  await pay.click();
  await app.pressInPage('No');
  await expect(web(app).getByText('nothing was paid')).toBeVisible();
  await leavePage(app);
  await expect(app.text(/^If you have paid, .*check "Querl\$" in your wallet/)).toBeVisible();
  await app.button('OK').click();
  for (const scene of ['BuyQuerlWithCards', 'BuyQuerl']) {
    await app.back();
    await expect(app.scene(scene)).toHaveCount(0);
  }
  await expect(app.text('1334.50')).toBeVisible();

  const newest = app.scene('main').getByRole('listitem').first();
  await app.tab('Querl$').click();
  await expect(app.text('My Querl$: 1,334.50')).toBeVisible();
  await expect(newest).toContainText('100.00 Querls$');
  await app.tab('History').click();
  await expect(newest).toContainText('-N$ 102.00');
  await app.tab('Home').click();
  await expect(app.text('1,334.50')).toBeVisible();
});

test('a history loads to its end, even if one of its pages fails at first', async ({ app }) => {
  app.fault({ path: '/api/wallet/querls/balance', status: 500 });
  await app.startAs('selma');
  app.fault({ path: '/api/wallet/querls/transactionhistory/10', status: 500, times: 1 });
  await app.open('main', { walletPage: 3, showQuerlsTransaction: 3 }, 'reset');
  await expect(app.text('My Querl$: –')).toBeVisible();
  const rows = app.scene('main').getByRole('listitem');
  // The balance has its own button to try again, which may appear first.
  await expect(app.button('TRY AGAIN')).toHaveCount(2);
  await app.button('TRY AGAIN').last().click();
  await rows.first().waitFor();

  await app.page.route('**/card/transactionhistory/10?page=2', page => page.abort(), { times: 1 });
  await app.tab('History').click();
  await expect(rows.first()).toContainText('-N$');
  await rows.last().scrollIntoViewIfNeeded();
  await app.button('TRY AGAIN').click();
  await expect(async () => {
    await rows.last().scrollIntoViewIfNeeded();
    await expect(rows).toHaveCount(25, { timeout: 100 });
  }).toPass();
});

test('a game can be played once, and its prize shows on the home screen', async ({ app }) => {
  await app.startAs('selma');
  await app.open('winMenu');
  const play = async (name: string) => {
    await app.button(/^Spin/).click();
    await app.button(name).click();
    await app.pressInPage('Spin');
    await web(app).getByText('You have won').waitFor();
  };
  await play('Wheel of Windhoek');
  await leavePage(app);
  await app.button('Spin Querl$, 1').waitFor();
  await play('Wheel of the coast');
  await app.button('Close').click();
  await expect(app.button(/^Spin/)).toHaveCount(0);
  // A tap on the name works too.
  await app.text('Lucktide').click();
  await app.pressInPage('Try my luck');
  await web(app).getByText('You have won').waitFor();
  await app.button('Close').click();
  await expect(app.button('Lucktide')).toHaveCount(0);
  await expect(app.text('Lucktide')).toBeVisible();
  await app.button('Close').click();
  const won = app.platform.state.coins.get(selma.id) ?? 0;
  expect(won).toBeGreaterThan(1234.5);
  await expect(app.scene('main')).toContainText(formatCoins(won));
});

test('the button that closes a page covers neither its last link nor a web page', async ({ app, page }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await app.startAs('selma');
  await app.open('winMenu');
  const terms = app.button('TERMS AND CONDITIONS');
  await terms.scrollIntoViewIfNeeded();
  const expectAboveClose = async (content: Locator) => {
    const [end, close] = [await content.boundingBox(), await app.button('Close').boundingBox()];
    expect((end?.y ?? 0) + (end?.height ?? 0)).toBeLessThanOrEqual(close?.y ?? 0);
  };
  await expectAboveClose(terms);
  await terms.click();
  await expectAboveClose(page.locator('iframe'));
});

test('an ID card can be linked by camera or by typing its code, and removed', async ({ app, page }) => {
  await app.startAs('selma');
  await app.open('myidcards');
  const read = async (message: string, isCovered = false) => {
    await expect(app.text(message)).toBeVisible();
    if (isCovered) await app.open('vouchers');
    await page.clock.fastForward(2000);
    if (isCovered) await app.back();
    await expect(app.scene('addnewcards')).toHaveCount(0);
  };
  await app.button('ADD NEW CARD').click();
  await read('Reading room is linked.');
  await page.evaluate(() => {
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new Error('No camera'));
  });
  await app.button('ADD NEW CARD').click();
  await app.field('Code').fill('CHESS-64');
  await app.field('Code').press('Enter');
  await read('Somebody else has linked this card.', true);

  const remove = app.button('Remove Reading room');
  await expect(async () => {
    await app.scene('myidcards').getByRole('listitem').last().scrollIntoViewIfNeeded();
    await expect(remove).toBeVisible({ timeout: 100 });
  }).toPass();
  await remove.click();
  await expect(app.text('Reading room is removed.')).toBeVisible();
  await expect(remove).toHaveCount(0);
});

test('"My vouchers" opens the vouchers in both markets', async ({ app }) => {
  const everything = groups.find(({ name }) => name === 'Everything');
  if (everything) app.platform.state.homeScreens.chosen.set(demoUsers.anil.id, everything);
  await app.startAs('anil');
  await app.button('My vouchers').click();
  await expect(app.tab('Vouchers')).toHaveAttribute('aria-selected', 'true');
});
