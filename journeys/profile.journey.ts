import { caller } from '../local-platform/testing';
import { type App, demoPassword, demoUsers, expect, picture, stopClock, test } from './journey';

const here = { latitude: -22.56, longitude: 17.08, accuracy: 12.345 };
test.use({ permissions: ['geolocation'], geolocation: here });

const trigger = '/api/app/sos/trigger';
const alarms = ({ platform }: App) => platform.state.alarms;
const panicButton = ({ scene }: App) => scene('sos').getByRole('button', { name: /^SOS/ });

/** Holds the panic button down with the space key. */
async function hold(app: App, time = 5000) {
  await panicButton(app).focus();
  await app.page.keyboard.down('Space');
  await app.page.clock.runFor(time);
  await app.page.keyboard.up('Space');
  await app.page.clock.runFor(1000);
}

/**
 * Goes offline and waits until each window has noticed it. Before that, an SOS that fails is shown as not confirmed
 * instead of waiting for the connection.
 */
async function goOffline(...windows: App[]) {
  await windows[0]?.page.context().setOffline(true);
  for (const window of windows) await window.text('No Internet Connection').waitFor();
}

/**
 * Simulates fingers. Their positions are relative to the corner of the panic button. "touchEnd" lifts the
 * given fingers, or all if none is given.
 */
async function handOn(app: App) {
  const { x = 0, y = 0 } = (await panicButton(app).boundingBox()) ?? {};
  const hand = await app.page.context().newCDPSession(app.page);
  return (
    type: 'touchStart' | 'touchMove' | 'touchEnd',
    ...fingers: [x: number, y: number, id?: number][]
  ) => {
    const touchPoints = fingers.map(([right, down, id = 0]) => ({ id, x: x + right, y: y + down }));
    return hand.send('Input.dispatchTouchEvent', { type, touchPoints });
  };
}

test("holding the panic button for five seconds, even with a shaking finger, tells friends the user's position", async ({
  app,
  page,
}) => {
  await page.setViewportSize({ width: 390, height: 560 });
  await app.startAs('selma');
  await app.open('sos');
  await expect(app.text('LOCATION 88% ACCURATE')).toBeAttached();
  await hold(app, 4000);
  expect(alarms(app)).toHaveLength(0);
  await expect(app.text(/^Keep holding/)).toHaveCount(0);

  const place = await panicButton(app).boundingBox();
  const touch = await handOn(app);
  await stopClock(page);
  await touch('touchStart', [80, 80]);
  await expect(app.text('Keep holding: 5')).toBeVisible();
  for (const shaking of [50, 20, -40]) await touch('touchMove', [80, shaking]);
  await page.clock.runFor(4000);
  await expect(app.text('Keep holding: 1')).toBeVisible();
  expect(await panicButton(app).boundingBox()).toEqual(place);
  await page.clock.runFor(1000);
  await expect(app.text('Let go: your SOS is being sent')).toBeVisible();
  await touch('touchEnd');
  await app.back();
  await page.clock.runFor(1000);

  await expect(app.text('Your SOS has arrived. Help is on its way.')).toBeVisible();
  await expect(app.scene('sos')).toHaveCount(0);
  expect(alarms(app)).toMatchObject([{ ...here, accuracy: 12.35 }]);
  expect(app.platform.state.outbox.map(({ to }) => to)).toEqual(['0812345678', '0811230001']);
});

test('neither a second finger nor an update of the account interrupts holding the panic button', async ({
  app,
  page,
}) => {
  await app.startAs('selma');
  await app.open('sos');
  const touch = await handOn(app);
  await stopClock(page);
  await touch('touchStart', [40, 40]);
  await page.clock.runFor(1000);
  await touch('touchStart', [40, 40], [90, 90, 1]);
  app.platform.publish(`user-chat-channel-${demoUsers.selma.id}`, 'account-update', {});
  await touch('touchEnd', [90, 90, 1]);
  await page.clock.runFor(3000);
  await expect(app.text('Keep holding: 1')).toBeVisible();
  await page.clock.runFor(1000);
  await touch('touchEnd');
  await page.clock.runFor(1000);
  await expect(app.text('Your SOS has arrived. Help is on its way.')).toBeVisible();
  expect(alarms(app)).toHaveLength(1);
});

test('no error of another scene is shown while the panic button is held or an SOS is being sent', async ({
  app,
  page,
}) => {
  await app.startAs('selma');
  await app.open('sos');
  const touch = await handOn(app);
  await stopClock(page);
  await touch('touchStart', [80, 80]);
  await page.clock.runFor(1000);
  await app.alert('Something went wrong');
  await page.clock.runFor(1000);
  await expect(app.text('Keep holding: 3')).toBeVisible();
  await expect(app.text('Something went wrong')).toHaveCount(0);
  await touch('touchEnd');
  await expect(app.text('Something went wrong')).toBeVisible();
  await page.clock.runFor(1000);
  await app.button('OK').click();
  await page.clock.runFor(1000);

  // Nor while the SOS is being sent: the user would think that this has failed.
  await touch('touchStart', [80, 80]);
  await app.alert('Something went wrong');
  await page.clock.runFor(5000);
  await expect(app.text('Let go: your SOS is being sent')).toBeVisible();
  await expect(app.text('Something went wrong')).toHaveCount(0);
  await touch('touchEnd');
  await page.clock.runFor(1000);
  await expect(app.text('Your SOS has arrived. Help is on its way.')).toBeVisible();
  await page.clock.runFor(1000);
  await app.button('CLOSE').click();
  await expect(app.text('Something went wrong')).toBeVisible();
});

test('while an SOS is being sent, a scene that is opened above it can show its messages', async ({ app }) => {
  await app.startAs('selma');
  await app.open('sos');
  app.fault({ path: trigger, delay: 60_000 });
  await hold(app);
  await app.open('water');
  await app.alert('There is no such meter');
  await expect(app.text('There is no such meter')).toBeVisible();
});

test('an SOS is sent even if the check for access hangs, and can be sent again if no response comes', async ({
  app,
  page,
}) => {
  await page.context().clearPermissions();
  app.fault({ path: '/api/app/sos/user/access', delay: 20_000 });
  await app.startAs('selma');
  await app.open('sos');
  app.fault({ path: trigger, delay: 20_000, times: 1 });
  await hold(app);
  await page.clock.runFor(20_000);
  await expect(app.text('Your SOS is not confirmed')).toBeVisible();
  await page.clock.runFor(1000);
  app.fault({ path: trigger, body: '', times: 1 });
  await app.button('SEND AGAIN').click();
  await expect(app.text('Your SOS is not confirmed')).toBeVisible();
  await page.clock.runFor(1000);
  await app.button('SEND AGAIN').click();
  await expect(app.text(/^Your SOS has arrived.*Your location may not be known/s)).toBeVisible();
  expect(alarms(app)).toMatchObject([{ latitude: null, longitude: null, accuracy: 0 }]);
});

test('an SOS without a connection stays visible in every scene until it is sent, and is sent once', async ({
  app,
  page,
}) => {
  await page.setViewportSize({ width: 320, height: 640 });
  await app.startAs('selma');
  await app.open('sos');
  await expect(app.text('LOCATION 88% ACCURATE')).toBeInViewport({ ratio: 1 });
  await goOffline(app);
  await hold(app);
  await app.button('CLOSE').click();
  await page.clock.runFor(1000);
  await app.back();
  await app.open('water');
  await app.button('Your SOS waits for a connection').click();
  await expect(app.button("DON'T SEND IT")).toBeVisible();
  await page.context().setOffline(false);
  await expect(app.text('Your SOS has arrived. Help is on its way.')).toBeVisible();
  await expect(app.text(/^Your SOS (waits|is)/)).toHaveCount(0);
  expect(alarms(app)).toHaveLength(1);
});

test('an SOS from two windows without a connection is sent once, and both say that it has arrived', async ({
  app,
  page,
}) => {
  await app.startAs('selma');
  const tab = await app.openTab();
  await tab.start();
  const windows = [app, tab];
  for (const window of windows) {
    await window.open('sos');
    await panicButton(window).waitFor();
  }
  await goOffline(...windows);
  for (const window of windows) {
    await window.page.bringToFront();
    await hold(window);
    await window.button('CLOSE').click();
  }
  await page.context().setOffline(false);
  for (const window of windows)
    await expect(window.text('Your SOS has arrived. Help is on its way.')).toBeVisible();
  for (const window of windows) await window.page.clock.runFor(20_000);
  expect(alarms(app)).toHaveLength(1);
});

test('if the window that is sending an SOS is closed, the other one offers to send it again', async ({
  app,
  page,
}) => {
  await app.startAs('selma');
  const tab = await app.openTab();
  await tab.start();
  await tab.button('SOS').waitFor();
  app.fault({ path: trigger, delay: 60_000, times: 1 });
  await page.bringToFront();
  // A window that is starting looks for an open SOS. It must be done before this one begins.
  await app.open('sos');
  await hold(app);
  await expect(app.text('Sending your SOS').last()).toBeVisible();
  // Nobody sees a window in the background, so the reloaded one has to ask.
  await tab.sendToBackground(async () => {
    await app.start();
    await expect(app.text('Your SOS is not confirmed')).toBeVisible();
  });
  await expect(tab.text('Your SOS is not confirmed')).toHaveCount(0);
  await page.close();
  await tab.page.clock.runFor(1000);
  await tab.button('SEND AGAIN').click();
  await expect(tab.text('Your SOS has arrived. Help is on its way.')).toBeVisible();
  expect(alarms(tab)).toHaveLength(1);
});

test('a user who was signed out by another window learns that the SOS may not have arrived', async ({
  app,
  page,
}) => {
  await app.startAs('selma');
  await app.open('sos');
  app.fault({ path: trigger, delay: 60_000, times: 1 });
  await hold(app);
  const tab = await app.openTab();
  await tab.start();
  await tab.button('SOS').waitFor();
  const unconfirmed = (window: App) => window.text('Your SOS is not confirmed');
  await expect(unconfirmed(tab)).toHaveCount(0);
  await tab.button('My badge').click();
  await tab.button('Settings').click();
  await tab.button('Signout').click();
  await tab.button('SIGN ME OUT').click();

  await app.passSplash();
  await app.button('An SOS is not confirmed: sign in').click();
  await page.clock.runFor(1000);
  await app.page.getByRole('alertdialog').getByRole('button', { name: 'SIGN IN' }).click();
  await page.clock.runFor(1000);
  await app.signIn(demoUsers.selma.email);
  await expect(unconfirmed(app)).toBeVisible();
  await page.clock.runFor(1000);
  expect(alarms(app)).toHaveLength(0);
  await app.button('SEND AGAIN').click();
  await expect(app.text('Your SOS has arrived. Help is on its way.')).toBeVisible();
  expect(alarms(app)).toHaveLength(1);
});

test('an SOS that failed because the session has ended can be sent with one tap after signing in', async ({
  app,
  page,
}) => {
  // Another request finds out first that the session is over, while the user still holds the button.
  app.fault({ path: '/api/app/sos/user/access', status: 401 });
  const release = await app.holdBack('**/api/app/sos/user/access');
  await app.startAs('selma');
  await app.open('sos');
  await panicButton(app).focus();
  await page.keyboard.down('Space');
  await page.clock.runFor(3000);
  release();
  await expect(app.text('Your SOS was not sent')).toBeVisible();
  await page.clock.runFor(1000);
  await app.button('SIGN IN').last().click();
  await app.signIn(demoUsers.selma.email);
  await expect(app.text('Your SOS is not sent yet')).toBeVisible();
  await page.clock.runFor(1000);
  await app.button('SEND AGAIN').click();
  await expect(app.text('Your SOS has arrived. Help is on its way.')).toBeVisible();
  expect(alarms(app)).toHaveLength(1);
});

test('a user without access to the SOS is offered a membership, and can call for help once they have it', async ({
  app,
  page,
}) => {
  await app.startAs('johannes');
  await app.open('sos');
  await expect(async () => {
    await panicButton(app).press('Space');
    await expect(app.text(/part of the premium membership/)).toBeVisible({ timeout: 300 });
  }).toPass();
  await page.clock.runFor(1000);
  await app.button('CLOSE').click();
  await page.clock.runFor(1000);
  // The tap that has opened the card must not press a button on it, wherever the finger is lifted.
  const touch = await handOn(app);
  const upgrade = app.button('UPGRADE TO PREMIUM');
  for (const end of [80, -120]) {
    await touch('touchStart', [80, 80]);
    await touch('touchMove', [80, end]);
    await expect(upgrade).toHaveCount(0);
    await touch('touchEnd');
    await expect(upgrade).toBeVisible();
    await page.clock.runFor(1000);
    await app.button('CLOSE').click();
    await page.clock.runFor(1000);
  }
  await panicButton(app).press('Space');
  await upgrade.click();
  await expect(app.scene('subscriptions')).toBeVisible();
  const johannes = app.platform.state.accounts.users.find(({ id }) => id === demoUsers.johannes.id);
  Object.assign(johannes ?? {}, { premium_member: 1 });
  await app.back();
  await expect(app.scene('subscriptions')).toHaveCount(0);
  await hold(app);
  await expect(app.text('Your SOS has arrived. Help is on its way.')).toBeVisible();
  await page.clock.runFor(1000);
});

test('a membership and a permission that are granted while the SOS scene is open take effect at once', async ({
  app,
  page,
  context,
}) => {
  await context.clearPermissions();
  await app.startAs('johannes');
  await app.open('sos');
  await expect(app.text('Location permission denied')).toBeVisible();
  const refusal = app.text(/part of the premium membership/);
  await expect(async () => {
    await panicButton(app).press('Space');
    await expect(refusal).toBeVisible({ timeout: 300 });
  }).toPass();
  const johannes = app.platform.state.accounts.users.find(({ id }) => id === demoUsers.johannes.id);
  Object.assign(johannes ?? {}, { premium_member: 1 });
  // On a slow machine the application may not be listening yet, so publish the event again.
  await expect(async () => {
    app.platform.publish(`user-chat-channel-${demoUsers.johannes.id}`, 'account-update', {
      premium_member: 1,
    });
    await expect(refusal).toHaveCount(0, { timeout: 1000 });
  }).toPass();

  await context.grantPermissions(['geolocation']);
  await page.clock.runFor(3000);
  await expect(app.text('LOCATION 88% ACCURATE')).toBeAttached();
  await hold(app);
  await expect(app.text('Your SOS has arrived. Help is on its way.')).toBeVisible();
  expect(alarms(app)).toMatchObject([{ ...here, accuracy: 12.35 }]);
});

test('a neighbourhood watch can be found, connected and disconnected, even if a response is lost', async ({
  app,
  page,
}) => {
  await app.startAs('selma');
  await app.open('sos');
  await app.tab('Neighborhood Watch').click();
  await app.button('Search').click();
  await page.getByPlaceholder('Search...').fill('vineta');
  const watch = app.button(/^Vineta/);
  await expect(app.button(/Neighbourhood Watch/)).toHaveCount(1);
  // The watch is connected, but neither the response nor the list with its state arrives.
  app.fault({ path: '/api/app/sos/service/*', after: true, body: '', times: 1 });
  app.fault({ path: '/api/app/sos/services', status: 500, times: 1 });
  await watch.click();
  await app.button('OK').click();
  await watch.click();
  await expect(watch).toHaveAccessibleName(/Tap to Disconnect/);
  expect(app.platform.state.watches.size).toBe(1);
  await watch.click();
  await expect(watch).toHaveAccessibleName(/Tap to Connect/);
  expect(app.platform.state.watches.size).toBe(0);
});

test("a neighbourhood watch can't be tapped again before its new state shows", async ({ app, page }) => {
  await app.startAs('selma');
  const open = async () => {
    await app.open('sos');
    await app.tab('Neighborhood Watch').click();
  };
  await open();
  app.fault({ path: '/api/app/sos/service/*', delay: 2000 });
  const watch = app.button(/^Katutura/);
  await watch.click();
  await app.back();
  await open();
  await expect(watch).toHaveAttribute('aria-busy', 'true');
  // This takes longer than the application waits for the new list after a success.
  app.fault({ path: '/api/app/sos/services', delay: 2500 });
  await expect(page.locator('[aria-busy=true]')).toHaveCount(0);
  await expect(watch).toHaveAccessibleName(/Tap to Disconnect$/, { timeout: 1 });
});

test('rescue friends and medical details can be edited, and entries are kept until they are saved', async ({
  app,
  page,
}) => {
  await app.startAs('johannes');
  await app.open('sos');
  await app.button('ADD MEDICAL INFO').click();
  await expect(app.text('No rescue friend added')).toBeVisible();
  await app.button('Add a Rescue Friend').click();
  await app.field('NAME').fill('Ndapewa Amutenya');
  await app.field('RELATION').fill('Sister');
  await app.field('Phone number').pressSequentially('0811234567');
  // The friend is added, but the response is an error.
  app.fault({ path: '/api/user/kin/add', after: true, status: 500, times: 1 });
  await app.button('SAVE').click();
  await app.button('OK').click();
  await expect(app.field('Phone number')).toHaveValue('0811234567');
  await app.button('SAVE').click();
  await expect(app.text('081 123 4567')).toHaveCount(1);
  expect(app.platform.state.nextOfKin).toHaveLength(3);

  await app.button('Edit Ndapewa Amutenya').click();
  await app.field('NAME').fill('');
  await app.button('SAVE').click();
  await expect(app.text('Please complete all fields.')).toBeVisible();
  await app.button('OK').click();
  await app.back();
  await expect(app.text('Ndapewa Amutenya')).toBeVisible();
  // The unsaved change is still there, and can be undone.
  await app.button('Edit Ndapewa Amutenya').click();
  await expect(app.field('NAME')).toHaveValue('');
  await app.button('Undo the changes').click();
  await expect(app.field('NAME')).toHaveValue('Ndapewa Amutenya');
  await app.back();

  await expect(app.button('SAVE')).toHaveCount(0);
  await app.button(/^BLOOD TYPE/).click();
  await page.getByRole('checkbox', { name: 'AB-' }).click();
  await expect(app.button('SAVE')).toBeDisabled();
  await app.button(/^PROVIDER/).click();
  await page.getByRole('checkbox', { name: 'Nammed' }).click();
  const details = {
    NUMBER: '4711',
    'DOCTOR NAME': 'Dr. Iipinge',
    'DOCTOR NUMBER': '061223344',
    ALLERGIES: 'Nuts',
  };
  for (const [name, text] of Object.entries(details)) await app.field(name).fill(text);
  await app.back();
  await expect(app.text("Your medical details aren't saved yet.")).toBeVisible();
  await app.button('ADD MEDICAL INFO').click();
  await app.button('SAVE').click();
  await expect(app.button('SAVE')).toHaveCount(0);
  await app.back();
  await app.button('ADD MEDICAL INFO').click();
  await expect(app.button('BLOOD TYPE, AB-')).toBeVisible();
  await expect(app.field('ALLERGIES')).toHaveValue('Nuts');

  // Changes that another device has saved in the meantime stay, and a friend that it has removed is gone.
  const kept = app.platform.state.medicalAid.get(demoUsers.johannes.id);
  Object.assign(kept ?? {}, { allergies: 'Nuts and bees' });
  await app.field('DEPENDENT CODE').fill('02');
  await app.button('SAVE').click();
  await expect(app.field('ALLERGIES')).toHaveValue('Nuts and bees');
  await expect(app.button('SAVE')).toHaveCount(0);
  app.platform.state.nextOfKin = [];
  await app.button('Remove Ndapewa Amutenya').click();
  await app.button('OK').click();
  await expect(app.text('No rescue friend added')).toBeVisible();
});

test('a rescue friend is not added twice if the response was lost and the page closed', async ({ app }) => {
  await app.startAs('johannes');
  await app.open('sos');
  await app.button('ADD MEDICAL INFO').click();
  await app.button('Add a Rescue Friend').click();
  const entry = { NAME: 'Hilma', RELATION: 'Aunt', 'Phone number': '0817654321' };
  for (const [name, text] of Object.entries(entry)) await app.field(name).fill(text);
  app.fault({ path: '/api/user/kin/add', after: true, status: 500, times: 1 });
  await app.button('SAVE').click();
  await app.button('OK').click();
  await app.back();
  await app.back();
  // The form is sent again before the list of friends has loaded.
  app.fault({ path: '/api/user/kin/getall', delay: 2000, times: 1 });
  await app.button('ADD MEDICAL INFO').click();
  await app.button('Add a Rescue Friend').click();
  await app.button('SAVE').click();
  await expect(app.button('SAVE')).toHaveCount(0);
  await expect(app.text('Hilma')).toHaveCount(1);
  // With another relation it is a new entry. It is sent at once, even if reading the list hangs.
  app.fault({ path: '/api/user/kin/getall', delay: 60_000 });
  await app.button('Add a Rescue Friend').click();
  for (const [name, text] of Object.entries({ ...entry, RELATION: 'Neighbour' }))
    await app.field(name).fill(text);
  await app.button('SAVE').click();
  await expect(app.text('Neighbour')).toBeVisible({ timeout: 10_000 });
});

test("a rescue friend that is saved late doesn't close the form of the next one", async ({ app }) => {
  await app.startAs('selma');
  await app.open('sos');
  await app.button('ADD MEDICAL INFO').click();
  const [first, second] = app.platform.state.nextOfKin;
  await app.button(`Edit ${first?.name}`).click();
  await app.field('NAME').fill('Ndapewa Iyambo');
  app.fault({ path: '/api/user/kin/update*', delay: 2000 });
  await app.button('SAVE').click();
  await app.back();
  await app.button(`Edit ${second?.name}`).click();
  await expect(app.text('Ndapewa Iyambo')).toHaveCount(1);
  await app.field('RELATION').fill('Uncle');
  await app.button('SAVE').click();
  // The form stays open, because this correction isn't saved yet.
  await app.field('RELATION').fill('Cousin');
  await expect.poll(() => app.platform.state.nextOfKin[1]?.relationship).toBe('Uncle');
  await app.button('SAVE').click();
  await expect.poll(() => app.platform.state.nextOfKin[1]?.relationship).toBe('Cousin');

  const add = app.button('Add a Rescue Friend');
  const entry = { NAME: 'Hilma', RELATION: 'Aunt', 'Phone number': '0817654321' };
  await add.click();
  for (const [name, text] of Object.entries(entry)) await app.field(name).fill(text);
  app.fault({ path: '/api/user/kin/add', delay: 2000 });
  await app.button('SAVE').click();
  await app.back();
  await add.click();
  await app.field('NAME').fill('Johanna');
  await expect(app.text('Hilma')).toHaveCount(1);
  await expect(app.field('NAME')).toHaveValue('Johanna');
});

test('friends and medical details that are saved late show when the user comes back', async ({ app }) => {
  await app.startAs('selma');
  await app.open('sos');
  await app.button('ADD MEDICAL INFO').click();
  await app.field('ALLERGIES').fill('Bees');
  app.fault({ path: '/api/user/medical-aid/update', delay: 2000 });
  await app.button('SAVE').click();
  await app.button('Edit Ndapewa Amutenya').evaluate((edit: HTMLElement) => edit.click());
  await app.field('RELATION').fill('Aunt');
  app.fault({ path: '/api/user/kin/update*', delay: 2000 });
  await app.button('SAVE').last().click();
  await app.back();
  await app.back();

  await app.button('ADD MEDICAL INFO').click();
  await expect(app.text('Sister')).toBeVisible();
  await expect(app.text('Aunt')).toBeVisible();
  await expect(app.field('ALLERGIES')).toHaveValue('Bees');
  await expect(app.button('SAVE')).toHaveCount(0);

  // What the user types during a save isn't saved with it. They are told at once, even if no response comes.
  await app.holdBack('**/api/user/medical-aid/update');
  await app.field('ALLERGIES').fill('Nuts');
  await app.button('SAVE').click();
  await app.field('ALLERGIES').fill('Nuts and bees');
  await app.back();
  await expect(app.text("Your medical details aren't saved yet.")).toBeVisible();
});

test('a double tap removes only one rescue friend', async ({ app, page }) => {
  // In such a high window nothing scrolls, so the next friend moves to the place of the removed one.
  await page.setViewportSize({ width: 390, height: 1400 });
  await app.startAs('selma');
  await app.open('sos');
  await app.button('ADD MEDICAL INFO').click();
  const bins = app.button(/^Remove /);
  const { x, y, width, height } = (await bins.first().boundingBox()) as DOMRect;
  const tap = () => page.mouse.click(x + width / 2, y + height / 2);
  await stopClock(page);
  await tap();
  await expect(bins).toHaveCount(1);
  await tap();
  await page.clock.resume();
  await app.button('Add a Rescue Friend').click();
  expect(app.platform.state.nextOfKin).toHaveLength(1);
});

test('a friend that another device has removed disappears after an attempt to edit it', async ({ app }) => {
  await app.startAs('selma');
  await app.open('sos');
  await app.button('ADD MEDICAL INFO').click();
  await app.button('Edit Ndapewa Amutenya').click();
  await app.field('RELATION').fill('Aunt');
  app.platform.state.nextOfKin = [];
  await app.button('SAVE').click();
  await app.button('OK').click();
  await app.back();
  await expect(app.text('No rescue friend added')).toBeVisible();
});

test('name, town and birthday can be saved while a photo is being uploaded, and survive a restart', async ({
  app,
  page,
}) => {
  await app.startAs('selma');
  await app.open('editProfile');
  let saves = 0;
  page.on('request', request => {
    saves += Number(request.url().endsWith('/api/user/update'));
  });
  // The save button appears under the finger, but the second tap must not press it.
  const male = page.getByRole('radio', { name: 'Male', exact: true });
  await male.evaluate(radio => radio.scrollIntoView({ block: 'end' }));
  await male.dblclick();
  await app.field('NAME').fill('Selma Ndahafa');
  // The number is stored without its leading zero, which must not count as an unsaved change.
  await app.field('Phone number').fill('0812223334');
  const sendPhoto = await app.holdBack('**/api/user/image/update');
  const chooser = page.waitForEvent('filechooser');
  await app.button('Change photo').click();
  await (await chooser).setFiles(picture);

  await app.button(/^DATE OF BIRTH/).click();
  await page.locator('input[type=date]').fill('1994-03-18');
  await app.dialog('DATE OF BIRTH').getByRole('button').last().click();
  await app.button(/^LOCATION/).click();
  await app.button(/^COUNTRY/).click();
  await app.button('Namibia').click();
  await app.button(/^TOWN/).click();
  await app.button('Swakopmund').click();
  await app.dialog('Location').getByRole('button', { name: 'Back' }).click();
  // Changes that another device has saved in the meantime stay.
  const held = app.platform.state.accounts.users.find(({ id }) => id === demoUsers.selma.id);
  Object.assign(held ?? {}, { last_name: 'Shaanika' });
  await app.button('SAVE CHANGES').click();
  await expect(app.text('Profile successfully updated')).toBeVisible();
  sendPhoto();
  await expect(app.text('Photo successfully changed')).toBeVisible();
  await expect(app.button('SAVE CHANGES')).toHaveCount(0);
  expect(saves).toBe(1);

  await app.start();
  await app.open('editProfile');
  await expect(app.field('NAME')).toHaveValue('Selma Ndahafa');
  await expect(app.field('SURNAME')).toHaveValue('Shaanika');
  await expect(app.button('LOCATION, Swakopmund')).toBeVisible();
  await expect(app.button('DATE OF BIRTH, 1994-03-18')).toBeVisible();
  const account = await page.evaluate(() => JSON.parse(localStorage.getItem('account') ?? '{}'));
  expect(account.image_name).not.toBe(demoUsers.selma.image_name);
  const signIn = { username: demoUsers.selma.email, password: demoPassword };
  expect((await caller(app.platform).post('/api/v2/user/login', signIn)).status).toBe(200);
});

test('unsaved changes to a profile are kept for their user only, and without passwords', async ({
  app,
  page,
}) => {
  await app.startAs('selma');
  await app.open('editProfile');
  const unsaved = app.text("Your last changes aren't saved yet.");
  const password = page.getByPlaceholder('Password', { exact: true });
  await app.field('NAME').fill('Selma Ndahafa');
  await password.fill('secret');
  await expect(unsaved).toHaveCount(0);
  app.fault({ path: '/api/user/image/update', status: 500, times: 1 });
  const chooser = page.waitForEvent('filechooser');
  await app.button('Change photo').click();
  await (await chooser).setFiles(picture);
  await expect(app.text("This photo isn't saved yet.")).toBeVisible();
  await app.back();

  await app.open('editProfile');
  await expect(unsaved).toBeVisible();
  await expect(app.field('NAME')).toHaveValue('Selma Ndahafa');
  await expect(password).toHaveValue('');
  await app.button('TRY AGAIN').click();
  await expect(app.text('Photo successfully changed')).toBeVisible();
  app.fault({ path: '/api/user/update', after: true, status: 500, times: 1 });
  await app.button('SAVE CHANGES').click();
  await expect(app.text(/it has worked/)).toBeVisible();
  await expect(app.field('NAME')).toHaveValue('Selma Ndahafa');
  await app.field('SURNAME').fill('Shaanika');
  // The response contains only a few of the stored fields.
  const user = { id: demoUsers.selma.id, name: 'Selma Ndahafa' };
  app.fault({ path: '/api/user/update', after: true, body: { success: true, data: { user } }, times: 1 });
  await app.button('SAVE CHANGES').click();
  await expect(app.text('Profile successfully updated')).toBeVisible();
  await expect(app.button('SAVE CHANGES')).toHaveCount(0);
  await expect(app.field('SURNAME')).toHaveValue('Shaanika');
  await expect(app.field('EMAIL')).toHaveValue(demoUsers.selma.email);
  await app.button('Dial code +264').click();
  await app.button(/Albania/).click();
  await app.back();

  await app.open('editProfile');
  await app.button('Undo the changes').click();
  await expect(app.button('Dial code +264').locator('img')).toHaveAttribute('src', /\/na\./);
  await app.field('NAME').fill('Nobody');
  await app.back();

  for (const name of ['My badge', 'Settings', 'Signout', 'SIGN ME OUT']) await app.button(name).click();
  await app.signIn(demoUsers.anil.email);
  await expect(app.scene('main')).toBeVisible();
  await app.open('editProfile');
  await expect(app.field('NAME')).toHaveValue(demoUsers.anil.name);
});

for (const next of ['johannes', 'selma'] as const) {
  test(`saving a profile stops if selma signs out and ${next} signs in`, async ({ app, page }) => {
    await app.startAs('selma');
    await app.open('editProfile');
    await app.field('NAME').fill('Selma Ndahafa');
    const release = await app.holdBack('**/api/user');
    await app.button('SAVE CHANGES').click();
    await app.back();
    for (const name of ['My badge', 'Settings', 'Signout', 'SIGN ME OUT']) await app.button(name).click();
    await app.signIn(demoUsers[next].email);
    await expect(app.text(`Hello ${demoUsers[next].name}`)).toBeVisible();
    const account = page.waitForResponse('**/api/user');
    release();
    await account;
    // If the old changes were still sent, they would arrive before these.
    await app.open('editProfile');
    await app.field('SURNAME').fill('Shaanika');
    await app.button('SAVE CHANGES').click();
    await expect(app.text('Profile successfully updated')).toBeVisible();
    const saved = app.platform.state.requests.filter(({ path }) => path === '/api/user/update');
    expect(saved.map(({ body }) => body.name)).toEqual([demoUsers[next].name]);
  });
}

test('a user can return to an old name although the response to the new one was lost', async ({ app }) => {
  await app.startAs('selma');
  await app.open('editProfile');
  const held = app.platform.state.accounts.users.find(({ id }) => id === demoUsers.selma.id);
  await app.field('SURNAME').fill('Shaanika');
  app.fault({ path: '/api/user/update', after: true, status: 500, times: 1 });
  await app.button('SAVE CHANGES').click();
  await expect(app.text(/it has worked/)).toBeVisible();
  await app.field('SURNAME').fill('Nangolo');
  await app.button('SAVE CHANGES').click();
  await expect(app.text('Profile successfully updated')).toBeVisible();
  expect(held).toMatchObject({ last_name: 'Nangolo' });
});

test("a user can return to a rescue friend's old number although the response to the new one was lost", async ({
  app,
}) => {
  await app.startAs('selma');
  // Some servers send dial codes as numbers.
  Object.assign(app.platform.state.nextOfKin[0] ?? {}, { cellphone_country_code: 264 });
  await app.open('sos');
  await app.button('ADD MEDICAL INFO').click();
  await app.button('Edit Ndapewa Amutenya').click();
  await app.field('Phone number').fill('811230009');
  app.fault({ path: '/api/user/kin/getall', status: 500, times: 1 });
  app.fault({ path: '/api/user/kin/update/1', after: true, status: 500, times: 1 });
  await app.button('SAVE').click();
  await app.button('OK').click();
  await app.field('Phone number').fill('0811230001');
  await app.button('SAVE').click();
  await expect(app.button('SAVE')).toHaveCount(0);
  expect(app.platform.state.nextOfKin[0]).toMatchObject({ contact_number: '0811230001' });
});

test('a number can be pasted with its dial code, which chooses the country', async ({ app, page }) => {
  await app.startAs('anil');
  await app.open('sos');
  await app.button('ADD MEDICAL INFO').click();
  await app.button('Add a Rescue Friend').click();
  await app.field('NAME').fill('Selma');
  await app.field('RELATION').fill('Friend');
  await app.field('Phone number').fill('+264 81 123 4567');
  await expect(app.field('Phone number')).toHaveValue('0811234567');
  // Also after a first try without the "+".
  await app.field('Phone number').fill('230 5251 2345');
  await expect(app.field('Phone number')).toHaveValue('23052512345');
  await app.field('Phone number').fill('+230 5251 2345');
  await expect(app.field('Phone number')).toHaveValue('52512345');
  // This isn't a number in Mexico.
  await app.field('Phone number').press('Home');
  await app.field('Phone number').press('+');
  await expect(app.field('Phone number')).toHaveValue('52512345');
  // Without the "+", the country is chosen afterwards.
  await app.field('Phone number').fill('00264 81 123 4567');
  await app.button('Dial code +230').click();
  await page.getByPlaceholder(/Search/).fill('Namibia');
  await app.button(/Namibia/).click();
  await app.button('SAVE').click();
  await expect(app.text('081 123 4567')).toBeVisible();
});

test('a new phone number keeps its dial code, although another device has chosen another one', async ({
  app,
}) => {
  await app.startAs('selma');
  await app.open('editProfile');
  const held = app.platform.state.accounts.users.find(({ id }) => id === demoUsers.selma.id);
  await app.field('Phone number').fill('0812223334');
  Object.assign(held ?? {}, { cellphone_country_code: '+230', cellphone: '52512345' });
  await app.button('SAVE CHANGES').click();
  await expect(app.text('Profile successfully updated')).toBeVisible();
  expect(held).toMatchObject({ cellphone_country_code: '+264', cellphone: '812223334' });
});

test('a phone number with a digit too many or too few is not saved', async ({ app }) => {
  await app.startAs('selma');
  await app.open('editProfile');
  const requests = () => app.platform.state.requests.filter(({ path }) => path === '/api/user/update').length;
  const number = app.field('Phone number');
  for (const wrong of ['08123456789', '081234567']) {
    await number.fill('');
    await number.pressSequentially(wrong);
    await app.button('SAVE CHANGES').click();
    await expect(app.text('Phone number must be 10 digits.')).toBeVisible();
    await app.button('OK').click();
  }
  await number.fill('0812345678');
  await app.button('SAVE CHANGES').click();
  await expect(app.text('Profile successfully updated')).toBeVisible();
  expect(requests()).toBe(1);
});

test('changes can be saved even if the request for the stored record hangs', async ({ app, page }) => {
  await app.startAs('selma');
  await app.open('editProfile');
  await app.field('NAME').fill('Selma Ndahafa');
  app.fault({ path: '/api/user', delay: 60_000, times: 1 });
  await app.button('SAVE CHANGES').click();
  await app.back();
  await app.open('editProfile');
  await app.field('SURNAME').fill('Shaanika');
  await page.clock.runFor(15_000);
  await expect(app.text('Profile successfully updated')).toBeVisible();
  // What was typed while the form was being saved isn't saved yet.
  await expect(app.field('SURNAME')).toHaveValue('Shaanika');
  await expect(app.button('SAVE CHANGES')).toBeVisible();

  await app.open('sos');
  await app.button('ADD MEDICAL INFO').click();
  await app.field('ALLERGIES').fill('Nuts');
  app.fault({ path: '/api/user/medical-aid', delay: 60_000, times: 1 });
  await app.button('SAVE').click();
  await page.clock.runFor(15_000);
  await expect(app.button('SAVE')).toHaveCount(0);

  await app.button('Edit Ndapewa Amutenya').click();
  await app.field('NAME').fill('Ndapewa Iyambo');
  app.fault({ path: '/api/user/kin/getall', delay: 60_000, times: 1 });
  await app.button('SAVE').click();
  await page.clock.runFor(15_000);
  await expect(app.text('Ndapewa Iyambo')).toBeVisible();

  await app.button('Add a Rescue Friend').click();
  const entry = { NAME: 'Hilma', RELATION: 'Aunt', 'Phone number': '0817654321' };
  for (const [name, text] of Object.entries(entry)) await app.field(name).fill(text);
  app.fault({ path: '/api/user/kin/add', status: 500, times: 1 });
  app.fault({ path: '/api/user/kin/getall', delay: 60_000 });
  await app.button('SAVE').click();
  await app.button('OK').click();
  await app.button('SAVE').click();
  await page.clock.runFor(15_000);
  await expect(app.text('Hilma')).toBeVisible();
});
