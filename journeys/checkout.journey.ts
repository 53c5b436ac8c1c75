import type { Page } from '@playwright/test';
import { demoPin } from '../local-platform/demoUsers';
import { samplePurchase, sampleTypes } from '../local-platform/features/checkout/samplePurchases';
import { hashSecret } from '../local-platform/passwords';
import type { CheckoutProductType } from '../src/features/checkout';
import { type App, demoUsers, expect, newCard, stopClock, test } from './journey';

const { selma, johannes, anil } = demoUsers;

const PAY = '/api/wallet/3ds/pay';
const payments = (app: App) => app.platform.state.requests.filter(({ path }) => path === PAY).length;
const coins = (app: App) => app.platform.state.coins.get(selma.id);
const keypad = (app: App) => app.dialog('Security pin');
const bank = (app: App) => app.page.frameLocator('iframe');

/** The price of each sample purchase. */
const PRICE = 21.6;

/** Waits for the response of the home screen, which shows whether the user has a PIN. */
async function startAs(app: App, user: keyof typeof demoUsers) {
  await app.startAs(user);
  await app.button('SOS').waitFor();
}

async function openPurchase(app: App, type: CheckoutProductType = 'parking', user = selma) {
  const purchase = samplePurchase(app.platform.state, user, type);
  await app.open('checkout', purchase, 'reset');
  return purchase;
}

async function choose(app: App, method: string | RegExp) {
  const checkout = app.scene('checkout');
  await checkout.getByRole('button', { name: /^(NO CARD SELECTED|CHANGE)/ }).click();
  await checkout.getByRole('button', { name: method }).first().click();
}

/** Presses all keys at once, like fast fingers. */
const typePin = (app: App, pin: string) =>
  keypad(app).evaluate((element, digits) => {
    for (const digit of digits) element.querySelector<HTMLElement>(`[aria-label="${digit}"]`)?.click();
  }, pin);

async function pay(app: App, pin = demoPin) {
  if (!(await keypad(app).isVisible()))
    await app.scene('checkout').getByRole('button', { name: /^PAY / }).click();
  await typePin(app, pin);
  await keypad(app).getByRole('button', { name: 'PAY' }).click();
}

/** After a payment with an unknown outcome, the user is asked before they enter their PIN. */
async function payAgain(app: App, pin?: string) {
  await app.button(/^PAY /).click();
  await expect(app.text(/last payment may have gone through/)).toBeVisible();
  await app.button('Pay again').click();
  await pay(app, pin);
}

const paymentsFor = (app: App, name: string) =>
  app.platform.state.transactions.filter(({ description }) => description === name);

/** Repeats "back", because a new alert ignores it at first: it may have been meant for the scene below. */
const backTo = (app: App, button: string) =>
  expect(async () => {
    await app.back();
    await app.button(button).click({ trial: true, timeout: 1000 });
  }).toPass();

test('a purchase of each type can be paid with coins, and home shows the new balance', async ({ app }) => {
  test.slow();
  await startAs(app, 'selma');
  for (const productType of sampleTypes) {
    await openPurchase(app, productType);
    await choose(app, 'My Querl$');
    await pay(app);
    await expect(app.scene('checkout').getByRole('button', { name: 'DONE' }), productType).toBeVisible();
  }
  await backTo(app, 'PAID N$ 21.60');
  await app.button('PAID N$ 21.60').click();
  await app.button('DONE').click();
  await expect(app.text('867.30')).toBeVisible();
  expect(payments(app)).toBe(17);
});

test('a token can be copied, shared and redeemed, and the browser asks before a reload', async ({ app }) => {
  await app.page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await startAs(app, 'selma');
  await openPurchase(app, 'elecwater');
  await choose(app, 'My Querl$');
  await pay(app);
  await expect(app.text(/^Your token is 5521/)).toBeVisible();

  const copied = () => app.page.evaluate(() => navigator.clipboard.readText());
  await app.button('COPY TOKEN').click();
  await expect.poll(copied).toBe('55210093447188201365');
  await app.button('SHARE TOKEN').click();
  await expect.poll(copied).toBe('Electricity token: 5521 0093 4471 8820 1365');
  const opened = app.page.evaluate(
    () =>
      new Promise(resolve => {
        window.open = url => {
          resolve(url);
          return null;
        };
      }),
  );
  await app.button('REDEEM TOKEN').click();
  expect(await opened).toBe('sms:+264810001234?body=LOAD%205521%200093%20%26%20more');

  const dialogShown = app.page.waitForEvent('dialog');
  await app.page.evaluate(() => setTimeout(() => location.reload()));
  const question = await dialogShown;
  expect(question.type()).toBe('beforeunload');
  await question.dismiss();
  await app.button('COPY TOKEN').click();

  // If the user signs out in another tab, the scene closes here too, without a question.
  app.page.on('dialog', dialog => dialog.dismiss());
  const other = await app.openTab();
  await other.load();
  await other.page.evaluate(() => localStorage.removeItem('token'));
  await app.passSplash();
  await expect(app.scene('checkout')).toHaveCount(0);
});

test('a user without a PIN creates one during checkout, and can retry after a wrong PIN', async ({ app }) => {
  // Without this part of the response, the application doesn't know yet whether the user has a PIN.
  await app.page.route('**/api/app/1716/navigation*', async route => {
    const { data, ...body } = await (await route.fetch()).json();
    await route.fulfill({ json: { ...body, data: { ...data, user: undefined } } });
  });
  await startAs(app, 'johannes');
  await openPurchase(app, 'parking', johannes);
  await choose(app, 'My Querl$');
  await app.button(/^PAY /).click();
  await app.button('CREATE MY SECURE PIN').click();
  await app.button('CREATE PIN').click();
  await app.button('SEND OTP').click();
  await expect(app.text(/^We sent a code/)).toBeVisible();
  await app.field('OTP').fill(app.code());
  for (const invalidPin of ['123', '12a4', '1234567']) {
    await app.field('PIN').fill(invalidPin);
    await expect(app.button('SET PIN'), invalidPin).toBeDisabled();
  }
  await app.field('PIN').fill('04711');
  await app.button('SET PIN').click();
  await app.button('DONE').click();
  await app.button('Close').click();

  await pay(app, '1234');
  await expect(app.text('The PIN is wrong.')).toBeVisible();
  await app.button('OK').click();
  await expect(keypad(app).getByRole('status', { name: '0 digits entered' })).toBeVisible();
  await pay(app, '04711');
  await expect(app.text('Action completed successfully')).toBeVisible();
});

test('a PIN can be replaced in the profile, and a user who leaves during that is still told that it is set', async ({
  app,
}) => {
  // In Mauritius, too.
  await startAs(app, 'anil');
  await app.open('editProfile');
  await app.button('PAYMENT SECURITY PIN').click();
  await app.button('EDIT PIN').click();
  await app.button('SEND OTP').click();
  await expect(app.text(/^We sent a code/)).toBeVisible();
  await app.field('OTP').fill(app.code());
  await app.field('PIN').fill('04711');
  app.fault({ path: '/api/user/pin/update', delay: 2000 });
  await app.button('SAVE NEW PIN').click();
  await app.back();
  await app.button('Close').click();
  await expect(app.scene('paymentSecurity')).toHaveCount(0);
  await expect(app.text('Your payment PIN is set.')).toBeVisible();
});

test("in Mauritius, a profile doesn't offer the PIN to users without one", async ({ app }) => {
  app.platform.state.securityPins.delete(anil.id);
  await startAs(app, 'anil');
  await app.open('editProfile');
  await expect(app.button('DELETE MY ACCOUNT')).toBeVisible();
  await expect(app.button('PAYMENT SECURITY PIN')).toHaveCount(0);
});

test('a new PIN can be used for paying even if the response to saving it was lost', async ({ app }) => {
  await startAs(app, 'johannes');
  await openPurchase(app, 'parking', johannes);
  await app.open('paymentSecurity');
  await app.button('CREATE PIN').click();
  await app.button('SEND OTP').click();
  await expect(app.text(/^We sent a code/)).toBeVisible();
  await app.field('OTP').fill(app.code());
  await app.field('PIN').fill('04711');
  app.fault({ path: '/api/user/pin/update', after: true });
  await app.button('SET PIN').click();
  await expect(app.text(/new PIN may work already/)).toBeVisible();
  await app.button('OK').click();
  await app.button('CANCEL').click();
  await app.button('Close').click();
  await choose(app, 'My Querl$');
  await pay(app, '04711');
  await expect(app.text('Action completed successfully')).toBeVisible();
});

test('a user without a PIN is asked to create one even if the check for a PIN gets no response', async ({
  app,
}) => {
  await startAs(app, 'johannes');
  await openPurchase(app, 'parking', johannes);
  await choose(app, 'My Querl$');
  await app.page.route('**/api/app/1716/navigation*', () => {});
  await app.button(/^PAY /).click();
  await app.page.clock.runFor(20_000);
  await expect(app.button('CREATE MY SECURE PIN')).toBeVisible();
});

test('if home failed to load, PAY checks for a PIN itself, and home has the new balance when the receipt closes', async ({
  app,
}) => {
  // These requests come from the splash, the home screen and the first PAY.
  const fault = { path: '/api/app/1716/navigation', status: 500, times: 3 };
  app.fault(fault);
  await app.startAs('selma');
  await app.button('TRY AGAIN').waitFor();
  await app.open('checkout', samplePurchase(app.platform.state, selma, 'elecwater'));
  await choose(app, 'My Querl$');
  await app.button(/^PAY /).click();
  await expect.poll(() => fault.times).toBe(0);

  await pay(app);
  await app.text('PURCHASE SUCCESSFUL').waitFor();
  await backTo(app, 'Leave');
  await app.button('Leave').click();
  await expect(app.scene('main')).toBeVisible();
  expect(await app.scene('main').textContent()).toContain('1,212.90');
});

test('home shows the new balance after a payment that was started from the Pay tab', async ({ app }) => {
  await startAs(app, 'selma');
  await app.button('Parking').click();
  await app.open('checkout', samplePurchase(app.platform.state, selma, 'elecwater'));
  await choose(app, 'My Querl$');
  await pay(app);
  await app.text('PURCHASE SUCCESSFUL').waitFor();
  await backTo(app, 'Stay');
  await app.button('Stay').click();
  await app.text('PURCHASE SUCCESSFUL').waitFor();
  await backTo(app, 'Leave');
  await app.button('Leave').click();
  await expect(app.scene('checkout')).toHaveCount(0);
  await app.button('Back').click();
  await expect(app.text('1,212.90')).toBeVisible();
});

test('a double tap opens the payment methods without choosing one or selecting text', async ({ app }) => {
  await startAs(app, 'selma');
  await openPurchase(app);
  await app.button(/^NO CARD SELECTED/).dblclick();
  await expect(app.dialog('Your Payment Methods')).toBeVisible();
  expect(await app.page.evaluate(() => String(getSelection()))).toBe('');
});

test('ten quick taps on PAY charge once, and the receipt can be opened again without paying again', async ({
  app,
}) => {
  await startAs(app, 'selma');
  await openPurchase(app, 'elecwater');
  await choose(app, 'My Querl$');
  await app.button(/^PAY /).click();
  await typePin(app, demoPin);
  app.fault({ path: PAY, delay: 300 });
  const pay = keypad(app).getByRole('button', { name: 'PAY' });
  // Wait until the button accepts taps.
  await pay.click({ trial: true });
  const place = await pay.boundingBox();
  const tapping = app.page.evaluate(
    async ({ x, y, width, height }) => {
      const tap = () =>
        document
          .elementFromPoint(x + width / 2, y + height / 2)
          ?.dispatchEvent(new MouseEvent('click', { bubbles: true }));
      for (let taps = 0; taps < 10; taps += 1) tap();
      // The receipt opens under a finger that is still tapping. The tap must not close it before it is read.
      await new Promise<void>(resolve => {
        const observer = new MutationObserver(() => {
          if (!document.querySelector('[role=alertdialog]')) return;
          observer.disconnect();
          resolve();
        });
        observer.observe(document, { childList: true, subtree: true });
      });
      tap();
    },
    place as NonNullable<typeof place>,
  );
  await expect.poll(() => payments(app)).toBe(1);
  // The scene can't be left before it is known whether the payment worked.
  for (let presses = 0; presses < 3; presses += 1) await app.back();
  await tapping;
  await expect(app.button('COPY TOKEN')).toBeVisible();
  await app.button('DONE').click();
  await expect(app.scene('main')).toBeVisible();
  await app.back();
  // A receipt that was closed too early can be opened again, with its token.
  await app.button('PAID N$ 21.60').click();
  await expect(app.button('COPY TOKEN')).toBeVisible();
  expect(payments(app)).toBe(1);
  expect(coins(app)).toBe(1234.5 - PRICE);
});

test('paying again after a lost response charges only once, even after a reload', async ({ app }) => {
  await startAs(app, 'selma');
  const purchase = await openPurchase(app);
  await choose(app, 'My Querl$');
  app.fault({ path: PAY, after: true, times: 1 });
  await pay(app);
  await expect(app.text(/may have gone through.*check "Querl\$" in your wallet/)).toBeVisible();
  await app.button('OK').click();
  app.fault({ path: PAY, delay: 60_000, after: true, times: 1 });
  await payAgain(app);
  await expect(keypad(app).getByRole('progressbar')).toBeVisible();
  // Wait for this request, or the delay would hit the next one.
  await expect.poll(() => payments(app)).toBe(2);

  await app.start();
  await app.open('checkout', purchase);
  await choose(app, 'My Querl$');
  await payAgain(app);
  await app.button('DONE').click();
  await expect(app.text('1,212.90')).toBeVisible();
  expect(payments(app)).toBe(3);
});

/** Opens the same purchase in two tabs, and the keypad for the PIN in both. */
async function openTwice(app: App): Promise<[first: App, second: App]> {
  await startAs(app, 'selma');
  const purchase = await openPurchase(app);
  const tab = await app.openTab();
  await tab.start();
  await tab.button('SOS').waitFor();
  await tab.open('checkout', purchase);
  for (const each of [app, tab]) {
    await each.page.bringToFront();
    await choose(each, 'My Querl$');
    await each.button(/^PAY /).click();
  }
  return [app, tab];
}

test('if the same purchase is open in two tabs, the second one asks before paying it again', async ({
  app,
}) => {
  const [, tab] = await openTwice(app);
  await app.page.bringToFront();
  // The response is neither a success nor a refusal: the platform may have charged the user.
  app.fault({ path: PAY, body: { message: 'Thank you' }, after: true, times: 1 });
  await pay(app);
  await expect(app.text(/may have gone through/)).toBeVisible();
  await tab.page.bringToFront();
  await pay(tab);
  await tab.button('Cancel').click();
  await expect(keypad(tab)).toHaveCount(0);
  expect(payments(app)).toBe(1);
});

test('if two tabs pay the same purchase at the same moment, one of them asks first', async ({ app }) => {
  const tabs = await openTwice(app);
  app.fault({ path: PAY, delay: 60_000 });
  for (const each of tabs) await typePin(each, demoPin);
  const press = (each: App) =>
    keypad(each)
      .getByRole('button', { name: 'PAY' })
      .evaluate((button: HTMLElement) => button.click());
  await Promise.all(tabs.map(press));
  await Promise.any(tabs.map(each => each.button('Cancel').click()));
  expect(payments(app)).toBe(1);
});

test('a user who follows a link during a payment is told its result, and is asked before paying the same again', async ({
  app,
}) => {
  await startAs(app, 'selma');
  const purchase = await openPurchase(app, 'elecwater');
  await choose(app, 'My Querl$');
  await app.open('checkout', purchase);
  await choose(app, 'My Querl$');
  const payBehindLink = async (body?: object) => {
    app.fault({ path: PAY, delay: 1000, times: 1, body });
    await pay(app);
    await expect(keypad(app).getByRole('progressbar')).toBeVisible();
    await app.open('main');
  };
  await payBehindLink({ success: false, message: 'Too few coins' });
  await expect(app.text(/^Electricity, 07123456789, N\$ 21\.60\nToo few coins/)).toBeVisible();
  await app.button('OK').click();
  await app.back();
  await payBehindLink();
  await expect(app.text(/^Electricity, 07123456789, N\$ 21\.60\nYour token is 5521/)).toBeVisible();
  await app.button('OK').click();
  await app.back();
  await backTo(app, 'Leave');
  await app.button('Leave').click();
  await app.button(/^PAY /).click();
  await expect(app.text(/^Your last payment has gone through/)).toBeVisible();
  expect(payments(app)).toBe(2);
});

/** Pays, and stops the clock before the receipt shows: the receipt waits at most a second for the balance. */
async function payWithoutReceipt(app: App) {
  const reload = { path: '/api/wallet/payment/methods', delay: 60_000, times: 1 };
  app.fault(reload);
  await stopClock(app.page);
  await pay(app);
  await expect.poll(() => reload.times).toBe(0);
}

test('a user who follows a link just before the receipt shows is told that the purchase is paid', async ({
  app,
}) => {
  await startAs(app, 'selma');
  await openPurchase(app, 'elecwater');
  await choose(app, 'My Querl$');
  await payWithoutReceipt(app);
  await app.open('main');
  await app.page.clock.resume();
  await expect(app.text(/^Electricity, 07123456789, N\$ 21\.60\nYour token is 5521/)).toBeVisible();
});

test('a user who returns by a link that closes the receipt is still told the purchased token', async ({
  app,
}) => {
  await startAs(app, 'selma');
  await openPurchase(app, 'elecwater');
  await choose(app, 'My Querl$');
  await app.sendToBackground(async () => {
    await pay(app);
    await app.button('DONE').waitFor();
    await stopClock(app.page);
  });
  await app.open('main', undefined, 'reset');
  await app.page.clock.resume();
  await expect(app.text(/^Electricity, 07123456789, N\$ 21\.60\nYour token is 5521/)).toBeVisible();
});

test('after a restart, the same purchase is paid again without a question only if the receipt was seen', async ({
  app,
}) => {
  await startAs(app, 'selma');
  const purchase = await openPurchase(app);
  await choose(app, 'My Querl$');
  const restart = async () => {
    await app.start();
    await app.page.clock.resume();
    await app.open('checkout', purchase);
    await choose(app, 'My Querl$');
    await app.button(/^PAY /).click();
  };
  const payInBackground = (next = async () => {}) =>
    app.sendToBackground(async () => {
      await pay(app);
      await app.button('DONE').waitFor();
      await next();
    });
  // The application ends while the balance still reloads.
  await payWithoutReceipt(app);
  await restart();
  await app.button('Pay again').click();

  // The receipt shows in the background, and the application ends there.
  await payInBackground(restart);
  await app.button('Pay again').click();

  // The user returns and sees the receipt.
  await payInBackground();
  await app.page.clock.runFor(1000);
  await app.button('DONE').click();
  await restart();
  await expect(keypad(app)).toBeVisible();
});

/** Confirms or refuses a card payment, like the bank does. */
async function confirmAtBank(app: App, token: string, status = 'SUCCEED') {
  const outcome = new URL('/api/v1/services/3dsecure/outcome', app.page.url()).href;
  await app.page.request.post(outcome, { form: { token, status } });
}

/** Pays by card, up to the bank's page. */
async function payByCard(app: App) {
  await choose(app, /^Card/);
  await pay(app);
  await expect(bank(app).getByText('Pay N$ 21.60')).toBeVisible();
}

async function closeBank(app: App) {
  await app.button('Close').click();
  await app.button('Yes').click();
  await expect(app.text(/may have gone through.*"History" in your wallet/)).toBeVisible();
  await app.button('OK').click();
}

test("a card is charged once the bank has confirmed, even if the user has closed the bank's page", async ({
  app,
}) => {
  await startAs(app, 'selma');
  await openPurchase(app);
  await choose(app, /^Card/);
  await pay(app);
  await app.pressInPage('Fail');
  await expect(app.text(/please try again/)).toBeVisible();

  await pay(app);
  await expect(bank(app).getByText('Pay N$ 21.60')).toBeVisible();
  await app.back();
  await app.button('Close').click();
  await app.button('Cancel').click();
  await expect(bank(app).getByText('Pay N$ 21.60')).toBeVisible();
  await app.open('main');
  await expect(app.text('Go back to confirm with your bank: Pay Parking, N$ 21.60')).toBeVisible();
  await app.back();
  await closeBank(app);
  await app.button(/^PAY /).click();
  await expect(app.text(/last payment may have gone through/)).toBeVisible();

  const [token = ''] = app.platform.state.challenges.keys();
  await confirmAtBank(app, token);
  await app.button('Pay again').click();
  await expect(keypad(app)).toHaveCount(0);
  await app.button('DONE').click();
  await expect(app.scene('main')).toBeVisible();
  expect(paymentsFor(app, 'Pay Parking')).toHaveLength(1);
});

test("a user who returns from the bank's application is told that the bank has refused the payment", async ({
  app,
}) => {
  await startAs(app, 'selma');
  await openPurchase(app);
  await payByCard(app);
  const [token = ''] = app.platform.state.challenges.keys();
  await app.sendToBackground(async () => {
    await confirmAtBank(app, token, 'FAILED');
    await expect(app.page.locator('iframe')).toHaveCount(0);
  });
  await expect(app.text(/^This is not paid, because it was not confirmed with your bank/)).toBeVisible();
});

test('the receipt of a confirmed payment stays while PAY checks whether the user has a PIN', async ({
  app,
}) => {
  await startAs(app, 'selma');
  await openPurchase(app);
  await payByCard(app);
  await closeBank(app);
  app.platform.state.securityPins.delete(selma.id);
  const navigation = '**/navigation?*';
  const home = app.page.waitForResponse(navigation);
  await app.open('main');
  await (await home).finished();
  await app.back();

  const requestSent = app.page.waitForRequest(navigation);
  const release = await app.holdBack(navigation);
  await app.button(/^PAY /).click();
  await requestSent;
  const [token = ''] = app.platform.state.challenges.keys();
  await confirmAtBank(app, token);
  await app.text('Action completed successfully').waitFor();
  const response = app.page.waitForResponse(navigation);
  release();
  await (await response).finished();
  await app.button('DONE').click();
  await expect(app.scene('main')).toBeVisible();
});

test("the bank's page doesn't open for a second attempt if the first one was confirmed meanwhile", async ({
  app,
}) => {
  await startAs(app, 'selma');
  await openPurchase(app);
  await payByCard(app);
  await closeBank(app);
  const [token = ''] = app.platform.state.challenges.keys();
  await app.page.route(`**${PAY}`, async route => {
    const response = await route.fetch();
    await confirmAtBank(app, token);
    await app.text('Action completed successfully').waitFor();
    await route.fulfill({ response });
  });
  await app.button(/^PAY /).click();
  await app.button('Pay again').click();
  const response = app.page.waitForResponse(`**${PAY}`);
  await pay(app);
  await (await response).finished();
  await app.button('DONE').click();
  await expect(app.scene('main')).toBeVisible();
  await expect(app.page.locator('iframe')).toHaveCount(0);
});

test("the bank's page closes if the same purchase has been paid in another checkout scene", async ({
  app,
}) => {
  await startAs(app, 'selma');
  const purchase = await openPurchase(app, 'elecwater');
  await payByCard(app);
  await app.open('checkout', purchase);
  await choose(app, 'My Querl$');
  await app.button(/^PAY /).click();
  await app.button('Pay again').click();
  await pay(app);
  await app.text('PURCHASE SUCCESSFUL').waitFor();
  await backTo(app, 'Leave');
  await app.button('Leave').click();
  await expect(app.text(/^You have paid this already/)).toBeVisible();
  await app.button('OK').click();
  await expect(app.page.locator('iframe')).toHaveCount(0);
  await app.button(/^PAY /).click();
  await expect(app.text(/^Your last payment has gone through/)).toBeVisible();
});

test('after a purchase was paid in another way, a refused card payment no longer shows an error', async ({
  app,
}) => {
  await startAs(app, 'selma');
  const purchase = await openPurchase(app);
  await payByCard(app);
  const [token = ''] = app.platform.state.challenges.keys();
  await app.open('checkout', purchase);
  await choose(app, 'My Querl$');
  await app.button(/^PAY /).click();
  await app.button('Pay again').click();
  await pay(app);
  await app.text('Action completed successfully').waitFor();
  await confirmAtBank(app, token, 'FAILED');
  await expect(app.page.locator('iframe')).toHaveCount(0);
  await expect(app.text(/is not paid/)).toHaveCount(0);
  await app.button('DONE').click();
  await expect(app.scene('main')).toBeVisible();
});

test("a bank's confirmation counts even if it comes before the application listens for it", async ({
  app,
}) => {
  await app.page.routeWebSocket('**/app/**', socket => {
    const server = socket.connectToServer();
    socket.onMessage(message => setTimeout(() => server.send(message), 300));
  });
  await startAs(app, 'selma');
  await openPurchase(app);
  await choose(app, /^Card/);
  await app.page.route('**/payacs', async route => {
    const [token = ''] = app.platform.state.challenges.keys();
    await confirmAtBank(app, token);
    await route.continue();
  });
  await pay(app);
  await expect(app.text('Action completed successfully')).toBeVisible();
});

for (const moment of ['while', 'after'])
  test(`a card confirmation that comes ${moment} the purchase is paid with coins charges nothing more`, async ({
    app,
  }) => {
    await startAs(app, 'selma');
    await openPurchase(app, 'elecwater');
    await choose(app, /^Card/);
    await pay(app);
    await expect(bank(app).getByRole('button', { name: 'Succeed' })).toBeVisible();
    const [token = ''] = app.platform.state.challenges.keys();
    await closeBank(app);
    await choose(app, 'My Querl$');
    await app.button(/^PAY /).click();
    await app.button('Pay again').click();
    await app.page.route(`**${PAY}`, async route => {
      const response = await route.fetch();
      if (moment === 'while') await confirmAtBank(app, token);
      await route.fulfill({ response });
    });
    await pay(app);
    await expect(app.button('COPY TOKEN')).toBeVisible();
    if (moment === 'after') await confirmAtBank(app, token);
    await app.button('COPY TOKEN').click();
    expect(paymentsFor(app, 'Electricity')).toHaveLength(1);
  });

test('a new card can be used at once, and the form keeps its entries if the bank declines', async ({
  app,
}) => {
  await startAs(app, 'selma');
  await openPurchase(app);
  await choose(app, 'ADD A NEW CARD');
  await app.button('SAVE CARD').click();
  await expect(app.text('Please complete all fields')).toBeVisible();
  await app.button('OK').click();
  await app.enterCard();
  await app.page.getByRole('switch').click();
  await app.field('BUSINESS NAME').fill('Nangolo Tours');
  await app.button('SAVE CARD').click();
  await expect(app.text('Please enter business details')).toBeVisible();
  await app.button('OK').click();
  await app.page.getByRole('switch').click();
  await app.field('EXPIRY YEAR').fill('2020');
  await app.button('SAVE CARD').click();
  await expect(app.text('This card has expired.')).toBeVisible();
  await app.field('EXPIRY YEAR').fill(newCard['EXPIRY YEAR']);

  await app.button('SAVE CARD').click();
  await expect(app.text(/charge it N\$ 1\.00\./)).toBeVisible();
  await app.button('DONE').click();
  await app.pressInPage('Fail');
  await expect(app.text(/please try again/)).toBeVisible();
  for (const [name, value] of Object.entries(newCard)) await expect(app.field(name)).toHaveValue(value);

  await app.button('SAVE CARD').click();
  await app.button('DONE').click();
  await app.open('main');
  await expect(app.text('Go back to confirm with your bank: your new card')).toBeVisible();
  await confirmAtBank(app, [...app.platform.state.challenges.keys()].at(-1) ?? '');
  await expect(app.text('Your new card has been saved.')).toBeVisible();
  await app.back();
  await choose(app, /1717$/);
  await expect(app.scene('checkout')).toContainText('* * * * 1717');
});

/** All that the application and the browser remember: the store, the storage and the address. */
const memory = (page: Page) =>
  page.evaluate(() => {
    interface Fiber {
      child: Fiber | null;
      memoizedProps?: { store?: { getState(): object } };
    }
    const root = document.getElementById('root') as unknown as Record<string, Fiber>;
    let fiber: Fiber | null =
      root[Object.keys(root).find(key => key.startsWith('__reactContainer')) ?? ''] ?? null;
    while (fiber && !fiber.memoizedProps?.store) fiber = fiber.child;
    const state = fiber?.memoizedProps?.store?.getState();
    if (!state) throw new Error('The store was not found');
    return JSON.stringify([state, { ...localStorage }, { ...sessionStorage }, location.href, history.state]);
  });

test('no card number, CVV or PIN is stored or logged, even after errors', async ({ app }) => {
  const reports: string[] = [];
  app.page.on('console', async message => {
    const values = await Promise.all(message.args().map(arg => arg.jsonValue()));
    reports.push(JSON.stringify(values));
  });
  const pin = '90817';
  const { 'CARD NUMBER': number, CVV } = newCard;
  app.platform.state.securityPins.set(selma.id, hashSecret(pin));
  const check = async () => {
    const seen = (await memory(app.page)) + reports.join();
    const tokens = app.platform.state.cards.get(selma.id)?.map(({ CardToken }) => CardToken) ?? [];
    for (const secret of [number, number.replaceAll(' ', ''), pin, `"${CVV}"`, ...tokens])
      expect(seen).not.toContain(secret);
  };

  await startAs(app, 'selma');
  await openPurchase(app);
  await choose(app, 'ADD A NEW CARD');
  await app.enterCard();
  const add = '/api/wallet/card/3ds/add';
  app.fault({ path: add, drop: true, times: 1 });
  app.fault({ path: add, broken: true, times: 1 });
  for (const failure of ['Something went wrong', 'There was an error when adding payment card']) {
    await app.button('SAVE CARD').click();
    await expect(app.text(failure)).toBeVisible();
    await check();
  }
  await app.button('SAVE CARD').click();
  await app.button('DONE').click();
  await check();
  await app.pressInPage('Succeed');
  await expect(app.text('Your new card has been saved.')).toBeVisible();

  await choose(app, 'My Querl$');
  app.fault({ path: PAY, status: 500, times: 1 });
  await pay(app, pin);
  await app.button('OK').click();
  await check();
  await payAgain(app, pin);
  await app.button('DONE').click();
  await check();
  expect(reports.join()).toContain('ADD_PAYMENT');
});

test('payment methods that failed to load are loaded again', async ({ app }) => {
  app.fault({ path: '/api/wallet/payment/methods', status: 500, times: 1 });
  await startAs(app, 'anil');
  await openPurchase(app, 'parking', anil);
  await expect(app.text('Something went wrong')).toBeVisible();
  await app.button(/^PAY /).click();
  await app.button(/^NO CARD SELECTED/).click();
  await expect(app.button(/4321$/)).toBeVisible();
  await expect(app.button('My Querl$')).toHaveCount(0);
});
