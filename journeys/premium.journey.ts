import type { Route } from '@playwright/test';
import { groups } from '../local-platform/features/home/homeContent';
import { type App, demoUsers, expect, test } from './journey';

const { selma, johannes } = demoUsers;

const info = (app: App) => app.dialog('Subscription');
const heldBy = (app: App, { id }: typeof selma) =>
  app.platform.state.subscriptions.filter(({ user_id }) => user_id === id);

async function scrollTo(app: App, name: string) {
  await expect(async () => {
    await app.scene('subscriptions').getByRole('button', { name: /from/ }).last().scrollIntoViewIfNeeded();
    await expect(app.button(name)).toBeVisible({ timeout: 100 });
  }).toPass();
}

test('a subscription can be found, and is paid after accepting its terms and choosing a debit day', async ({
  app,
}) => {
  await app.startAs('selma');
  await app.open('subscriptions');
  await app.button('Search').click();
  await app.page.getByPlaceholder('Search...').fill('car wash');
  await app.button('A clean car').click();
  const join = app.button('JOIN');
  const chooseLastDay = async () => {
    await app.button('Preferred debit day: The 1st').click();
    await app.page.getByRole('radio', { name: 'The 25th' }).click();
    await expect(join).toBeDisabled();
    await info(app).getByRole('checkbox').click();
    await join.click();
  };
  await chooseLastDay();
  await expect(app.scene('checkout')).toContainText('A clean car');
  await app.back();
  expect(heldBy(app, selma)).toHaveLength(4);

  // The next time the form starts empty.
  await app.button('A clean car').click();
  await chooseLastDay();
  await app.payWithCoins();
  await app.open('subscriptions');
  await app.button('A clean car').click();
  await expect(info(app)).toContainText('Recurring');
  // The debit day is already chosen and can't be changed here.
  await expect(app.button(/^Preferred debit day/)).toHaveCount(0);
  await app.back();
  await app.tab('My Subscriptions').click();
  await expect(app.button('A clean car')).toContainText('Paid on: The 25th');
});

test("more subscriptions load on scrolling, and reading the terms doesn't accept them", async ({ app }) => {
  await app.startAs('johannes');
  await app.open('subscriptions');
  await scrollTo(app, 'Gold club');
  await app.page.getByRole('button', { name: 'Premium Membership', exact: true }).scrollIntoViewIfNeeded();
  await app.button('Premium Membership').click();
  await info(app).getByRole('link').click();
  await expect(app.page.frameLocator('iframe').getByText('Your account')).toBeVisible();
  await app.button('Close').click();
  await app.button('Premium Membership').click();
  await expect(app.button('JOIN')).toBeDisabled();
  // A tap on the text next to the checkbox ticks it too.
  const row = info(app).getByText('I accept the').locator('..');
  await row.click({ position: { x: 30, y: 20 } });
  await expect(app.button('JOIN')).toBeEnabled();
});

test('cancelling a subscription asks first, and its success shows even if the response is lost', async ({
  app,
  page,
}) => {
  await app.startAs('selma');
  await app.open('subscriptions');
  await app.tab('My Subscriptions').click();
  const row = app.button('Bread on Saturdays');
  await row.click();
  await app.button('CANCEL SUBSCRIPTION').click();
  await app.button('BACK').click();
  expect(heldBy(app, selma)).toHaveLength(4);
  await page.route('**/subscriptions/1/cancel?*', async (route: Route) => {
    await route.fetch();
    await route.abort();
  });
  await app.button('CANCEL SUBSCRIPTION').click();
  await app.button('CONTINUE').click();
  await expect(app.text('Cancel Subscription Success')).toBeVisible();
  await app.button('OK').click();
  await expect(row).toHaveCount(0);
  await expect(app.button('Gym at any hour')).toBeVisible();
});

test('a failed debit can be paid later, and the debit day stays the same', async ({ app }) => {
  await app.startAs('selma');
  await app.open('subscriptions');
  await app.tab('My Subscriptions').click();
  await app.button('Gym at any hour').click();
  await app.button('CLICK TO PAY NOW').click();
  await app.payWithCoins();
  expect(heldBy(app, selma).find(({ subscription_id }) => subscription_id === 2)).toMatchObject({
    isOverdue: false,
    day_id: 1,
  });
});

test("after a payment without a response the user is warned, or told that it worked if that's certain", async ({
  app,
}) => {
  await app.startAs('selma');
  await app.open('SubscriptionDetails', { data: { id: 1 } });
  await app.text(/^Next billing date/).waitFor();
  app.fault({ path: '/api/subscription/v2/pay/*', status: 500, times: 1 });
  await app.button(/Per Month$/).click();
  const warning = app.text(/payment may have gone through/);
  await warning.waitFor();
  // A toast would be gone by now.
  await app.page.clock.fastForward(10_000);
  await expect(warning).toBeVisible();
  await app.button('OK').click();
  app.fault({ path: '/api/subscription/v2/pay/*', after: true, body: '', times: 1 });
  await app.button(/Per Month$/).click();
  await expect(app.text(/it has worked/)).toBeVisible();
});

test('a code adds its subscription at once, and only once', async ({ app }) => {
  await app.startAs('johannes');
  await app.open('subscriptions');
  await app.tab('My Subscriptions').click();
  await expect(app.text('No subscription found')).toBeVisible();
  const redeem = async () => {
    await app.button('Redeem a code').click();
    await app.field('Code').fill('COFFEE6');
    await app.button('REDEEM').click();
  };
  await redeem();
  await expect(app.page.getByRole('alertdialog')).toContainText('is yours');
  await expect(app.text('OTHER')).toBeVisible();
  await app.button('OK').click();
  await redeem();
  await expect(app.text('This code is wrong or was used before.')).toBeVisible();
  await expect(app.field('Code')).toHaveValue('COFFEE6');
});

test('buying a premium package updates the account, even without a realtime connection', async ({ app }) => {
  const { securityPins } = app.platform.state;
  const pin = securityPins.get(selma.id);
  if (pin) securityPins.set(johannes.id, pin);
  await app.page.routeWebSocket(/.*/, socket => socket.close());
  // Some platforms return fewer fields of the account here than at the sign-in.
  app.fault({ path: '/api/user', body: { id: johannes.id, name: johannes.name } });
  await app.startAs('johannes');
  await app.open('comparePremium');
  await app.button('UPGRADE TO PREMIUM').click();
  const choose = app.scene('premiumSubscription');
  await expect(choose.getByRole('button', { name: 'NEXT' })).toBeDisabled();
  await choose.getByRole('radio', { name: 'One month' }).click();
  await choose.getByRole('button', { name: 'NEXT' }).click();
  await app.payWithCoins();
  await expect
    .poll(() => app.page.evaluate(() => localStorage.getItem('account')))
    .toContain('"premium_member":1');
  await app.open('subscriptions');
  await expect(app.text('PREMIUM MEMBER')).toBeVisible();
  await expect(app.button('WHAT PREMIUM GETS YOU')).toHaveCount(0);
});

test('a tile opens one subscription, and closing it returns to the tile', async ({ app }) => {
  const everything = groups.find(({ name }) => name === 'Everything');
  if (everything) app.platform.state.homeScreens.chosen.set(selma.id, everything);
  await app.startAs('selma');
  await app.button('Gold club').click();
  await expect(app.scene('subscriptions')).toContainText('PREFERRED DEBIT DAY');
  await app.button('Back').click();
  await expect(app.scene('subscriptions')).toHaveCount(0);
  await expect(app.button('Gold club')).toBeVisible();
});
