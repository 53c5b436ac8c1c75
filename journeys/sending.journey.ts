import { demoPin } from '../local-platform/demoUsers';
import { samplePurchase } from '../local-platform/features/checkout/samplePurchases';
import { type App, demoUsers, expect, test } from './journey';

// Browsers silently repeat requests that got no response. The application can only prevent it with HTTP/2.
test.use({ speaksHttp2: true });

/** The application sends a POST request to this address to test whether the host accepts streamed requests. */
const TEST_ADDRESS = '/api/wallet/payment/methods';
const sent = ({ platform }: App, address: string) =>
  platform.state.requests.filter(({ method, path }) => method !== 'GET' && path === address).length;

/** The platform does its work, but the connection breaks before the response. */
async function loseResponse(app: App, path: string, act: () => Promise<unknown>) {
  app.fault({ path, after: true, times: 1 });
  await act();
  await expect.poll(() => sent(app, path)).toBe(1);
}

test('an SOS is sent only once if its response is lost', async ({ app, page }) => {
  await app.startAs('selma');
  await app.open('sos');
  await loseResponse(app, '/api/app/sos/trigger', async () => {
    await app.scene('sos').getByRole('button', { name: /^SOS/ }).focus();
    await page.keyboard.down('Space');
    await page.clock.runFor(5000);
    await page.keyboard.up('Space');
    await page.clock.runFor(1000);
  });
  await expect(app.text('Your SOS is not confirmed')).toBeVisible();
  expect(app.platform.state.alarms).toHaveLength(1);
});

test('a favourite and a product in the cart are added only once if the responses are lost', async ({
  app,
}) => {
  const { state } = app.platform;
  const shop = state.shops.find(({ name }) => name.startsWith('Kalahari Mall'));
  await app.startAs('selma');
  await app.open('shop', { selectedShopMainMenu: 'STORE' });
  await loseResponse(app, '/api/ecommerce/business/favourite', () =>
    app.button('Add Kalahari Mall to my favourites').click(),
  );
  await expect(app.button('Remove Kalahari Mall from my favourites')).toBeVisible();
  expect([...(state.favoriteShops.get(demoUsers.selma.id) ?? [])]).toEqual([shop?.id]);

  const bakery = state.shops.find(({ name }) => name.startsWith('Bakery am Markt'));
  await app.open('shopProduct', { selectedBusinessId: bakery?.id });
  await app.button('Add Baguette').click();
  await app.button('More Baguette').click();
  await loseResponse(app, `/api/ecommerce/${bakery?.id}/cart/add`, () => app.button('ADD TO CART').click());
  await expect(app.button('SHOW CART')).toBeVisible();
  expect(state.carts.flatMap(({ items }) => items)).toMatchObject([{ quantity: 1 }]);
});

test('a consultant can move one visit and complete another even if the responses are lost', async ({
  app,
}) => {
  const { bookings, moves } = app.platform.state.carevia;
  const agree = () => app.button('OK').click();
  await app.startAs('frieda');
  await app.open('careviaHome', { user_type: 'doctor' });
  await app.button(/TH5103/).click();
  await app.button('Change').click();
  await app.field('Reason').fill('I am travelling');
  const change = app.scene('careviaChangeSchedule');
  await change
    .getByRole('button', { name: /^Tuesday, / })
    .nth(1)
    .click();
  await app.button('08:00').click();
  await app.button('SUBMIT').click();
  await loseResponse(app, '/carevia/api/changerequests', agree);
  await expect(app.text(/it has worked/)).toBeVisible();
  await agree();
  await expect(change).toHaveCount(0);
  expect(moves).toHaveLength(1);
  await app.back();

  await app.button(/^Ongoing/).click();
  await app.button('Write notes').click();
  await app.field('Consultation Note').fill('Rest');
  const visit = '/carevia/api/appointments/5101';
  await loseResponse(app, `${visit}/edit_consultation`, () => app.button('SAVE').click());
  await expect(app.text(/it has worked/)).toBeVisible();
  await app.back();
  await app.button('COMPLETE').click();
  await loseResponse(app, `${visit}/edit_status`, agree);
  await expect(app.scene('careviaAppointmentView')).toContainText('COMPLETED');
  expect(bookings[0]).toMatchObject({ consultation_notes: 'Rest', status: 'completed' });
});

test('a code counts as redeemed even if the browser repeats the request and gets a refusal', async ({
  app,
}) => {
  const redeem = '/api/subscription/redeem/COFFEE6';
  await app.startAs('johannes');
  await app.open('subscriptions');
  await app.button('Redeem a code').click();
  await app.field('Code').fill('COFFEE6');
  app.fault({ path: redeem, after: true, times: 1 });
  await app.button('REDEEM').click();
  await expect(app.text(/it has worked/)).toBeVisible();
  expect(app.platform.state.requests.filter(({ path }) => path === redeem)).toHaveLength(2);
});

for (const [what, failure] of [
  ['got no response', { drop: true }],
  ['ended with a server error', { status: 500 }],
] as const)
  test(`a payment is made once, even if the request that tests the host ${what}`, async ({ app }) => {
    const fault = { method: 'POST', path: TEST_ADDRESS, times: 1, ...failure };
    app.fault(fault);
    await app.startAs('selma');
    await app.open('checkout', samplePurchase(app.platform.state, demoUsers.selma, 'parking'), 'reset');
    await app.button(/^NO CARD SELECTED/).click();
    await app.button('My Querl$').click();
    await app.button(/^PAY /).click();
    const keypad = app.dialog('Security pin');
    for (const digit of demoPin) await keypad.getByRole('button', { name: digit, exact: true }).click();
    await loseResponse(app, '/api/wallet/3ds/pay', () => keypad.getByRole('button', { name: 'PAY' }).click());
    await expect(app.text(/may have gone through/)).toBeVisible();
    expect(fault.times).toBe(0);
    expect(app.platform.state.coins.get(demoUsers.selma.id)).toBe(1212.9);
  });
