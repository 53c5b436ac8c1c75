import type { Route } from '@playwright/test';
import { demoUsers } from '../local-platform/demoUsers';
import { groups } from '../local-platform/features/home/homeContent';
import { type App, expect, test } from './journey';

/** Counts the requests to a part of the bills API. */
const countRequests = (app: App, part: string) =>
  app.platform.state.requests.filter(({ path }) => path.includes(`/vas/${part}`)).length;

const recentNumbers = async (app: App) => {
  await app.button('Recently used numbers').click();
  return app.dialog('Recently used numbers').getByRole('button', { name: /\d/ });
};

/** Holds a request back until the journey continues it. */
const holdBackRequest = (app: App, address: string) =>
  new Promise<Route>(resolve => app.page.route(address, resolve, { times: 1 }));

test('an airtime voucher is bought with coins, and its code can be copied', async ({ app }) => {
  await app.page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  const everything = groups.find(({ name }) => name === 'Everything');
  if (everything) app.platform.state.homeScreens.chosen.set(demoUsers.selma.id, everything);
  await app.startAs('selma');
  await app.button('Buy').click();

  const catalogue = holdBackRequest(app, '**/vas/vouchers');
  await app.button('Airtime & Data').click();
  await app.tab('MTC').click();
  await app.tab('PARATUS').click();
  await (await catalogue).continue();
  await app.button('Buy Airtime 20').dblclick();
  await expect(app.scene('checkout')).toContainText('PARATUS');
  expect(countRequests(app, 'voucher/')).toBe(1);

  await app.payWithCoins('COPY TOKEN');
  await expect(app.scene('main')).toContainText('1,214.50');
  expect(await app.page.evaluate(() => navigator.clipboard.readText())).toMatch(/^\d{16}$/);
});

test('a tap next to a button, on the same tile or row, presses the button too', async ({ app }) => {
  await app.startAs('selma');
  await app.open('buyMenu');
  await app.scene('buyMenu').getByText('Airtime &').click();
  await app.page.getByRole('listitem', { name: '100 MB today' }).click();
  const panel = app.text('How do you want to pay?').locator('..');
  await panel.click({ position: { x: 9, y: 9 } });
  await expect(app.dialog('Your Payment Methods')).toBeVisible();
});

test('a phone number is listed as recently used only after its top-up is paid', async ({ app }) => {
  await app.startAs('selma');
  await app.button('Airtime & Data').click();
  await app.tab('DIRECT').click();
  await app.field('Enter a phone number').fill('+264 81 123 4567');
  await app.field('Enter an amount').fill('10');
  await app.button('BUY').click();
  await expect(app.page.getByRole('alertdialog', { name: 'Error' })).toContainText('Invalid phone number');
  await app.button('OK').click();
  expect(countRequests(app, 'airtime')).toBe(0);

  const topUp = async (number: string) => {
    await app.field('Enter a phone number').fill(number);
    await app.field('Enter an amount').fill('10');
    await expect(app.field('Total (with 15% VAT)')).toHaveValue('11.50');
    await app.button('BUY').click();
    await expect(app.scene('checkout')).toContainText('N$ 11.50');
  };
  await topUp('0819999999');
  await app.back();
  await app.field('Enter an amount').fill('20');
  await app.tab('DIRECT').click();
  await expect(app.field('Enter an amount')).toHaveValue('20');
  await topUp('0817777777');
  await app.payWithCoins();
  await expect(app.scene('main')).toContainText('1,223.00');

  await app.button('Airtime & Data').click();
  await app.tab('DIRECT').click();
  const numbers = await recentNumbers(app);
  await expect(numbers).toHaveText(['0817777777', '0812345678', '0811234567', '0853334444']);
  await numbers.last().click();
  await expect(app.field('Enter a phone number')).toHaveValue('0853334444');
});

test('a water meter is found and paid, gets a token, and is then also listed for electricity', async ({
  app,
}) => {
  await app.startAs('selma');
  await app.button('Water').click();
  const lookUp = async (number: string) => {
    await app.field('Enter your meter number').fill(number);
    await app.button('SUBMIT').click();
  };
  await lookUp('4711');
  await expect(app.text('No account info available. Please try again!')).toBeVisible();
  await expect(app.button('SUBMIT')).toBeDisabled();
  await lookUp('20330022');
  await expect(app.text('Frieda van der Merwe')).toBeVisible();

  const pay = async (amount: string) => {
    await app.field('Enter a custom total').fill(amount);
    await app.button('BUY').click();
  };
  await pay('6000');
  await expect(app.text('You can pay up to 5,000 at a time.')).toBeVisible();
  app.fault({ path: '/api/wallet/vas/elec/cart/*', status: 500, times: 1 });
  await pay('50');
  await expect(app.text('Something went wrong')).toBeVisible();
  await app.button('BUY').click();
  await expect(app.scene('checkout')).toContainText('Water for 20330022');
  await app.back();
  await expect(app.text('Frieda van der Merwe')).toBeVisible();
  // Some phone keypads have a comma but no point.
  await pay('75,50');
  await app.payWithCoins();
  await expect(app.scene('main')).toContainText('1,159.00');
  expect(app.platform.state.outbox[0]?.text).toMatch(/^Water token for 20330022: (\d{4} ?){5}$/);

  await app.button('Electricity').click();
  await expect((await recentNumbers(app)).first()).toHaveText('20330022');
});

test("checkout doesn't open if the user goes back before the price arrives", async ({ app }) => {
  await app.startAs('selma');
  await app.button('Electricity').click();
  await (await recentNumbers(app)).first().click();
  await app.button('SUBMIT').click();
  await app.field('Enter a custom total').fill('50');
  const price = holdBackRequest(app, '**/elec/cart/**');
  await app.button('BUY').click();
  const route = await price;
  await app.back();
  await expect(app.scene('electricity')).toHaveCount(0);
  const response = app.page.waitForResponse('**/elec/cart/**');
  await route.continue();
  await (await response).finished();
  await app.button('DStv').click();
  await expect(app.scene('checkout')).toHaveCount(0);
});

test('a TV package is paid, and looking up another customer clears the chosen package', async ({ app }) => {
  await app.startAs('selma');
  await app.button('DStv').click();
  const lookUp = async (number: string) => {
    await app.field('Enter Smartcard/Account number').fill(number);
    await app.button('SUBMIT').click();
  };
  await lookUp('4021557');
  await app.page.getByRole('radio', { name: /Compact/ }).click();
  await app.button('CONTINUE TO CHECKOUT').click();
  await expect(app.button('CONFIRM')).toBeDisabled();
  await app.button('CANCEL').click();
  await app.button('CHANGE').click();
  await expect(app.field('Enter Smartcard/Account number')).toHaveValue('4021557');

  await lookUp('70223344778');
  await expect(app.button('CONTINUE TO CHECKOUT')).toBeDisabled();
  await app.page.getByRole('radio', { name: /Family/ }).click();
  await app.button('CONTINUE TO CHECKOUT').click();
  await app.field('Enter a top-up amount').fill('299');
  await app.field('Enter a top-up amount').press('Enter');
  await expect(app.scene('checkout')).toContainText('Frieda van der Merwe');
  await app.payWithCoins();
  await expect(app.scene('main')).toContainText('935.50');
});
