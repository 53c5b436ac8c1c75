import type { Locator, Page } from '@playwright/test';
import { demoUsers } from '../local-platform/demoUsers';
import { sendChatMessage } from '../local-platform/features/chat/conversations';
import { type Group, groups, tileId } from '../local-platform/features/home/homeContent';
import { type App, expect, stopClock, test } from './journey';

const { selma, johannes } = demoUsers;

const groupOf = (name: string) => groups.find(group => group.name === name) as Group;

test('greets the user with coins, banners, tiles and progress', async ({ app }) => {
  await app.startAs('selma');
  await expect(app.text('Hello Selma')).toBeVisible();
  await expect(app.button('My coins: 1,234.50')).toBeVisible();
  await expect(app.text('1/6').first()).toBeVisible();
  await expect(app.button('Spend & climb: 25%')).toContainText('N$1,500.00');

  // The banners keep turning, also after another scene has covered them.
  await tile(app, 'Electricity').click();
  await app.page.clock.runFor(6000);
  await app.back();
  await app.page.clock.runFor(2600);
  await expect(app.text('1/6').first()).not.toBeInViewport();
});

/** What tiles open, by their names. Of several tiles for the same scene, only one is tested. */
const scenesOfTiles = {
  'Airtime & Data': 'airtimeAndData',
  Electricity: 'electricity',
  'Velmo Eats': 'shop',
  Vouchers: 'vouchers',
  Loyalty: 'loyalty',
  SOS: 'sos',
  'Town guide': 'gridListPage',
  Win: 'winMenu',
  Water: 'water',
  DStv: 'dstv',
  Switch: 'editHomeScreen',
  More: 'morePage',
  Buy: 'buyMenu',
  Subscriptions: 'subscriptions',
  'My profile': 'editProfile',
  'Travel map': 'travelMap',
  Navigate: 'navigateMenu',
  Concierge: 'myOperator',
  Directory: 'contacts',
  Brochures: 'brochures',
  'Bid & Quote': 'quoteBidVelmo',
  Cab: 'cabVelmo',
  'Bakery am Markt': 'shopProduct',
  'Shop & Buy': 'marketPlace',
  'Doctor online': 'careviaHome',
  Lotto: 'lotto',
  'Spend & climb': 'CampaignLoyalty',
  'Town news': 'web',
};
const tabsOfTiles = {
  Pay: 'Pay',
  Parking: 'Pay',
  Merchants: 'Pay',
  Feed: 'Feed',
  Inbox: /^Inbox, /,
  Notifications: /^Inbox, /,
  Wallet: 'Wallet',
  'My vouchers': 'Wallet',
  'My coins': 'Wallet',
  History: 'Wallet',
};
const dialogsOfTiles = {
  'Market place': 'Choose an option',
  Travel: 'Choose an option',
  Shop: 'Choose an option',
  'Ask me': 'Ask me',
  'Ask Kalahari Tours': 'Chat',
  Redeem: 'Redeem a code',
};

/** A tile on the home screen. A banner may have the same name. */
const tile = (app: App, name: string) => app.scene('main').getByRole('button', { name, exact: true }).last();

test.describe('with all tiles on the home screen', () => {
  test.beforeEach(async ({ app }) => {
    app.platform.state.homeScreens.chosen.set(selma.id, groupOf('Everything'));
    await app.startAs('selma');
  });

  test('tiles open their scenes', async ({ app }) => {
    for (const [name, key] of Object.entries(scenesOfTiles)) {
      await tile(app, name).click();
      await expect(app.scene(key), name).toBeVisible();
      await app.back();
    }
  });

  test('tiles open tabs, dialogs and external pages', async ({ app }) => {
    for (const [name, label] of Object.entries(dialogsOfTiles)) {
      await tile(app, name).click();
      await expect(app.dialog(label), name).toBeVisible();
      await app.back();
    }
    for (const [name, label] of Object.entries(tabsOfTiles)) {
      await tile(app, name).click();
      await expect(app.tab(label), name).toHaveAttribute('aria-selected', 'true');
      await app.tab('Home').click();
    }
    const outside = app.page.waitForEvent('popup');
    await tile(app, 'Opening hours').click();
    await expect((await outside).getByText('Public holidays')).toBeVisible();
  });
});

test('banners and the options of "Choose an option" open their scenes', async ({ app }) => {
  await app.startAs('selma');
  const banner = (name: string) => app.button(name).first();

  await banner('Town news').click();
  await expect(app.scene('web')).toContainText('Town news');
  await app.button('Close').click();
  await banner('Braai weekend').click();
  await expect(app.scene('vouchers')).toBeVisible();
  await app.back();
  await banner('Market day').click();
  await expect(app.page.locator('video')).toBeVisible();
  await app.back();
  await expect(banner('Good morning')).toBeDisabled();

  const options = {
    Travel: {
      TravelMap: 'travelMap',
      Directory: 'contacts',
      Search: 'myOperator',
      Navigate: 'navigateMenu',
      Brochures: 'brochures',
      'Bid & Quote': 'quoteBidVelmo',
    },
    'Market place': { 'Shop & Buy': 'marketPlace', Auctions: 'marketPlace' },
    Shop: { 'Velmo Eats': 'shop', 'Velmo Store': 'shop' },
  };
  for (const [chooser, labels] of Object.entries(options)) {
    for (const [label, key] of Object.entries(labels)) {
      await tile(app, chooser).click();
      await app.dialog('Choose an option').getByRole('button', { name: label }).click();
      await expect(app.scene(key), label).toBeVisible();
      await app.back();
    }
  }
});

test('with two main scenes open, a message is counted and shown once, also after reconnecting', async ({
  app,
}) => {
  const { platform } = app;
  const write = (text: string) => {
    const [conversation] = platform.state.conversations;
    if (conversation) sendChatMessage(platform, conversation, johannes, text);
  };
  await app.startAs('selma');
  await expect(app.tab('Inbox, 2 unread')).toBeVisible();
  platform.state.conversations[0]?.unread.set(selma.id, 0);
  platform.state.unreadNotifications.set(selma.id, 4);
  await app.open('main');
  await expect(app.tab('Inbox, 4 unread')).toBeVisible();
  await expect(app.page.locator('[data-scene="main"]')).toHaveCount(2);
  const channels = () => [...platform.realtime.listeners].map(({ channels }) => [...channels]);
  await expect.poll(channels).toEqual([[`user-chat-channel-${selma.id}`]]);

  platform.realtime.disconnect();
  write('Nobody hears this.');
  await expect(app.tab('Inbox, 5 unread')).toBeVisible();
  await expect.poll(channels).toEqual([[`user-chat-channel-${selma.id}`]]);

  write('Are you at the market?');
  await expect(app.page.getByRole('status').getByText('Are you at the market?')).toBeVisible();
  await expect(app.tab('Inbox, 6 unread')).toBeVisible();
  await app.back();
  write('I am at the gate.');
  await expect(app.page.getByRole('status').getByText('I am at the gate.')).toBeVisible();
  await expect(app.tab('Inbox, 7 unread')).toBeVisible();
});

test('becoming a premium member updates the account and the home screen at once', async ({ app }) => {
  await app.startAs('johannes');
  const channel = `user-chat-channel-${johannes.id}`;
  await expect
    .poll(() => [...app.platform.realtime.listeners].some(({ channels }) => channels.has(channel)))
    .toBe(true);
  await app.open('water');
  const member = app.platform.state.accounts.users.find(({ id }) => id === johannes.id);
  Object.assign(member ?? {}, { premium_member: 1 });
  app.platform.state.homeScreens.chosen.set(johannes.id, groupOf('Bills only'));
  app.platform.publish(channel, 'account-update', {});
  await expect
    .poll(() => app.page.evaluate(() => JSON.parse(localStorage.getItem('account') ?? '{}')))
    .toMatchObject({ name: 'Johannes', premium_member: 1 });
  // An open scene stays open, and the home screen below it is updated.
  await app.page.clock.runFor(2000);
  await expect(app.scene('water')).toBeVisible();
  await app.back();
  await expect(tile(app, 'DStv')).toBeVisible();
  await expect(tile(app, 'Loyalty')).toHaveCount(0);
  await expect(app.page.locator('[data-scene="main"]')).toHaveCount(1);
});

test('in Mauritius there are no coins, not even if the home screen fails to load', async ({ app }) => {
  // One request comes from the splash, the other one from the home screen.
  app.fault({ path: '/api/app/1716/navigation', status: 500, times: 2 });
  await app.startAs('anil');
  await expect(app.text('Hello Anil')).toBeVisible();
  await expect(app.button(/My coins/)).toHaveCount(0);
  await app.button('TRY AGAIN').click();
  await expect(app.button('Electricity')).toBeVisible();
  await expect(app.button(/My coins/)).toHaveCount(0);
  await app.button('My badge').click();
  await expect(app.dialog('My badge').getByText('OR-')).toBeVisible();
  await expect(app.dialog('My badge').getByRole('button', { name: 'Redeem' })).toHaveCount(0);
});

test('the user can choose another home screen, or compose one of tiles in any order', async ({ app }) => {
  await app.startAs('selma');
  await tile(app, 'Switch').click();
  await app.page.getByRole('radio', { name: 'Everything as home' }).click();
  await expect(app.scene('editHomeScreen')).toHaveCount(0);
  // The home screen starts at its top, although "Switch" is further down.
  await expect(tile(app, 'Airtime & Data')).toBeInViewport();
  await tile(app, 'Switch').click();
  await app.page.getByRole('radio', { name: 'Bills only as home' }).click();
  await expect(app.scene('editHomeScreen')).toHaveCount(0);
  await expect(tile(app, 'Loyalty')).toHaveCount(0);
  await expect(tile(app, 'DStv')).toBeVisible();

  const { homeScreens } = app.platform.state;
  homeScreens.own.set(selma.id, ['Water', 'Pay'].map(tileId));
  await tile(app, 'Switch').click();
  await app.button('EDIT').click();
  const editor = app.scene('editHomeScreen');
  await expect(app.button('SAVE')).toHaveCount(0);
  await editor.getByRole('button', { name: 'Pay' }).click();
  // The second page of tiles loads at the end of the first one.
  await editor.getByRole('button', { name: 'My profile' }).scrollIntoViewIfNeeded();
  await editor.getByRole('button', { name: 'Lotto' }).click();
  await editor.getByRole('button', { name: 'Pay' }).click();
  await app.back();
  await tile(app, 'Switch').click();
  await app.button('EDIT').click();
  await expect(app.text("Your last changes aren't saved yet.")).toBeVisible();
  await app.button('SAVE').click();
  await app.page.getByRole('radio', { name: 'My own home as home' }).click();
  await expect(editor).toHaveCount(0);
  await expect(tile(app, 'Lotto')).toBeVisible();

  const names = app.scene('main').getByRole('button', { name: /^(Lotto|Water|Pay)$/ });
  expect(await names.allInnerTexts()).toEqual(['Water', 'Lotto', 'Pay']);
  await app.start();
  await expect(tile(app, 'Lotto')).toBeVisible();
  expect(await names.allInnerTexts()).toEqual(['Water', 'Lotto', 'Pay']);
});

test('tiles can be chosen while others are still loading', async ({ app }) => {
  await app.startAs('selma');
  await tile(app, 'Switch').click();
  app.fault({ path: '/api/app/1716/navigation/list', delay: 2000 });
  await app.button('EDIT').click();
  const editor = app.scene('editHomeScreen');
  for (const name of ['Pay', 'Water']) await editor.getByRole('button', { name, exact: true }).click();
  await expect(editor.getByRole('button', { name: 'Pay, 5' })).toBeVisible();
  await expect(editor.getByRole('button', { name: 'Water, 6' })).toBeVisible();
});

const LAST_TILES = '**/navigation/list?page=3';

/** The platform lists the user's own tiles first. Here they come on the last page. */
const putOwnLast = (page: Page) =>
  page.route('**/navigation/list?page=*', async route => {
    const url = route.request().url();
    const body = await (await route.fetch()).json();
    const other = await (
      await route.fetch({ url: url.replace(/\d$/, last => `${4 - Number(last)}`) })
    ).json();
    await route.fulfill({ json: { ...body, data: { ...body.data, data: other.data.data } } });
  });

for (const when of ['before it is saved', 'as it is saved'])
  test(`no tile can be added to a home screen that turns out to be full ${when}`, async ({ app, page }) => {
    const { own } = app.platform.state.homeScreens;
    const full = Array.from({ length: 11 }, (_, index) => tileId('Water') + index);
    own.set(selma.id, full);
    await app.startAs('selma');
    await putOwnLast(page);
    const sendOwn = await app.holdBack(LAST_TILES);
    await tile(app, 'Switch').click();
    await app.button('EDIT').click();
    const editor = app.scene('editHomeScreen');
    await editor.getByRole('button', { name: 'Merchants' }).click();
    if (when.startsWith('before')) {
      sendOwn();
      await editor.getByRole('button', { name: /, 11$/ }).waitFor();
    }
    await app.button('SAVE').click();
    sendOwn();
    await expect(app.text('You can choose 11.')).toBeVisible();
    await expect(editor.getByRole('button', { name: 'Merchants', exact: true })).toBeVisible();
    expect(own.get(selma.id)).toEqual(full);
  });

test("saving the home screen again after an error keeps the tiles that couldn't be reloaded", async ({
  app,
  page,
}) => {
  const { own } = app.platform.state.homeScreens;
  const few = [tileId('Water'), tileId('Lotto')];
  own.set(selma.id, few);
  await putOwnLast(page);
  await app.startAs('selma');
  await tile(app, 'Switch').click();
  await app.button('EDIT').click();
  const editor = app.scene('editHomeScreen');
  await editor.getByRole('button', { name: 'Lotto, 2' }).waitFor();
  await editor.getByRole('button', { name: 'Merchants' }).click();
  app.fault({ path: '/api/app/1716/navigation/update', drop: true, times: 1 });
  await page.route(LAST_TILES, route => route.abort(), { times: 1 });
  await app.button('SAVE').click();
  await expect(app.text('Something went wrong')).toBeVisible();
  await app.button('SAVE').click();
  await expect(app.text('Your home is saved.')).toBeVisible();
  expect(own.get(selma.id)).toEqual([...few, tileId('Merchants')]);
});

test('the current scene stays open when the choice of another home screen is saved late', async ({ app }) => {
  await app.startAs('selma');
  await tile(app, 'Switch').click();
  const { chosen } = app.platform.state.homeScreens;
  app.fault({ path: '/api/app/1716/navigation/group/*', delay: 500 });
  await app.page.getByRole('radio', { name: 'Bills only as home' }).click();
  await app.back();
  await tile(app, 'Electricity').click();
  await expect.poll(() => chosen.get(selma.id)?.name).toBe('Bills only');
  await expect(tile(app, 'Loyalty')).toHaveCount(0);
  await expect(app.scene('electricity')).toBeVisible();
});

/** Opens an alert and waits until it accepts taps, which it ignores at first. */
async function alertOver(app: App) {
  await app.alert('It covers the tiles');
  await app.button('OK').waitFor();
  await app.page.clock.runFor(1500);
}

const centerOf = async (locator: Locator) => {
  const box = await locator.boundingBox();
  if (!box) throw new Error('It is out of sight.');
  return [box.x + box.width / 2, box.y + box.height / 2] as const;
};

test('a double tap on a tile presses nothing in the scene that it opens', async ({ app, page }) => {
  await app.startAs('selma');
  await tile(app, 'Switch').scrollIntoViewIfNeeded();
  const place = await centerOf(tile(app, 'Switch'));
  const tap = () => page.mouse.click(...place);
  // Stop the clock, so that the second tap comes at once, however long the scene takes.
  await stopClock(page);
  await tap();
  const everyday = page.getByRole('radio', { name: 'Everyday as home' });
  await expect(everyday).toBeChecked();
  await tap();
  await page.clock.resume();
  await expect(everyday).toBeChecked();
});

for (const reducedMotion of ['reduce', 'no-preference'] as const)
  test(`a double tap on the button of an alert presses nothing below it (motion: ${reducedMotion})`, async ({
    app,
    page,
  }) => {
    await page.emulateMedia({ reducedMotion });
    await app.startAs('selma');
    await tile(app, 'Velmo Eats').waitFor();
    await stopClock(page);
    for (const gap of [30, 150, 300]) {
      await alertOver(app);
      const place = await centerOf(app.button('OK'));
      await page.mouse.click(...place);
      await page.clock.runFor(gap);
      await page.mouse.click(...place);
      await page.clock.runFor(500);
      await expect(app.button('OK')).toHaveCount(0);
      await expect(app.scene('shop')).toHaveCount(0);
    }
  });

test('after an alert a second Enter is ignored, but a tap after Back and holding the SOS button work', async ({
  app,
  page,
}) => {
  await app.startAs('selma');
  await tile(app, 'Velmo Eats').focus();
  await stopClock(page);
  await alertOver(app);
  await app.button('OK').focus();
  await page.keyboard.press('Enter');
  await expect(tile(app, 'Velmo Eats')).toBeFocused();
  await page.keyboard.press('Enter');
  await page.clock.runFor(500);
  await expect(app.scene('shop')).toHaveCount(0);

  await alertOver(app);
  await app.back();
  await page.mouse.click(...(await centerOf(tile(app, 'SOS'))));
  const sos = app.button('SOS: hold for 5 seconds');
  await sos.waitFor();
  await alertOver(app);
  await page.mouse.click(...(await centerOf(app.button('OK'))));
  await page.mouse.move(...(await centerOf(sos)));
  await page.mouse.down();
  await page.clock.runFor(1100);
  await expect(app.text('Keep holding: 4')).toBeVisible();
  await page.mouse.up();
});

test('the previous home screen stays selected if choosing another one fails', async ({ app }) => {
  await app.startAs('selma');
  await app.open('editHomeScreen');
  const mark = (name: string) => app.page.getByRole('radio', { name: `${name} as home` });
  await expect(mark('Everyday')).toBeChecked();
  app.fault({ path: '/api/app/1716/navigation/group/*', status: 500 });
  await mark('Rewards').click();
  await expect(app.text('Something went wrong')).toBeVisible();
  await expect(mark('Everyday')).toBeChecked();
  app.platform.state.faults = [];
  await app.button('Coming soon').click();
  await expect(app.text('Coming soon is not available yet.')).toBeVisible();
});

test('the badge menu redeems a code, and signing out works without a connection', async ({ app }) => {
  let canSignIn = false;
  app.page.on('requestfinished', request => {
    canSignIn ||= request.url().includes('LoginContainer');
  });
  await app.startAs('selma');
  await app.button('My badge').click();
  await app.dialog('My badge').getByRole('button', { name: 'Redeem' }).click();
  const redeem = app.dialog('Redeem a code');
  await redeem.getByRole('textbox').fill('wrong');
  await redeem.getByRole('button', { name: 'REDEEM' }).click();
  await app.button('OK').click();
  await redeem.getByRole('textbox').fill('WELCOME');
  await redeem.getByRole('button', { name: 'REDEEM' }).click();
  await expect(app.text('25 Querl$ are yours!')).toBeVisible();
  await app.button('DONE').click();

  await app.button('Settings').click();
  await app.button('Signout').click();
  while (!canSignIn) await app.page.clock.runFor(1000);
  await app.page.context().setOffline(true);
  await app.button('SIGN ME OUT').click();
  await expect(app.field('Your password')).toBeVisible();
  await app.page.context().setOffline(false);
  // The next user must not start with this user's home screen.
  expect(await app.page.evaluate(() => localStorage.getItem('navigationInfo'))).toBeNull();
  await app.start();
  await expect(app.scene('InitialScreen')).toBeVisible();
});

test("a late response to a redeemed code doesn't close a dialog that was opened meanwhile", async ({
  app,
}) => {
  await app.startAs('selma');
  app.fault({ path: '/api/user/code/redeem', delay: 3000 });
  await tile(app, 'Redeem').click();
  const redeem = app.dialog('Redeem a code');
  await redeem.getByRole('textbox').fill('WELCOME');
  await redeem.getByRole('button', { name: 'REDEEM' }).click();
  await app.back();
  await tile(app, 'Ask me').click();
  await expect(app.text('25 Querl$ are yours!')).toBeVisible();
  await app.button('DONE').click();
  await expect(app.dialog('Ask me')).toBeVisible();
});

test('sending a first message opens the new conversation', async ({ app }) => {
  await app.startAs('selma');
  await tile(app, 'Ask me').click();
  const ask = app.dialog('Ask me');
  await ask.getByRole('textbox').fill('Where can I buy bread?');
  await ask.getByRole('button', { name: 'Send' }).click();
  await expect(app.scene('chat')).toBeVisible();
  await app.back();
  await expect(ask).toHaveCount(0);
  const newest = app.platform.state.conversations.at(-1);
  expect(newest?.messages).toContainEqual(
    expect.objectContaining({ userId: selma.id, message: 'Where can I buy bread?' }),
  );
});

test('a page of items opens other pages in place, and tabs in a new main scene', async ({ app }) => {
  await app.startAs('selma');
  await tile(app, 'Town guide').click();
  const page = app.scene('gridListPage');
  await page.getByRole('button', { name: 'Sights' }).click();
  await expect(page.getByRole('heading')).toHaveText('Sights');
  await page.getByRole('button', { name: 'Around town' }).click();
  await page.getByRole('button', { name: 'Parking' }).click();
  await expect(app.tab('Pay')).toHaveAttribute('aria-selected', 'true');
  await app.tab('Home').click();
  await tile(app, 'Town guide').click();
  await expect(page.getByRole('button', { name: 'Sights' })).toBeVisible();
  await app.back();
  await app.back();
  await expect(page.getByRole('heading')).toHaveText('Around town');
  await expect(page.getByRole('button', { name: 'Parking' })).toBeVisible();
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(tile(app, 'Town guide')).toBeVisible();
});

test('link pages open their sub-pages, and Close leads back to the page above', async ({ app }) => {
  await app.startAs('selma');
  await tile(app, 'More').click();
  const scene = app.scene('morePage');
  const title = scene.getByRole('heading');
  const close = scene.getByRole('button', { name: 'Close' });
  for (const name of ['Visitors', 'Where to sleep', 'House rules']) {
    await scene.getByRole('button', { name }).click();
    await expect(title).toHaveText(name);
  }
  // Opening the pages of another business doesn't change which page is open here.
  await app.open('morePage', { app_id_value: 2100 });
  await scene.getByRole('button', { name: 'Visitors' }).click();
  await expect(title).toHaveText('Visitors');
  await app.back();
  await expect(title).toHaveText('House rules');
  for (const name of ['Where to sleep', 'Visitors', 'Quenzo Town']) {
    await close.click();
    await expect(title).toHaveText(name);
  }
  await scene.getByRole('button', { name: 'Clubs' }).click();
  await expect(scene.getByText('No page found')).toBeVisible();
  await close.click();
  await expect(title).toHaveText('Quenzo Town');
  await close.click();
  await expect(app.scene('main')).toBeVisible();
});

test('the home screen can be used before its pictures are loaded, and when requests fail', async ({
  app,
}) => {
  await app.page.route('**/cdn/image/**', () => {});
  app.fault({ path: '/api/wallet/*', status: 500 });
  app.fault({ path: '/api/rewards/*', drop: true });
  app.fault({ path: '/api/user/notifications/unread', drop: true });
  app.fault({ path: '/chat/*', status: 500 });
  await app.startAs('selma');
  await app.button('OK').click();
  await tile(app, 'Electricity').click();
  await expect(app.scene('electricity')).toBeVisible();
  await app.back();

  // If a reload fails, the old content stays.
  app.fault({ path: '/api/app/*', drop: true });
  await app.tab('Feed').click();
  await app.tab('Home').click();
  await expect(app.text('Something went wrong')).toBeVisible();
  await tile(app, 'Electricity').click();
  await expect(app.scene('electricity')).toBeVisible();
});

test('the introduction shows at the first start only', async ({ app }) => {
  await app.startAs('selma');
  await app.page.evaluate(() => localStorage.removeItem('firstLaunch'));
  await app.start();
  await expect(app.dialog('Introduction')).toContainText('Welcome to Orvan App');
  await app.button("Don't Show Again").click();
  await app.button('DONE').click();
  await expect(app.text('Location permission revoked by user.')).toBeVisible();
  await app.start();
  await expect(app.button('Electricity')).toBeVisible();
  await expect(app.dialog('Introduction')).toHaveCount(0);
});
