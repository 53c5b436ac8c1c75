import type { Locator } from '@playwright/test';
import { type App, demoUsers, expect, test } from './journey';

const GROUP = 804;

interface Case {
  /** Goes to where the form can be opened, and opened again. */
  start?: (app: App) => Promise<unknown>;
  open: (app: App) => Promise<unknown>;
  write?: (app: App) => Promise<unknown>;
  button: (app: App) => Locator;
  path: string;
  /** Appears once the request has succeeded. */
  end: (app: App) => Locator;
}

const cases: Record<string, Case> = {
  'a comment': {
    start: app => app.tab('Feed').click(),
    open: app =>
      app
        .button(/^Comment/)
        .first()
        .click(),
    write: app => app.page.getByPlaceholder('Write a comment...').fill('Rye, please!'),
    button: app => app.button('Send'),
    path: '/api/feed/',
    end: app => app.text('Your comment has been sent.'),
  },
  'a rescue friend': {
    async start(app) {
      await app.open('sos');
      await app.button('ADD MEDICAL INFO').click();
    },
    open: app => app.button('Add a Rescue Friend').click(),
    async write(app) {
      const entry = { NAME: 'Hilma', RELATION: 'Aunt', 'Phone number': '0817654321' };
      for (const [name, text] of Object.entries(entry)) await app.field(name).fill(text);
    },
    button: app => app.button('SAVE').last(),
    path: '/api/user/kin/add',
    end: app => app.text('Hilma is saved.'),
  },
  'a request for a quote': {
    open: app => app.open('quoteBidVelmo', {}),
    async write(app) {
      await app.button(/^SELECT TOWN/).click();
      await app.page.getByRole('checkbox', { name: 'Windhoek', exact: true }).click();
      await app.back();
      await app.field('NAME YOUR REQUEST').fill('Forty rolls');
      await app.field('ADD A MESSAGE').fill('For Friday');
    },
    button: app => app.button('Submit'),
    path: '/api/bidquote/create',
    end: app => app.text('Your request has been sent.'),
  },
  'a milestone': {
    async open(app) {
      await app.open('chat', { channelInboxId: GROUP, userId: demoUsers.selma.id });
      await app.tab('Milestones').click();
      await app.button('Create new milestone').click();
    },
    write: app => app.field('Name the milestone').fill('Fire'),
    button: app => app.button('CREATE'),
    path: '/chat/groupchat/milestones/add',
    end: app => app.text('Your milestone has been created.'),
  },
  'a profile': {
    open: app => app.open('editProfile'),
    write: app => app.field('NAME').fill('Selma Ndahafa'),
    button: app => app.button('SAVE CHANGES'),
    path: '/api/user/update',
    end: app => app.text('Profile successfully updated'),
  },
  'a neighbourhood watch': {
    async open(app) {
      await app.open('sos');
      await app.tab('Neighborhood Watch').click();
    },
    button: app => app.button(/^Katutura/),
    path: '/api/app/sos/service/',
    end: app => app.button(/^Katutura.*Tap to Disconnect/),
  },
  'the heart of a listing': {
    open: app => app.open('marketPlace', { selectedMarketplaceType: 3 }),
    button: app => app.button(/my favourites$/).last(),
    path: '/api/marketplace/listing/favourite',
    end: app => app.button(/^Remove .* my favourites$/),
  },
};

for (const [what, { start, open, write, button, path, end }] of Object.entries(cases))
  test(`${what}: one request is sent, even if the user leaves, comes back and taps again`, async ({
    app,
    page,
  }) => {
    const sent: string[] = [];
    page.on('request', request => {
      const { pathname } = new URL(request.url());
      if (request.method() === 'POST' && pathname.startsWith(path)) sent.push(pathname);
    });
    // Click the element directly, because a progress overlay may cover it.
    const press = () => button(app).evaluate((pressed: HTMLElement) => pressed.click());
    await app.startAs('selma');
    await start?.(app);
    await open(app);
    await write?.(app);
    app.fault({ method: 'POST', path: `${path}*`, delay: 2000 });
    await press();
    await expect.poll(() => sent.length).toBe(1);
    await app.back();
    await open(app);
    await press();
    await expect(end(app)).toBeVisible();
    expect(sent).toHaveLength(1);
  });

interface Meanwhile {
  /** Goes to where the dialog can be opened. */
  start: (app: App) => Promise<unknown>;
  open: (app: App) => Promise<unknown>;
  field: string;
  texts: [sent: string, next: string];
  button: string;
  path: string;
  /** The message about the first text. */
  told: string | RegExp;
}

const dialogs: Record<string, Meanwhile> = {
  bid: {
    start: app =>
      app
        .open('marketPlace', { selectedMarketplaceType: 3 })
        .then(() => app.button('Open Station wagon').click()),
    open: app => app.button('Bid').click(),
    field: 'YOUR BID',
    texts: ['150000', '160000'],
    button: 'PLACE BID',
    path: '/api/listing/bid',
    told: /Your bid of .* stands/,
  },
  PIN: {
    async start(app) {
      await app.open('paymentSecurity');
      await app.button('EDIT PIN').click();
      await app.button('SEND OTP').click();
      await app.text(/^We sent a code/).waitFor();
      await app.back();
    },
    async open(app) {
      await app.button('EDIT PIN').click();
      await app.field('OTP').fill(app.code());
    },
    field: 'PIN',
    texts: ['04711', '05822'],
    button: 'SAVE NEW PIN',
    path: '/api/user/pin/update',
    told: 'Your payment PIN is set.',
  },
  code: {
    start: app => app.button('My badge').click(),
    open: app => app.dialog('My badge').getByRole('button', { name: 'Redeem' }).click(),
    field: 'Code',
    texts: ['WELCOME', 'SECOND'],
    button: 'REDEEM',
    path: '/api/user/code/redeem',
    told: '25 Querl$ are yours!',
  },
  'code in the wallet': {
    start: app => app.tab('Wallet').click(),
    async open(app) {
      await app.button('Cards and coins').click();
      await app.button('REDEEM').click();
    },
    field: 'Code',
    texts: ['WELCOME', 'SECOND'],
    button: 'REDEEM',
    path: '/api/user/code/redeem',
    told: '25 Querl$ are yours!',
  },
};

for (const [what, { start, open, field, texts, button, path, told }] of Object.entries(dialogs))
  test(`the response to one ${what} doesn't clear the next one, which the user is already entering`, async ({
    app,
  }) => {
    await app.startAs('selma');
    await start(app);
    app.fault({ path, delay: 2000 });
    await open(app);
    await app.field(field).fill(texts[0]);
    await app.button(button).last().click();
    await app.back();
    await open(app);
    await app.field(field).fill(texts[1]);
    await expect(app.text(told)).toBeVisible();
    await expect(app.field(field)).toHaveValue(texts[1]);
  });

interface Stored {
  start: (app: App) => Promise<unknown>;
  open: (app: App) => Promise<unknown>;
  change: (app: App) => Promise<unknown>;
  path: string;
  told: string;
  /** Where the form shows the change. */
  changed: (app: App) => Locator;
}

const records: Record<string, Stored> = {
  'the notes of a visit': {
    async start(app) {
      await app.startAs('frieda');
      await app.open('careviaHome', { user_type: 'doctor' });
      await app.button(/^Ongoing/).click();
    },
    open: app => app.button('Write notes').click(),
    change: app => app.field('Consultation Note').fill('Rest for three days.'),
    path: '/carevia/api/appointments/5101/edit_consultation',
    told: 'Your notes are saved.',
    changed: app => app.scene('careviaConsultationNote').getByText('Rest for three days.'),
  },
  'a rescue friend': {
    async start(app) {
      await app.startAs('selma');
      await app.open('sos');
      await app.button('ADD MEDICAL INFO').click();
    },
    open: app => app.button('Edit Ndapewa Amutenya').click(),
    change: app => app.field('RELATION').fill('Aunt'),
    path: '/api/user/kin/update*',
    told: 'Ndapewa Amutenya is saved.',
    changed: app => app.page.locator('input[value=Aunt]'),
  },
  "the user's own home screen": {
    start: app => app.startAs('selma'),
    async open(app) {
      await app.open('editHomeScreen', {});
      await app.button('EDIT').click();
    },
    change: app => app.scene('editHomeScreen').getByRole('button', { name: 'Merchants' }).click(),
    path: '/api/app/1716/navigation/update',
    told: 'Your home is saved.',
    changed: app => app.button(/^Merchants, \d/),
  },
};

for (const [what, { start, open, change, path, told, changed }] of Object.entries(records))
  test(`opening ${what} again during saving shows the saved changes`, async ({ app }) => {
    await start(app);
    await open(app);
    await change(app);
    app.fault({ path, delay: 2000 });
    await app.button('SAVE').click();
    await app.back();
    await open(app);
    await expect(app.text(told)).toBeVisible();
    await expect(changed(app)).toBeVisible();
    await expect(app.text("Your last changes aren't saved yet.")).toHaveCount(0);
  });

test('while the notes of a visit take long to save, they can be read and changed, but not saved again', async ({
  app,
}) => {
  await app.startAs('frieda');
  await app.open('careviaHome', { user_type: 'doctor' });
  await app.button(/^Ongoing/).click();
  const notes = app.field('Consultation Note');
  const save = app.button('SAVE');
  const release = await app.holdBack('**/edit_consultation');
  await app.button('Write notes').click();
  await notes.fill('Rest.');
  await save.click();
  await app.page.clock.runFor(5000);
  await expect(save).toBeDisabled();
  await notes.click();
  await app.back();
  await app.button('Write notes').click();
  await expect(save).toBeDisabled();
  // The platform may have saved them already.
  await expect(app.button('Undo the changes')).toBeDisabled();
  await notes.click();
  await notes.fill('Rest for three days.');
  release();
  await save.click();
  const stored = () => app.platform.state.carevia.bookings[0]?.consultation_notes;
  await expect.poll(stored).toBe('Rest for three days.');
  await expect(notes).toHaveValue('Rest for three days.');
});

test('a name that is changed back while the profile is being saved stays as it was entered', async ({
  app,
}) => {
  await app.startAs('selma');
  await app.open('editProfile');
  const name = app.field('NAME');
  const before = await name.inputValue();
  await name.fill('Selma Ndahafa');
  app.fault({ path: '/api/user/update*', delay: 1500 });
  await app.button('SAVE CHANGES').click();
  await name.fill(before);
  await expect(app.text('Profile successfully updated')).toBeVisible();
  await expect(name).toHaveValue(before);
  await expect(app.button('SAVE CHANGES')).toBeVisible();
});

test('a profile that is saved after the user has left keeps what another device has changed', async ({
  app,
}) => {
  await app.startAs('selma');
  await app.open('editProfile');
  const surname = app.field('SURNAME');
  const before = await surname.inputValue();
  for (const name of ['Shaanika', before]) await surname.fill(name);
  await app.field('NAME').fill('Selma Ndahafa');
  const release = await app.holdBack('**/api/user');
  await app.button('SAVE CHANGES').click();
  await app.back();
  const held = app.platform.state.accounts.users.find(({ id }) => id === demoUsers.selma.id);
  Object.assign(held ?? {}, { last_name: 'Amutenya' });
  release();
  await expect(app.text('Profile successfully updated')).toBeVisible();
  await app.open('editProfile');
  await expect(surname).toHaveValue('Amutenya');
  await expect(app.button('SAVE CHANGES')).toHaveCount(0);
});

const loadedScenes: Record<string, { paths: string[]; open?: (app: App) => Promise<unknown> }> = {
  'the home screen': { paths: ['/api/app/1716/navigation', '/api/user/notifications/unread'] },
  'the wallet': { paths: ['/api/wallet/payment/methods'], open: app => app.open('walletPage') },
  'the list of coins': { paths: ['/api/wallet/querls/balance'], open: app => app.open('querlReward') },
  'a conversation': {
    paths: ['/chat/api/getallchat/*'],
    open: app => app.open('chat', { channelInboxId: GROUP, userId: demoUsers.selma.id }),
  },
  'the cart of a shop': {
    paths: ['/api/ecommerce/2101/cart'],
    open: app => app.open('shopProduct', { selectedBusinessId: 2101 }),
  },
  'the code of a scene': {
    paths: ['/_expo/static/js/web/VouchersContainer*'],
    open: app => app.open('vouchers'),
  },
};

for (const [what, { paths, open }] of Object.entries(loadedScenes))
  test(`no error shows in the SOS scene if ${what} below it fails to load`, async ({ app, page }) => {
    for (const path of paths) app.fault({ path, status: 500 });
    const release = await app.holdBack(new RegExp(paths.join('|')));
    // Once connected, the application would request the notifications again.
    await page.routeWebSocket(/./, () => {});
    await app.startAs('selma');
    await open?.(app);
    await app.open('sos');
    await app.button(/^SOS/).waitFor();
    release();
    // Covered scenes aren't visible, but are updated.
    await expect(app.text('TRY AGAIN')).toBeAttached();
    expect(await app.text('Something went wrong').filter({ visible: true }).count()).toBe(0);
    await app.back();
    await expect(app.button('TRY AGAIN')).toBeVisible();
  });

const coinReads: Record<string, (app: App) => Promise<unknown>> = {
  async 'after a return to the home screen'(app) {
    await app.open('chooseCountry');
    await app.scene('chooseCountry').getByRole('radio').first().waitFor();
    await app.back();
  },
  'in the badge': app => app.button('My badge').click(),
};

for (const [where, read] of Object.entries(coinReads))
  test(`no error shows in the SOS scene if the coins fail to load again ${where}`, async ({ app, page }) => {
    await app.startAs('selma');
    // The last thing that the home screen loads.
    await app.tab(/^Inbox, \d/).waitFor();
    const path = '/api/wallet/querls/balance';
    app.fault({ path, status: 500 });
    const release = await app.holdBack(`**${path}`);
    const request = page.waitForRequest(`**${path}`);
    await read(app);
    await request;
    await app.open('sos');
    await app.button(/^SOS/).waitFor();
    const response = page.waitForResponse(`**${path}`);
    release();
    await response;
    await page.waitForTimeout(500);
    expect(await app.text('Something went wrong').count()).toBe(0);
  });

test('no error about notifications shows in the SOS scene when the user returns to the application', async ({
  app,
  page,
}) => {
  await app.startAs('selma');
  await app.tab(/^Inbox, \d/).waitFor();
  await app.open('sos');
  await app.button(/^SOS/).waitFor();
  const path = '/api/user/notifications/unread';
  app.fault({ path, status: 500 });
  const response = page.waitForResponse(`**${path}`);
  await app.sendToBackground();
  await response;
  await page.waitForTimeout(500);
  expect(await app.text(/went wrong|out of date/).count()).toBe(0);
});

const leftScenes: Record<string, { path: string; user?: 'frieda'; open: (app: App) => Promise<unknown> }> = {
  'a conversation': {
    path: '/chat/api/getallchat/*',
    open: app => app.open('chat', { channelInboxId: GROUP, userId: demoUsers.selma.id }),
  },
  'the telehealth service': {
    path: '/carevia/api/login/velmo',
    open: app => app.open('careviaHome', { user_type: 'patient' }),
  },
  "a consultant's own record": {
    path: '/carevia/api/doctors/1001',
    user: 'frieda',
    open: app => app.open('careviaHome', { user_type: 'doctor' }),
  },
  'the address for a cab': {
    path: '/maps/api/geocode/json',
    open: async app => {
      await app.page.context().grantPermissions(['geolocation']);
      await app.page.context().setGeolocation({ latitude: -22.56, longitude: 17.08 });
      await app.open('cabVelmo', {});
    },
  },
};

for (const [what, { path, user = 'selma', open }] of Object.entries(leftScenes))
  test(`no error shows in the SOS scene if ${what} fails to load after the user has left it`, async ({
    app,
    page,
  }) => {
    app.fault({ path, status: 500 });
    await app.startAs(user);
    const release = await app.holdBack(`**${path}*`);
    const request = page.waitForRequest(`**${path}*`);
    await open(app);
    await request;
    await app.back();
    await app.open('sos');
    await app.button(/^SOS/).waitFor();
    const response = page.waitForResponse(`**${path}*`);
    release();
    await response;
    await page.waitForTimeout(500);
    expect(await app.text(/went wrong|There was an error/).count()).toBe(0);
  });
