import type { Route } from '@playwright/test';
import { demoUsers } from '../local-platform/demoUsers';
import { cameraShowing } from './fakeCamera';
import { type App, expect, test } from './journey';

const { selma } = demoUsers;

test.use(cameraShowing('merchant-2101'));

const openScanner = (app: App) => app.tab('Pay').click();

/** Starts from the options of a merchant. */
async function enterAmount(app: App, amount: string) {
  await app.dialog('Please choose an option').getByRole('button', { name: 'Pay' }).click();
  await app.field('ENTER PAYMENT AMOUNT').fill(amount);
}

const merchant = (app: App, name: string) => app.page.getByRole('listitem', { name }).getByRole('button');

async function openMerchants(app: App) {
  await app.withoutCamera();
  await app.startAs('selma');
  await openScanner(app);
  await app.button('MERCHANTS').click();
}

test('a merchant can be paid by scanning a QR code', async ({ app }) => {
  await app.startAs('selma');
  await openScanner(app);
  await enterAmount(app, '');
  await expect(app.button('CONTINUE TO CHECKOUT')).toBeDisabled();
  await app.field('ENTER PAYMENT AMOUNT').fill('50');
  await app.button('CONTINUE TO CHECKOUT').click();
  await app.payWithCoins();
  await expect(app.text('1,184.50')).toBeVisible();
});

test('a merchant is found by name and paid with a reference and cash-back', async ({ app }) => {
  await openMerchants(app);
  await app.button('Search').click();
  await app.page.getByPlaceholder('Search').fill('tours');
  await app.button('Kalahari Tours').click();
  await enterAmount(app, '7.5.50');
  // A tap on the currency focuses the field.
  await app.text('N$').last().click();
  await expect(app.field('ENTER PAYMENT AMOUNT')).toBeFocused();
  await app.field('OPTIONAL REFERENCE').fill('Seat 12');
  await app.page.getByRole('switch').click();
  await app.field('WITHDRAW CASH AMOUNT').fill('100');
  await app.button('CONTINUE TO CHECKOUT').click();
  await app.text('Please enter an amount like 50 or 12.50.').waitFor();
  await app.button('OK').click();
  await app.field('ENTER PAYMENT AMOUNT').fill('75.50');
  await app.button('CONTINUE TO CHECKOUT').click();
  await expect(app.scene('checkout')).toContainText('Seat 12');
  await app.payWithCoins();
  await expect(app.text('1,059.00')).toBeVisible();
});

test('a list that failed to load without a connection loads by itself once there is one', async ({
  app,
  page,
}) => {
  await openMerchants(app);
  await merchant(app, 'Bakery am Markt').waitFor();
  await app.back();
  await page.context().setOffline(true);
  await app.button('MERCHANTS').click();
  await app.button('TRY AGAIN').waitFor();
  await page.context().setOffline(false);
  await expect(merchant(app, 'Bakery am Markt')).toBeVisible();
});

test("with the keyboard of a phone open, Return doesn't skip the question about cash-back", async ({
  app,
  page,
}) => {
  await openMerchants(app);
  await app.page.getByRole('listitem', { name: 'Kalahari Tours' }).click();
  await enterAmount(app, '50');
  const next = app.button('CONTINUE TO CHECKOUT');
  await page.setViewportSize({ width: 390, height: 440 });
  await expect(next).toHaveCount(0);
  await app.field('ENTER PAYMENT AMOUNT').press('Enter');
  await app.field('OPTIONAL REFERENCE').press('Enter');
  await page.setViewportSize({ width: 390, height: 780 });
  await expect(next).toBeInViewport();
  await expect(app.text('Do you want cashback?')).toBeInViewport();
  await expect(app.scene('checkout')).toHaveCount(0);

  // The tab bar makes room for the keyboard too, even after the form is closed.
  await app.back();
  await app.back();
  await app.field('Code').click();
  await page.clock.fastForward(1000);
  await expect(app.tab('Home')).toBeVisible();
  await page.setViewportSize({ width: 390, height: 440 });
  await expect(app.tab('Home')).toHaveCount(0);
});

test("a late response for one merchant doesn't disturb the payment to the next one", async ({ app }) => {
  await openMerchants(app);
  const info = '**/api/wallet/merchant/payment/info';
  const asked = new Promise<Route>(resolve => app.page.route(info, resolve, { times: 1 }));
  await merchant(app, 'Kalahari Tours').click();
  await enterAmount(app, '50');
  await app.button('CONTINUE TO CHECKOUT').click();
  const late = await asked;
  await app.dialog('Pay Merchant').getByRole('button', { name: 'Back' }).click();
  await expect(merchant(app, 'Kalahari Tours')).toBeFocused();

  await merchant(app, 'Bakery am Markt').click();
  await enterAmount(app, '20');
  await app.button('CONTINUE TO CHECKOUT').click();
  await expect(app.scene('checkout')).toContainText('Bakery am Markt');
  const response = app.page.waitForResponse(info);
  await late.continue();
  await (await response).finished();
  await app.button('Back').click();
  await expect(app.scene('checkout')).toHaveCount(0);
});

test('a parking ticket can only be paid once', async ({ app }) => {
  await app.startAs('selma');
  const lookUp = async () => {
    await app.button('Parking').click();
    await app.button('Harbour Promenade').click();
    await app.field('Ticket number').fill('300472');
    await app.button('NEXT').click();
  };
  await lookUp();
  await expect(app.text('N$ 13.00')).toBeVisible();
  await app.field('Ticket number').fill('30047');
  await expect(app.text('N$ 13.00')).toHaveCount(0);
  await app.button('NEXT').click();
  await expect(app.text('There is no such ticket at this car park.')).toBeVisible();
  await app.button('Back').click();
  await app.button('Back').click();

  await lookUp();
  await app.button('CONTINUE TO CHECKOUT').click();
  await app.payWithCoins();
  await expect(app.text('1,221.50')).toBeVisible();
  await lookUp();
  await expect(app.text('This ticket was already paid')).toBeVisible();
});

test('the result of a code shows even if the user has left the Pay tab meanwhile', async ({ app }) => {
  await app.withoutCamera();
  await app.startAs('selma');
  await openScanner(app);
  app.fault({ path: '/api/app/qrscanner', delay: 2000 });
  await app.field('Code').fill('message-raffle');
  await app.field('Code').press('Enter');
  await app.tab('Wallet').click();
  await expect(app.text('You take part in the raffle. Good luck!')).toBeVisible();
});

test('each kind of code has its own effect, and another code can be read afterwards', async ({ app }) => {
  await app.withoutCamera();
  await app.startAs('selma');
  await openScanner(app);
  const read = async (code: string) => {
    await app.field('Code').fill(code);
    await app.field('Code').press('Enter');
  };
  const readAgain = async (code: string) => {
    await app.button('Yes').click();
    await read(code);
  };

  await read('message-raffle');
  await expect(app.text('You take part in the raffle. Good luck!')).toBeVisible();
  await app.button('OK').click();

  app.fault({ path: '/api/app/qrscanner', drop: true, times: 1 });
  await readAgain('link-opening-hours');
  await expect(app.text('Something went wrong')).toBeVisible();
  await app.button('OK').click();
  await readAgain('link-opening-hours');
  const page = app.page.frameLocator('iframe');
  await expect(page.getByText('Public holidays')).toBeVisible();
  await app.button('Close').click();

  await readAgain('link-script');
  await expect(app.text("This page can't be opened.")).toBeVisible();
  await app.button('Close').click();

  await readAgain('stamp-card');
  await expect(app.text('Invalid QR code type')).toBeVisible();
  await app.button('OK').click();

  // If a response arrives while another scene is open, its message is shown, and nothing else happens.
  const release = await app.holdBack('**/api/app/qrscanner');
  await readAgain('message-raffle');
  await app.open('vouchers');
  await app.scene('vouchers').waitFor();
  release();
  await expect(app.text('You take part in the raffle. Good luck!')).toBeVisible();
  await app.back();

  await readAgain('payment-breakfast');
  await expect(app.scene('checkout')).toContainText('Breakfast for two');
  await app.payWithCoins();
  await expect(app.text('1,096.50')).toBeVisible();
});

test("the user can choose a merchant's home screen", async ({ app }) => {
  await openMerchants(app);
  await merchant(app, 'Kalahari Tours').click();
  await app.button('Switch').click();
  await expect(app.text('Kalahari Tours is your home now.')).toBeVisible();
  await expect(app.scene('main').getByRole('button', { name: 'Ask Kalahari Tours' })).toBeVisible();
  expect(app.platform.state.homeScreens.chosen.get(selma.id)?.name).toBe('Kalahari Tours');
});

test('a list of a thousand merchants shows each one once and in order', async ({ app }) => {
  test.slow();
  // Browsers without a graphics card draw thousands of pictures slowly.
  await app.page.route('**/cdn/**', picture => picture.abort());
  await openMerchants(app);
  const expected = app.platform.state.merchants.map(({ name }) => name);
  const seen = new Set<string>();
  const lookAndScroll = (rows: Element[]) => {
    rows.at(-1)?.scrollIntoView();
    return rows.map(row => row.getAttribute('aria-label') ?? '');
  };
  await expect(async () => {
    const names = await app.scene('main').getByRole('listitem').evaluateAll(lookAndScroll);
    for (const name of names) seen.add(name);
    expect(names).toContain(expected.at(-1));
  }).toPass({ intervals: [30] });
  expect([...seen]).toEqual(expected);
  const pages = app.platform.state.requests.filter(({ path }) => path.endsWith('/merchant/v3/list'));
  expect(pages).toHaveLength(expected.length / 50);
});

test('two lists of merchants, one above the other, load and search independently', async ({ app, page }) => {
  await page.route('**/cdn/**', picture => picture.abort());
  await openMerchants(app);
  const { merchants } = app.platform.state;
  const rows = app.scene('main').getByRole('listitem');
  const scrollTo = (index: number) =>
    expect(async () => {
      await rows.last().evaluate(last => last.scrollIntoView());
      await expect(merchant(app, merchants[index]?.name ?? '')).toBeVisible({ timeout: 50 });
    }).toPass();
  await scrollTo(61);

  await app.open('pay', { selectedPayTab: 1, app_id_value: 2100 });
  await app.scene('pay').getByRole('button', { name: 'Search' }).click();
  // In a window as high as a page of rows, every search has to load its next page at once.
  await page.setViewportSize({ width: 390, height: 2700 });
  for (const letter of 'rundu') {
    const response = page.waitForResponse('**/merchant/v3/list?**');
    await page.getByPlaceholder('Search').press(letter);
    await (await response).finished();
  }
  const inRundu = merchants.filter(({ name }) => /rundu/i.test(name));
  await expect(app.dialog('Search').getByRole('button', { name: /Rundu/ })).toHaveCount(inRundu.length);
  await page.setViewportSize({ width: 390, height: 780 });
  await app.back();
  await app.back();

  await expect(merchant(app, merchants[61]?.name ?? '')).toBeVisible();
  await scrollTo(121);
});

test('in Mauritius there is no list of merchants', async ({ app }) => {
  await app.withoutCamera();
  await app.startAs('anil');
  await openScanner(app);
  await expect(app.field('Code')).toBeVisible();
  await expect(app.button('MERCHANTS')).toHaveCount(0);
});

test('signing in and paying works in a browser that refuses to store anything', async ({ app, page }) => {
  await page.addInitScript(() => {
    const refuse = () => {
      throw new DOMException('Access is denied for this document.', 'SecurityError');
    };
    for (const name of ['localStorage', 'sessionStorage', 'indexedDB', 'caches'])
      Object.defineProperty(window, name, { get: refuse });
    navigator.locks.request = async () => refuse();
    window.BroadcastChannel = class {
      constructor() {
        refuse();
      }
    } as unknown as typeof BroadcastChannel;
  });
  await app.withoutCamera();
  await app.start();
  await app.open('login');
  await app.signIn(selma.email);
  await app.button("Don't Show Again").click();
  await app.button('DONE').click();
  await openScanner(app);
  await app.button('MERCHANTS').click();
  await merchant(app, 'Kalahari Tours').click();
  await enterAmount(app, '50');
  await app.button('CONTINUE TO CHECKOUT').click();
  await app.payWithCoins();
  await expect(app.text('1,184.50')).toBeVisible();
});
