import type { Page } from '@playwright/test';
import type { Fault } from '../local-platform/faults';
import { version } from '../package.json';
import { scenes } from '../src/app/scenes';
import type { SceneKey } from '../src/core/navigation/scenes';
import { demoUsers, expect, test } from './journey';
import { sceneSamples } from './sceneSamples';

test('the splash opens the main scene for a signed-in user, also after a restart', async ({ app }) => {
  await app.start();
  await expect(app.scene('InitialScreen')).toBeVisible();

  await app.startAs('selma');
  await expect(app.scene('main')).toBeVisible();
  await app.start();
  await expect(app.scene('main')).toBeVisible();
});

test('the data of the home screen loads once, during the splash, and its notices show after the splash', async ({
  app,
  page,
}) => {
  app.platform.state.homeScreens.outdated = true;
  const countRequests = (path: string) =>
    app.platform.state.requests.filter(request => request.path.includes(path)).length;
  await app.storeSignIn('selma');
  await app.load();
  await expect.poll(() => [countRequests('/navigation'), countRequests('/balance')]).toEqual([1, 1]);
  await expect(app.scene('splash')).toBeVisible();
  await app.passSplash();
  await expect(page.getByRole('alertdialog')).toContainText('update');
  expect(app.platform.state.requests.map(({ query }) => query.app_version)).toContain(version);
  await expect(app.text('1,234.50')).toBeVisible();
  expect([countRequests('/navigation'), countRequests('/balance')]).toEqual([1, 1]);
});

test('offline, a signed-in user waits on the splash until the network is back', async ({ app, page }) => {
  await app.storeSignIn('selma');
  await app.load();
  await page.context().setOffline(true);
  await expect(app.text('No Internet Connection')).toBeVisible();
  await app.passSplash();
  await expect(app.scene('splash')).toBeVisible();

  await page.context().setOffline(false);
  await expect(app.scene('main')).toBeVisible();
  await expect(app.text('No Internet Connection')).toBeHidden();
});

test('a link opens its target once for a signed-in user, and does nothing for anyone else', async ({
  app,
  page,
}) => {
  const follow = (link: string) =>
    page.evaluate(hash => {
      location.hash = hash;
    }, link);
  await app.start();
  await expect(app.scene('InitialScreen')).toBeVisible();
  await follow('vouchers/77');
  // The application has read the link and removed it from the address.
  await expect(page).toHaveURL(/[^7]$/);
  await expect(app.scene('main')).toHaveCount(0);

  await app.startAs('selma');
  await expect(app.scene('main')).toBeVisible();
  await follow('vouchers/77');
  await expect(app.scene('vouchers')).toBeVisible();
  await app.back();
  await app.tab('Wallet').click();
  await app.tab('Home').click();
  await page.clock.runFor(1000);
  await expect(app.scene('vouchers')).toHaveCount(0);
});

const failures: [string, Omit<Fault, 'path'>][] = [
  ['a server error', { status: 500 }],
  ['a broken response', { broken: true }],
  ['no response', { drop: true }],
];

test('the user can sign in again after any kind of error', async ({ app }) => {
  for (const [, fault] of failures) app.fault({ path: '/api/v2/user/login', times: 1, ...fault });
  await app.start();
  await app.open('login');
  await app.signIn(demoUsers.selma.email);
  for (const _ of failures) {
    await app.button('OK').click();
    await app.button('SIGN IN').click();
  }
  await expect(app.scene('main')).toBeVisible();
});

for (const [name, fault] of failures) {
  test(`the application shows a message and stays usable if every request ends with ${name}`, async ({
    app,
    page,
  }) => {
    await app.storeSignIn('selma');
    app.fault({ path: '/api/*', ...fault });
    app.fault({ path: '/chat/*', ...fault });
    await app.start();
    await expect(app.text('Something went wrong').first()).toBeVisible();
    await app.button('OK').click();
    await app.open('CMSPages');
    await page.goBack();
    await expect(app.scene('main')).toBeVisible();
  });
}

test("a refused token ends the session once, and the next user sees none of the previous user's data", async ({
  app,
}) => {
  await app.storeSignIn('selma');
  app.fault({ path: '/api/*', status: 401 });
  await app.start();
  await expect(app.text('Unauthorized')).toBeVisible();
  await expect(app.scene('login')).toBeVisible();
  const { faults, requests } = app.platform.state;
  expect(requests.filter(({ path }) => path === '/api/user/logout')).toHaveLength(1);

  faults.length = 0;
  await app.signIn(demoUsers.anil.email);
  await expect(app.text('Hello Anil')).toBeVisible();
  await expect(app.text(/Selma/)).toHaveCount(0);
});

test('a second tab follows when another user signs in', async ({ app, page, context }) => {
  await app.startAs('selma');
  const other = await context.newPage();
  await other.goto(page.url());
  await page.clock.fastForward(3000);
  await expect(other.getByText('Hello Selma')).toBeVisible();

  await app.button('My badge').click();
  await app.button('Settings').click();
  await app.button('Signout').click();
  await app.button('SIGN ME OUT').click();
  await app.signIn(demoUsers.anil.email);
  await expect(app.text('Hello Anil')).toBeVisible();
  await other.getByRole('img', { name: 'quenzo' }).waitFor();
  await page.clock.fastForward(3000);
  await expect(other.getByText('Hello Anil')).toBeVisible();
  await expect(app.text('Hello Anil')).toBeVisible();
});

test('every scene opens without an error', async ({ app, page }) => {
  const errors: string[] = [];
  page.on('pageerror', error => errors.push(error.message));
  page.on('console', message => {
    const isFault = message.type() === 'error' && !message.text().startsWith('Failed to load resource');
    if (isFault) errors.push(message.text());
  });
  await app.startAs('selma');
  await expect(app.scene('main')).toBeVisible();
  // The splash comes last, because it opens another scene by itself.
  for (const key of (Object.keys(scenes) as SceneKey[]).reverse()) {
    await app.open(key, sceneSamples[key], 'reset');
    await page.waitForFunction(key => {
      const scene = document.querySelector(`[data-scene="${key}"]`);
      return scene && !scene.querySelector('[data-testid="arriving"]');
    }, key);
    expect(errors, key).toEqual([]);
  }
});

const waysBack: [string, (page: Page) => Promise<unknown>][] = [
  ['Escape', page => page.keyboard.press('Escape')],
  ["the browser's Back", page => page.goBack()],
];

for (const [name, goBack] of waysBack) {
  test(`${name} closes an alert, then a modal, then the scene, and stays in the application`, async ({
    app,
    page,
  }) => {
    await app.start();
    await app.open('login');
    await app.button(/dial code/i).click();
    const picker = page.getByRole('dialog', { name: 'Country' });
    await expect(picker).toBeVisible();
    await app.alert('Good news');
    const alert = page.getByRole('alertdialog', { name: 'Good news' });
    await expect(alert).toBeVisible();
    await page.clock.fastForward(500);

    await goBack(page);
    await expect(alert).toBeHidden();
    await expect(picker).toBeVisible();
    await goBack(page);
    await expect(picker).toBeHidden();
    await expect(app.scene('login')).toBeVisible();
    await goBack(page);
    await expect(app.scene('InitialScreen')).toBeVisible();

    await goBack(page);
    await goBack(page);
    await expect(app.scene('InitialScreen')).toBeVisible();

    await page.reload();
    await app.passSplash();
    await app.open('CMSPages');
    await goBack(page);
    await expect(app.scene('InitialScreen')).toBeVisible();
    await goBack(page);
    await expect(app.scene('InitialScreen')).toBeVisible();
  });
}

test("the browser's Back closes a web page at once, however many pages it has led to", async ({
  app,
  page,
}) => {
  await page.route('https://bank.example/*', route => {
    const next = Number(route.request().url().slice(-1)) + 1;
    const body = next < 4 ? `<a href="/${next}">Next</a>` : 'The end';
    return route.fulfill({ contentType: 'text/html', body });
  });
  const frame = page.frameLocator('iframe');
  const readOn = async () => {
    await app.open('web', { url: 'https://bank.example/1' });
    // A page without a title shows its host, so that nobody takes it for a page of the application.
    await expect(app.scene('web').getByRole('heading')).toHaveText('bank.example');
    for (const _page of [2, 3]) await frame.getByText('Next').click();
    await expect(frame.getByText('The end')).toBeVisible();
  };
  await app.startAs('selma');
  await app.button('Water').waitFor();
  await app.open('contacts');
  await readOn();
  await page.goBack();
  await expect(app.scene('web')).toHaveCount(0);

  await readOn();
  await app.button('Close').click();
  await expect(app.scene('web')).toHaveCount(0);
  await page.goBack();
  await expect(app.scene('contacts')).toHaveCount(0);
  await expect(app.scene('main')).toBeVisible();
});

test('an alert can be closed by a user who keeps tapping', async ({ app, page }) => {
  await app.startAs('selma');
  await app.alert('Good morning');
  const ok = await app.button('OK').boundingBox();
  if (!ok) throw new Error('The alert has no button.');
  await expect(async () => {
    await page.mouse.click(ok.x + ok.width / 2, ok.y + ok.height / 2);
    await expect(app.text('Good morning')).toBeHidden({ timeout: 100 });
  }).toPass({ intervals: [100], timeout: 5_000 });
});

test('a dialog keeps the focus inside, and gives it back when it closes', async ({ app, page }) => {
  await app.start();
  await app.open('login');
  const opener = app.button(/dial code/i);
  await opener.focus();
  await page.keyboard.press('Enter');
  const picker = page.getByRole('dialog', { name: 'Country' });
  await expect(picker.locator(':focus')).toBeVisible();

  await app.alert('Good news');
  const alert = page.getByRole('alertdialog');
  for (let presses = 0; presses < 4; presses += 1) {
    await page.keyboard.press('Tab');
    await expect(page.locator(':focus').and(page.locator('[inert] *'))).toHaveCount(0);
  }
  await alert.getByRole('button').press('Enter');
  await expect(picker.locator(':focus')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(opener).toBeFocused();
});

test('after a dialog has crashed, the user can go back or try again', async ({ app }) => {
  const data = [{ id: 1, name: {}, image_name: '' }];
  app.fault({ path: '/api/public/medical-aid/providers', body: { success: true, data }, times: 1 });
  await app.startAs('selma');
  await app.button('SOS').waitFor();
  await app.open('CompleteProfile');
  await app.button(/^MEDICAL AID PROVIDER/).click();
  await expect(app.button('GO BACK')).toBeVisible();
  await app.button('TRY AGAIN').click();
  await app.button(/^MEDICAL AID PROVIDER/).click();
  await expect(app.text('Nammed')).toBeVisible();
  await app.back();
  await app.back();
  await expect(app.text('1,234.50')).toBeVisible();
});

test('a scene whose code fails to load can be loaded again, and loads by itself when the connection is back', async ({
  app,
}) => {
  await app.start();
  await expect(app.scene('InitialScreen')).toBeVisible();
  app.fault({ path: '/_expo/*', drop: true });
  await app.open('login');
  await expect(app.scene('login').getByRole('alert')).toBeVisible();
  app.platform.state.faults.length = 0;
  await app.button('TRY AGAIN').click();
  await expect(app.button('SIGN IN')).toBeVisible();

  await app.page.context().setOffline(true);
  await app.text('No Internet Connection').waitFor();
  await app.open('ForgotPassword');
  await expect(app.scene('ForgotPassword').getByRole('alert')).toBeVisible();
  await app.page.context().setOffline(false);
  await expect(app.button('NEXT')).toBeVisible();
});

test('after a release TRY AGAIN loads the new code, but not during an SOS or a payment', async ({
  app,
  page,
}) => {
  await app.startAs('selma');
  await expect(app.scene('main')).toBeVisible();
  let loads = 0;
  page.on('load', () => {
    loads += 1;
  });
  const start = await (await page.request.get(page.url())).text();
  const released = start.replace(/(index-)\w+/, '$1ffff');
  let response = { status: 200, body: '' };
  let requestCount = 0;
  await page.route(page.url(), (route, request) => {
    if (request.isNavigationRequest()) return route.continue();
    requestCount += 1;
    return route.fulfill({ ...response, contentType: 'text/html' });
  });
  app.fault({ path: '/_expo/static/js/web/Lotto*', status: 404 });
  await app.open('lotto');
  const alert = app.scene('lotto').getByRole('alert');
  const tryAgain = async (status: number, body: string) => {
    response = { status, body };
    const before = requestCount;
    await alert.getByRole('button', { name: 'TRY AGAIN' }).click();
    await expect.poll(() => requestCount).toBe(before + 1);
  };
  const marks = JSON.stringify([{ id: 'one', userId: demoUsers.selma.id, time: Date.now() }]);

  // None of these three is a new release: an error, the page of a public Wi-Fi, and the same files with a query.
  await tryAgain(503, released);
  await tryAgain(200, '<script src="/portal/index-1234.js"></script>Welcome to our network');
  await tryAgain(200, start.replaceAll('.js"', '.js?visit=2"'));
  for (const key of ['openSos', 'unsettledPayments']) {
    await page.evaluate(([key, marks]) => localStorage.setItem(key, marks), [key, marks] as const);
    await tryAgain(200, released);
    await expect(alert).toBeVisible();
    await page.evaluate(key => localStorage.removeItem(key), key);
  }
  // After a reconnect the code is requested again, but only a tap may reload the page.
  const code = page.waitForResponse('**/Lotto*');
  await page.context().setOffline(true);
  await app.text('No Internet Connection').waitFor();
  await page.context().setOffline(false);
  await code;
  await tryAgain(503, released);
  expect(loads).toBe(0);

  await tryAgain(200, released);
  await expect.poll(() => loads).toBe(1);
});
