import type { Route } from '@playwright/test';
import { demoUsers } from '../local-platform/demoUsers';
import { messageBy, sendChatMessage } from '../local-platform/features/chat/conversations';
import { townspeople } from '../local-platform/features/chat/people';
import { cameraShowing } from './fakeCamera';
import { type App, expect, test } from './journey';

const { selma, johannes } = demoUsers;

// With the fake camera the browser also has a microphone.
test.use(cameraShowing('nothing'));

const row = (app: App, name: string | RegExp) => app.scene('main').getByRole('button', { name }).first();

/** The conversation of two users. */
const between = (app: App, one: number, other: number) => {
  const { conversations } = app.platform.state;
  const found = conversations.find(
    ({ kind, unread }) => kind === 'person' && unread.has(one) && unread.has(other),
  );
  if (!found) throw new Error('They have never written to each other.');
  return found;
};

/** Opens selma's inbox when she has read everything. Returns her conversation with johannes and its row. */
async function openInbox(app: App) {
  const conversation = between(app, selma.id, johannes.id);
  conversation.unread.set(selma.id, 0);
  app.platform.state.unreadNotifications.clear();
  await app.startAs('selma');
  await app.tab('Inbox').click();
  await row(app, /Saturday football/).waitFor();
  return { conversation, johannesRow: row(app, /Johannes/) };
}

const groupNamed = (app: App, wanted: string) => {
  const found = app.platform.state.conversations.find(({ name }) => name === wanted);
  if (!found) throw new Error(`There is no group ${wanted}.`);
  return found;
};

test('a message counts as unread and moves its conversation to the top, but a scrolled list stays in place', async ({
  app,
}) => {
  const { conversation, johannesRow } = await openInbox(app);
  sendChatMessage(app.platform, conversation, johannes, 'Are you at the market?');
  await expect(johannesRow.getByLabel('1 unread')).toBeVisible();
  sendChatMessage(app.platform, conversation, johannes, 'I am at the gate.');
  await expect(johannesRow.getByLabel('2 unread')).toBeVisible();
  // The tab can show 1 or 2: when the count is reloaded, the platform counts conversations, not messages.
  await expect(app.tab(/^Inbox, [12] unread/)).toBeVisible();
  // The user's own message from another device becomes the last one but doesn't count as unread.
  sendChatMessage(app.platform, conversation, selma, 'Coming!');
  await expect(johannesRow).toContainText('Coming!');
  await expect(johannesRow.getByLabel('2 unread')).toBeVisible();
  const [top, next] = await Promise.all(
    [johannesRow, row(app, /Saturday football/)].map(shown => shown.boundingBox()),
  );
  expect(top?.y).toBeLessThan(next?.y ?? 0);

  // When a row at the upper edge moves to the top, a scrolled list stays in place.
  const petrus = row(app, /Petrus/);
  await row(app, /Choir/).evaluate(shown => shown.scrollIntoView());
  const place = await petrus.boundingBox();
  sendChatMessage(app.platform, groupNamed(app, 'Choir'), selma, 'La la la');
  await expect(row(app, /Choir/)).toContainText('La la la');
  expect(await petrus.boundingBox()).toEqual(place);
});

test('a message is unread until it is shown in its conversation', async ({ app }) => {
  const { conversation, johannesRow } = await openInbox(app);
  // The banner of a message closes when its conversation opens, so that it covers nothing.
  sendChatMessage(app.platform, conversation, johannes, 'Here I am.');
  await expect(app.button('Close the message')).toContainText('Here I am.');
  await johannesRow.click();
  await expect(app.scene('chat')).toContainText('Here I am.');
  await expect(app.button('Close the message')).toHaveCount(0, { timeout: 1000 });
  await expect.poll(() => conversation.unread.get(selma.id)).toBe(0);
  // A message that arrives while the files are shown is unread until the messages are shown.
  await app.tab('Files').click();
  // The inbox is covered by the chat now. It ignores a message from the same second as the last one, because the
  // times in its list have no milliseconds.
  await app.page.waitForTimeout(1000);
  sendChatMessage(app.platform, conversation, johannes, 'Where are you?');
  await expect(app.scene('main').getByText('Where are you?')).toBeAttached();
  expect(conversation.unread.get(selma.id)).toBe(1);
  await app.tab('Chat').click();
  await expect.poll(() => conversation.unread.get(selma.id)).toBe(0);
  await app.open('contacts');
  sendChatMessage(app.platform, conversation, johannes, { file_type: 'IMAGE', file_name: 'places-market' });
  await expect(app.button('Close the message')).toContainText('Photo');
  await app.back();
  await expect(app.button('Close the message')).toHaveCount(0, { timeout: 1000 });
  await expect.poll(() => conversation.unread.get(selma.id)).toBe(0);
  await app.back();
  await expect(johannesRow.getByLabel(/unread/)).toHaveCount(0);
  await expect(app.tab(/^Inbox, /)).toHaveCount(0);
});

test("two open inboxes don't make each other reload forever", async ({ app }) => {
  const { conversation, johannesRow } = await openInbox(app);
  // A link can open a second inbox above the first one.
  await app.open('main');
  await app.tab('Inbox').last().click();
  await johannesRow.waitFor();
  const reads = () =>
    app.platform.state.requests.filter(({ path }) => path.startsWith('/chat/api/getpersonalinbox')).length;
  const before = reads();
  app.fault({ path: '/chat/api/getpersonalinbox/*', delay: 300, times: 4 });
  await johannesRow.click();
  await app.back();
  await expect.poll(reads).toBeGreaterThan(before);
  for (const text of ['One more thing', 'Bring bread'])
    sendChatMessage(app.platform, conversation, johannes, text);
  await expect(johannesRow.getByLabel('2 unread')).toBeVisible();
  await app.page.waitForTimeout(1500);
  expect(reads()).toBeLessThan(before + 8);
});

test('the inbox shows how old messages are, and those that arrived while the phone slept', async ({
  app,
}) => {
  const { conversation, johannesRow } = await openInbox(app);
  sendChatMessage(app.platform, conversation, johannes, 'Bring bread');
  await expect(johannesRow).toContainText('a few seconds ago');
  await app.page.clock.fastForward('05:00');
  await expect(johannesRow).toContainText('5 minutes ago');

  // While a phone sleeps, its connection can break unnoticed.
  conversation.messages.unshift(messageBy(johannes, conversation, 'Are you awake?', new Date()));
  await app.sendToBackground();
  await expect(johannesRow).toContainText('Are you awake?');
  // A conversation counts as read even if it is opened before the list knows of the new message.
  const choir = groupNamed(app, 'Choir');
  choir.messages.unshift(messageBy(johannes, choir, 'Who brings the notes?', new Date()));
  choir.unread.set(selma.id, 1);
  app.fault({ path: '/chat/api/getpersonalinbox/*', delay: 2000, times: 1 });
  await app.sendToBackground();
  await row(app, /Choir/).click();
  await expect.poll(() => choir.unread.get(selma.id)).toBe(0);
});

test("the next conversations load by themselves if the first page doesn't fill the window", async ({
  app,
  page,
}) => {
  await page.setViewportSize({ width: 390, height: 1400 });
  await app.startAs('selma');
  await app.tab(/^Inbox/).click();
  await expect.poll(() => app.scene('main').getByRole('button').count()).toBeGreaterThan(20);
});

const messagesIn = ({ platform }: App, name: string) =>
  platform.state.conversations.find(conversation => conversation.name === name)?.messages;

test('a question starts one conversation, and an unsent file is not added to the next question', async ({
  app,
}) => {
  const start = '/chat/api/initiatechat';
  await app.startAs('selma');
  await app.button('Ask me').last().click();
  const ask = app.dialog('Ask me');
  const picked = app.page.waitForEvent('filechooser');
  app.fault({ path: start, drop: true, times: 1 });
  await ask.getByRole('button', { name: 'Attach' }).click();
  await app.button('Documents').click();
  const list = { name: 'List.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') };
  await (await picked).setFiles(list);
  await app.button('OK').click();
  await expect(ask.getByRole('button', { name: 'Remove List.pdf' })).toBeVisible();
  await ask.getByRole('button', { name: 'Close' }).click();

  await app.button('Ask me').last().click();
  await expect(ask.getByText('List.pdf')).toHaveCount(0);
  await ask.getByRole('textbox').fill('Where can I buy bread?');
  await ask.getByRole('button', { name: 'Close' }).click();
  await app.button('Ask me').last().click();
  await expect(ask.getByRole('textbox')).toHaveValue('Where can I buy bread?');
  const starts = () => app.platform.state.requests.filter(({ path }) => path === start).length;
  const before = starts();
  await ask.getByRole('button', { name: 'Send' }).evaluate(button => {
    for (let tap = 0; tap < 10; tap++) (button as HTMLElement).click();
  });
  await expect(app.scene('chat')).toContainText('Where can I buy bread?');
  expect(starts()).toBe(before + 1);
  await app.back();

  await app.button('Ask me').last().click();
  await ask.getByRole('button', { name: 'Hold to record' }).hover();
  await app.page.mouse.down();
  await expect(ask.getByRole('status', { name: 'Recording' })).toContainText('0:01');
  await app.page.mouse.up();
  await expect
    .poll(() => messagesIn(app, 'Velmo'))
    .toContainEqual(expect.objectContaining({ file_type: 'AUDIO' }));
  await app.back();

  // The file is sent even if the user doesn't wait for the conversation.
  await app.button('Ask me').last().click();
  app.fault({ path: start, delay: 2000, times: 1 });
  const bill = app.page.waitForEvent('filechooser');
  await ask.getByRole('button', { name: 'Attach' }).click();
  await app.button('Documents').click();
  await (await bill).setFiles({ ...list, name: 'Bill.pdf' });
  await expect(ask.getByText('Bill.pdf')).toBeVisible();
  await app.back();
  await expect(ask).toHaveCount(0);
  const files = () =>
    app.platform.state.conversations.flatMap(({ messages }) => messages.map(({ file_name }) => file_name));
  await expect.poll(() => files().filter(name => name?.includes('Bill'))).toHaveLength(1);
  await expect(app.scene('chat')).toHaveCount(0);

  // When the dialog is opened again, it sends nothing twice, and it explains why its field is empty.
  app.fault({ path: start, delay: 2000, times: 1 });
  await app.button('Ask me').last().click();
  await ask.getByRole('textbox').fill('Where can I buy milk?');
  await ask.getByRole('button', { name: 'Send' }).click();
  await app.back();
  await app.button('Ask me').last().click();
  await expect(app.text('Your message has been sent.')).toBeVisible();
  await expect(ask.getByRole('textbox')).toHaveValue('');
  await app.back();

  // A request that hangs doesn't block the start of another conversation.
  app.fault({ path: start, delay: 120_000, drop: true, times: 1 });
  await app.button('Ask me').last().click();
  await ask.getByRole('textbox').fill('Is anybody there?');
  await ask.getByRole('button', { name: 'Send' }).click();
  await app.back();
  await app.button('Ask me').last().click();
  await expect(ask.getByRole('progressbar', { name: 'Sending' })).toBeVisible();
  await app.back();
  await app.tab(/^Inbox/).click();
  await app.button('New conversation').click();
  await app.button('Ask Orvan').click();
  await app.dialog('Chat').getByRole('textbox').fill('And you?');
  await app.dialog('Chat').getByRole('button', { name: 'Send' }).click();
  await expect(app.scene('chat')).toContainText('And you?');
});

test('the inbox can start a chat with the business of the home screen and with the sender of a notification', async ({
  app,
}) => {
  const joined = app.joinsRealtime();
  await app.startAs('selma');
  // The inbox reloads then, which would remove its TRY AGAIN button.
  await joined;
  app.fault({ path: '/chat/api/getpersonalinbox/*', status: 500, times: 1 });
  await app.tab(/^Inbox/).click();
  await app.button('TRY AGAIN').click();
  await row(app, /Johannes/).waitFor();

  await app.button('New conversation').click();
  await app.page.touchscreen.tap(100, 300);
  await expect(app.dialog('New conversation')).toHaveCount(0);
  await app.button('New conversation').click();
  // The user goes back before the business is found, stays in the inbox and gets no error later.
  const lookup = '/chat/api/chatchannel/get/';
  app.fault({ path: `${lookup}*`, delay: 1000, status: 500, times: 1 });
  const failure = app.page.waitForResponse(`**${lookup}*`);
  await app.button('Ask Orvan').click();
  await expect(app.button('Ask Orvan')).toHaveCount(0);
  await app.back();
  await failure;
  // The same while the code of the dialog is still loading.
  const code = new Promise<Route>(resolve => app.page.route('**/ChatDialog*.js', resolve, { times: 1 }));
  await app.button('Ask Orvan').click();
  await code;
  await app.back();
  await app.button('Ask Orvan').waitFor();
  await expect(app.text(/^Something went wrong/)).toHaveCount(0, { timeout: 1000 });
  await (await code).continue();
  await app.button('Ask Orvan').click();
  const dialog = app.dialog('Chat');
  await expect(dialog.getByRole('heading')).toHaveText('Orvan');
  await dialog.getByRole('textbox').fill('When do you open?');
  // The message has arrived but the response is lost. The user is told to check before sending it again.
  app.fault({ path: '/chat/api/initiatechat', after: true, times: 1 });
  await dialog.getByRole('textbox').press('Enter');
  await expect(app.text(/message may have been sent/)).toBeVisible();
  await app.button('OK').click();
  await dialog.getByRole('textbox').press('Enter');
  await expect(app.scene('chat').getByRole('heading')).toHaveText('Orvan');
  await app.back();

  // Notifications without an id are kept apart, even if their texts are equal.
  for (const notification of app.platform.state.notifications) notification.id = undefined;
  const responsePromise = app.page.waitForResponse('**/api/user/notifications/read');
  await app.tab('Notifications').click();
  await expect(app.text('Fresh bread from six').first()).toBeVisible();
  await responsePromise;
  await expect(app.tab('Inbox, 1 unread')).toBeVisible();
  // More notifications can arrive while the phone sleeps. As long as they can't be loaded, they stay unread.
  const { notifications, unreadNotifications, faults } = app.platform.state;
  notifications.unshift({ ...notifications[0], subject: 'Closed today' });
  unreadNotifications.set(selma.id, 1);
  app.fault({ path: '/api/user/notifications', status: 500 });
  for (const _ of [1, 2]) {
    await app.sendToBackground();
    await expect(app.text('What you see may be out of date.')).toBeVisible();
  }
  expect(unreadNotifications.get(selma.id)).toBe(1);
  faults.pop();
  // A new connection also reloads the list in the background. Nobody sees it there, so it stays unread.
  await app.sendToBackground(async () => {
    app.platform.realtime.disconnect();
    await expect(app.text('Closed today')).toBeVisible();
    // The first reload would have marked them as read before the second one.
    notifications.unshift({ ...notifications[0], subject: 'Open again' });
    app.platform.realtime.disconnect();
    await expect(app.text('Open again')).toBeVisible();
    expect(unreadNotifications.get(selma.id)).toBe(1);
  });
  await expect.poll(() => unreadNotifications.get(selma.id)).toBe(0);
  // Notifications also stay unread if they arrive while another scene covers the list.
  notifications.unshift({ ...notifications[0], subject: 'New prices' });
  unreadNotifications.set(selma.id, 1);
  const showNews = await app.holdBack('**/api/user/notifications?*');
  await app.sendToBackground();
  await app.open('buyMenu');
  showNews();
  await expect(app.text('New prices')).toBeAttached();
  // They would have been marked as read before the next scene has loaded its list.
  await app.open('contacts');
  await app.scene('contacts').getByRole('button', { name: / / }).nth(5).waitFor();
  expect(unreadNotifications.get(selma.id)).toBe(1);
  await app.back();
  await app.back();
  await expect.poll(() => unreadNotifications.get(selma.id)).toBe(0);
  await expect(app.tab('Inbox, 1 unread')).toBeVisible();
  // The first letters find more notifications, and their response comes last.
  app.fault({ path: '/api/user/notifications', delay: 600, times: 1 });
  await app.button('Search').click();
  await app.page.getByPlaceholder('Search...').pressSequentially('wheelchairs');
  const news = app.page.getByRole('listitem');
  await expect(news.first()).toContainText('We have moved');
  await app.page.clock.runFor(700);
  await expect(news).toHaveCount(5);
  await news.nth(1).getByRole('button', { name: 'Chat' }).click();
  await app
    .dialog(/^Message to/)
    .getByRole('textbox')
    .fill('Where exactly?');
  await app.button('Send').click();
  await expect(app.scene('chat')).toContainText('Where exactly?');
});

test('contacts can be searched, and a second chat with a contact continues the first one', async ({
  app,
}) => {
  await app.startAs('selma');
  await app.open('contacts');
  const scene = app.scene('contacts');
  await expect(scene.getByText('Selma Nangolo')).toHaveCount(0);
  const { name, last_name } = townspeople.at(-1) ?? {};
  await expect(async () => {
    await scene.getByText(/ /).last().scrollIntoViewIfNeeded();
    await expect(scene.getByText(`${name} ${last_name}`)).toBeVisible({ timeout: 50 });
  }).toPass({ intervals: [30] });

  await app.button('Search').click();
  await scene
    .getByRole('searchbox')
    .or(scene.getByPlaceholder('Search'))
    .first()
    .pressSequentially('johannes');
  for (const _ of [1, 2]) {
    await app.button('Johannes Shikongo').click();
    await app.dialog('Johannes Shikongo').getByRole('button', { name: 'Chat' }).click();
    await expect(app.scene('chat').getByRole('heading')).toHaveText('Johannes Shikongo');
    await app.back();
  }
  expect(between(app, selma.id, johannes.id).messages.slice(0, 2)).toMatchObject([
    { message: 'Hi' },
    { message: 'Hi' },
  ]);
});

test('coins can be given to a contact, and a group is created once even if its picture fails at first', async ({
  app,
}) => {
  const { state } = app.platform;
  await app.storeSignIn('selma');
  await app.openGallery('inbox');
  await app.button('Johannes Shikongo').click();
  const amount = app.field('Amount');
  for (const text of ['-5', '1,000', '2000']) {
    await amount.fill(text);
    await app.button('AWARD QUERL$').click();
    await app.button('OK').click();
  }
  await amount.fill('10');
  await app.button('AWARD QUERL$').click();
  await expect(app.text('Johannes has got Querl$ 10.00 from you.')).toBeVisible();
  expect([state.coins.get(selma.id), state.coins.get(johannes.id)]).toEqual([1224.5, 96.2]);
  await app.button('OK').click();

  await app.button('NEW GROUP').click();
  const picked = app.page.waitForEvent('filechooser');
  await app.button('Choose a picture').click();
  const picture = { name: 'hill.png', mimeType: 'image/png', buffer: await app.page.screenshot() };
  await (await picked).setFiles(picture);
  await expect(app.dialog('New VelmoSpace').locator('img[src^="blob:"], img[src^="data:"]')).toBeVisible();
  await app.page.getByPlaceholder('Name').fill('Hikers');
  app.fault({ path: '/chat/groupchat/changepicture', drop: true, times: 1 });
  await app.button('NEXT').click();
  await app.text('Something went wrong, please try again.').waitFor();
  await app.button('NEXT').click();
  await app.button(/ADD PEOPLE/).click();
  for (const name of ['Anil Ramdin', 'Johannes Shikongo', 'Aina Amukoto'])
    await app.page.getByRole('checkbox', { name }).click();
  await app.back();
  await app.button('CREATE VELMOSPACE').click();
  await expect(app.text(/is in the inbox/)).toBeVisible();
  const made = state.conversations.filter(({ name }) => name === 'Hikers');
  expect(made).toMatchObject([{ image_name: expect.any(String) }]);
  expect(made[0]?.unread.size).toBe(4);
});

test('notifications that were read are no longer counted, even if an older count arrives late', async ({
  app,
  page,
}) => {
  const { unreadNotifications } = app.platform.state;
  await app.startAs('selma');
  await app.tab(/^Inbox/).click();
  await app.tab('Notifications').click();
  await expect(app.tab('Inbox, 1 unread').first()).toBeVisible();
  await app.open('contacts');
  unreadNotifications.set(selma.id, 1);
  let delay = 1000;
  await page.route('**/api/user/notifications/unread', async route => {
    const response = await route.fetch();
    await page.waitForTimeout(delay);
    delay = 0;
    await route.fulfill({ response });
  });
  await app.back();
  await expect.poll(() => unreadNotifications.get(selma.id)).toBe(0);
  await page.waitForTimeout(1500);
  await expect(app.tab('Inbox, 2 unread')).toHaveCount(0);
});
