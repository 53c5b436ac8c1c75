import { demoUsers } from '../local-platform/demoUsers';
import { messageBy, sendChatMessage } from '../local-platform/features/chat/conversations';
import { findBrowser } from '../scripts/browser';
import { App, expect, test } from './journey';

test.use({
  launchOptions: {
    executablePath: findBrowser(),
    args: ['--use-fake-ui-for-media-stream', '--use-fake-device-for-media-stream'],
  },
});

const { selma, johannes, anil } = demoUsers;
type User = 'selma' | 'johannes' | 'anil';

const FRIENDS = 801;
const VOUCHERS = 803;
const GROUP = 804;
const ENDED = 805;

const conversationOf = (app: App, id: number) => {
  const found = app.platform.state.conversations.find(conversation => conversation.id === id);
  if (!found) throw new Error(`There is no conversation ${id}.`);
  return found;
};

const open = (app: App, user: User, id: number) =>
  app.open('chat', { channelInboxId: id, userId: demoUsers[user].id });

async function openAs(app: App, user: User, id: number) {
  await app.startAs(user);
  await open(app, user, id);
}

const messages = (app: App) => app.scene('chat').getByRole('article');
const unsent = (app: App) => app.scene('chat').getByRole('button', { name: /^Send again/ });

async function write(app: App, text: string) {
  await app.field('Message').fill(text);
  await app.button('Send').click();
}

/** The texts "1", "2" and so on. */
const count = (length: number) => Array.from({ length }, (_, index) => String(index + 1));

const recording = (app: App) => app.scene('chat').getByRole('status', { name: 'Recording' });

/** Presses the button with the mouse, and doesn't release it. */
async function holdRecordButton(app: App) {
  await app.button('Hold to record').hover();
  await app.page.mouse.down();
  // A shorter press would only be a tap.
  await app.page.waitForTimeout(800);
}

async function record(app: App) {
  await holdRecordButton(app);
  await recording(app).waitFor();
  // A shorter recording wouldn't be sent.
  await app.page.waitForTimeout(800);
  await app.page.mouse.up();
}

test('two users write to each other, and scrolling back shows every message once', async ({
  app,
  served,
  browser,
}) => {
  const conversation = conversationOf(app, FRIENDS);
  conversation.messages = count(65)
    .map(number =>
      messageBy(johannes, conversation, number, new Date(Date.now() - 1e9 + Number(number) * 1e6)),
    )
    .reverse();
  const context = await browser.newContext();
  const other = new App(await context.newPage(), served);
  await other.page.clock.install();
  await Promise.all([openAs(app, 'selma', FRIENDS), openAs(other, 'johannes', FRIENDS)]);

  await write(app, 'Shall I bring a salad?');
  await expect(messages(other).first()).toHaveText('Shall I bring a salad?');
  await write(other, 'ok');
  await expect(messages(app).first()).toHaveText('ok');
  await write(other, 'ok');
  await expect(messages(app).nth(1)).toHaveText('ok');
  await context.close();
  await expect.poll(() => conversation.unread.get(selma.id)).toBe(0);

  const shown = new Set<string>();
  await app.page.mouse.move(200, 400);
  await expect(async () => {
    await app.page.mouse.wheel(0, -1800);
    const texts = await messages(app).allInnerTexts();
    const numbers = texts.filter(text => text !== 'ok');
    expect(new Set(numbers).size).toBe(numbers.length);
    for (const text of numbers) shown.add(text);
    expect(texts.at(-1)).toBe('1');
  }).toPass();
  expect([...shown]).toEqual(['Shall I bring a salad?', ...count(65).reverse()]);

  // A message from somebody else doesn't scroll the list, but the user's own message does.
  sendChatMessage(app.platform, conversation, johannes, 'Where are you?');
  await expect(messages(app).first()).toHaveText('Where are you?');
  await expect(messages(app).first()).not.toBeInViewport();
  await write(app, 'Almost there');
  await expect(messages(app).first()).toHaveText('Almost there');
  await expect(messages(app).first()).toBeInViewport();

  app.platform.publish(`user-chat-channel-${selma.id}`, 'my-event', { endChat: 1 });
  await expect(app.field('Message')).toHaveCount(0);
});

test('messages that fail without a network can be sent again, and arrive only once', async ({
  app,
  context,
}) => {
  await openAs(app, 'selma', FRIENDS);
  await app.field('Message').waitFor();
  await context.setOffline(true);
  for (const text of ['one', 'two', 'three']) await write(app, text);
  await record(app);
  await expect(unsent(app)).toHaveCount(4);
  await expect(app.text(/^Not sent/)).toHaveCount(4);
  await app.back();
  await context.setOffline(false);

  await open(app, 'selma', FRIENDS);
  for (const left of [3, 2, 1, 0]) {
    await unsent(app).last().dblclick();
    await expect(unsent(app)).toHaveCount(left);
  }
  const sent = () =>
    conversationOf(app, FRIENDS).messages.map(({ message, file_type }) => message || file_type);
  await expect
    .poll(() => sent().slice(0, 5))
    .toEqual(['AUDIO', 'three', 'two', 'one', 'See you on Saturday.']);

  // The message arrives, but the response is lost.
  app.fault({ path: '/chat/api/sendmessage', after: true, times: 1 });
  await write(app, 'Did you get this?');
  await expect(app.text(/^Maybe not sent/)).toBeVisible();
  await unsent(app).click();
  await expect(unsent(app)).toHaveCount(0);
  await expect(messages(app).first()).toHaveText('Did you get this?');
  expect(sent().filter(text => text === 'Did you get this?')).toHaveLength(1);
});

test("a late response doesn't keep the user from writing, and doesn't show in another conversation", async ({
  app,
}) => {
  await openAs(app, 'selma', FRIENDS);
  await app.field('Message').waitFor();
  app.fault({ path: '/chat/*', delay: 3000 });
  await write(app, 'Still typing');
  await expect(messages(app).first()).toHaveText('Still typing');
  await app.field('Message').fill('and more');
  await open(app, 'selma', GROUP);
  await app.tab('Files').last().click();
  await app.back();
  await open(app, 'selma', ENDED);
  await app.tab('Files').last().click();
  app.platform.state.faults.length = 0;
  await expect(app.scene('chat').getByText('No files found')).toBeVisible();
  await expect(app.scene('chat').getByRole('heading')).toHaveText('Parking fines');
  await app.tab('Chat').last().click();
  await expect(messages(app)).toHaveCount(2);
  await expect(app.scene('chat').getByRole('textbox')).toHaveCount(0);
  await app.back();
  await expect(app.field('Message')).toHaveValue('and more');

  // The conversation is open in two scenes. A draft that is sent from the upper one is gone in the lower one.
  await open(app, 'selma', FRIENDS);
  await app.button('Send').click();
  await expect(messages(app).first()).toHaveText('and more');
  await app.back();
  await expect(app.field('Message')).toHaveValue('');
});

test('messages that arrive while the connection is interrupted show after reconnecting', async ({ app }) => {
  await openAs(app, 'selma', FRIENDS);
  await expect(messages(app).first()).toHaveText('See you on Saturday.');
  const { realtime } = app.platform;
  await expect.poll(() => realtime.listeners.size).toBe(1);
  realtime.disconnect();
  for (let count = 1; count <= 25; count++)
    sendChatMessage(app.platform, conversationOf(app, FRIENDS), johannes, `${count}`);
  await expect(messages(app).first()).toHaveText('25');
  await expect.poll(() => conversationOf(app, FRIENDS).unread.get(selma.id)).toBe(0);
  await app.page.mouse.move(200, 400);
  await expect(async () => {
    await app.page.mouse.wheel(0, -300);
    await expect(messages(app).filter({ hasText: /^1$/ })).toBeVisible({ timeout: 50 });
  }).toPass();

  // While a phone sleeps, its connection can break unnoticed.
  const missed = messageBy(johannes, conversationOf(app, FRIENDS), 'Are you awake?', new Date());
  conversationOf(app, FRIENDS).messages.unshift(missed);
  await app.sendToBackground();
  await expect(messages(app).first()).toHaveText('Are you awake?');
});

test('after a time without a network every message of both users shows exactly once', async ({
  app,
  context,
}) => {
  const conversation = conversationOf(app, FRIENDS);
  const joined = app.joinsRealtime();
  await openAs(app, 'selma', FRIENDS);
  // The chat reloads then, and would find messages whose responses are lost.
  await joined;
  await expect(messages(app).first()).toHaveText('See you on Saturday.');
  const before = conversation.messages.length;

  // Two messages arrive, but their responses are lost.
  const arrived = ['ok', 'Thanks'];
  app.fault({ path: '/chat/api/sendmessage', after: true, times: arrived.length });
  for (const text of arrived) await write(app, text);
  await expect(unsent(app)).toHaveCount(arrived.length);
  await context.setOffline(true);
  app.platform.realtime.disconnect();
  const offline = ['ok', 'yes', 'ok', 'Thanks', 'no', 'ok'];
  for (const text of offline) {
    sendChatMessage(app.platform, conversation, johannes, text);
    await write(app, text);
    sendChatMessage(app.platform, conversation, johannes, text);
  }
  // The code that picks files is loaded in advance, so even the first file can be picked offline.
  const files = ['Plan.txt', 'Plan.txt', 'List.txt'];
  for (const name of files) {
    await app.button('Attach').click();
    const chooser = app.page.waitForEvent('filechooser');
    await app.button('Documents').click();
    await (await chooser).setFiles({ name, mimeType: 'text/plain', buffer: Buffer.from(name) });
  }
  await expect(unsent(app)).toHaveCount(arrived.length + offline.length + files.length);

  // With the new connection, the chat learns that the first two messages have arrived. The user sends the others again.
  await context.setOffline(false);
  for (let left = offline.length + files.length; left > 0; left -= 1) {
    await expect(unsent(app)).toHaveCount(left);
    await unsent(app).last().click();
  }
  await expect(unsent(app)).toHaveCount(0);
  // The last messages may still be on their way.
  const own = [...arrived, ...offline, ...files.map(() => '')];
  const all = before + 2 * offline.length + own.length;
  await expect.poll(() => conversation.messages.length).toBe(all);
  const written = conversation.messages.slice(0, -before);
  const texts = written.filter(({ userId }) => userId === selma.id).map(({ message }) => message ?? '');
  expect(texts.sort()).toEqual(own.sort());
  const shown = written.flatMap(({ message }) => message || []);
  await expect.poll(async () => (await messages(app).allInnerTexts()).slice(0, shown.length)).toEqual(shown);

  // A realtime event counts once, even if several scenes show its conversation.
  await app.open('main');
  await open(app, 'selma', FRIENDS);
  sendChatMessage(app.platform, conversation, johannes, 'Good night');
  await expect(messages(app).first()).toHaveText('Good night');
  await expect(messages(app).filter({ hasText: 'Good night' })).toHaveCount(1);
});

test('photos, documents and voice clips can be sent, opened, played, saved and shared', async ({
  app,
  context,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await app.withKeyboard();
  await openAs(app, 'selma', FRIENDS);
  await expect(app.field('Message')).toBeFocused();
  const attach = async (choice: string, name: string, mimeType: string, buffer: Buffer) => {
    await app.button('Attach').click();
    const chooser = app.page.waitForEvent('filechooser');
    await app.button(choice).click();
    await (await chooser).setFiles({ name, mimeType, buffer });
    await expect
      .poll(() => conversationOf(app, FRIENDS).messages[0]?.file_name)
      .toContain(name.split('.')[0]);
    await expect(app.field('Message')).toBeFocused();
  };
  await attach('Media', 'view.png', 'image/png', await app.page.screenshot());
  await attach('Documents', 'Plan.pdf', 'application/pdf', Buffer.from('%PDF-1.4 a plan'));
  await attach('Documents', 'Who pays.xlsx', 'application/x', Buffer.from('a table'));
  await record(app);

  const chat = app.scene('chat');
  await chat.getByRole('button', { name: 'Play' }).last().click();
  await expect(chat.getByRole('button', { name: 'Pause' })).toBeVisible();
  const opened = context.waitForEvent('request', request => request.url().endsWith('Plan.pdf'));
  await chat.getByRole('button', { name: 'Open Plan' }).click();
  await opened;
  // The headless browser also downloads the PDF that was opened, so wait for the right file.
  const download = app.page.waitForEvent('download', file => file.suggestedFilename() === 'Who pays.xlsx');
  await chat.getByRole('button', { name: 'Save Who pays.xlsx' }).click();
  await download;
  await chat.getByRole('button', { name: 'Picture' }).first().click();
  await app.dialog('Gallery').getByRole('button', { name: 'Close' }).click();

  await app.tab('Files').click();
  await chat
    .getByRole('button', { name: /^Share velmofile/ })
    .first()
    .click();
  await expect
    .poll(() => app.page.evaluate(() => navigator.clipboard.readText()))
    .toMatch(/\/video\/upload\/v1\//);
  await chat.getByRole('button', { name: /^View view/ }).click();
  await expect(app.dialog('Gallery').getByRole('img').first()).toBeVisible();
});

test('releasing the button while the browser asks for the microphone records nothing', async ({ app }) => {
  await openAs(app, 'selma', FRIENDS);
  await app.field('Message').waitFor();
  await app.page.evaluate(() => {
    const { mediaDevices } = navigator;
    const ask = mediaDevices.getUserMedia.bind(mediaDevices);
    const wait = new Promise(resolve => Object.assign(globalThis, { answer: resolve }));
    mediaDevices.getUserMedia = options => wait.then(() => ask(options));
  });
  await holdRecordButton(app);
  await app.page.mouse.up();
  await app.page.evaluate(() => (globalThis as unknown as { answer: () => void }).answer());
  await expect(app.text('Press and hold to send a voice clip')).toBeVisible();
  await expect(recording(app)).toHaveCount(0);
  expect(conversationOf(app, FRIENDS).messages[0]?.file_type).toBe('');
  // The button can be held right after this hint appears.
  await record(app);
  await expect.poll(() => conversationOf(app, FRIENDS).messages[0]?.file_type).toBe('AUDIO');
});

test('an admin removes a member, ticks tasks, and creates and deletes milestones', async ({ app }) => {
  await openAs(app, 'selma', GROUP);
  const chat = app.scene('chat');
  await app.tab('Members').click();
  await app.page.context().setOffline(true);
  await chat.getByRole('button', { name: 'Remove Anil Ramdin' }).click();
  await expect(app.text(/^There is no connection, so nothing was sent/)).toBeVisible();
  await app.page.context().setOffline(false);
  await chat.getByRole('button', { name: 'Remove Anil Ramdin' }).click();
  await expect(chat.getByRole('listitem', { name: 'Anil Ramdin' })).toHaveCount(0);
  // No general error has replaced the real reason.
  await expect(app.text('Something went wrong')).toHaveCount(0, { timeout: 1000 });
  expect(conversationOf(app, GROUP).unread.has(anil.id)).toBe(false);

  await app.tab('Milestones').click();
  await chat.getByRole('button', { name: 'Food and drink, 0% Completed' }).click();
  // The task is ticked, but the response is lost. It must show as ticked, or the next tap would undo it.
  app.fault({ path: '/chat/groupchat/milestones/task/toggle', after: true, times: 1 });
  await chat.getByRole('checkbox', { name: 'Order the meat' }).click();
  const half = chat.getByRole('button', { name: 'Food and drink, 50% Completed' });
  await expect(half).toBeVisible();
  await app.back();
  await open(app, 'selma', GROUP);
  await app.tab('Milestones').click();
  await half.click();
  await expect(chat.getByRole('checkbox', { name: 'Order the meat' })).toBeChecked();

  // First the response is lost, then adding the tasks fails. Trying again must not create a second milestone.
  await chat.getByRole('button', { name: 'Create new milestone' }).click();
  const create = app.dialog('Create new milestone');
  await create.getByRole('textbox', { name: 'Name the milestone' }).fill('Fire');
  await create.getByRole('textbox', { name: 'Add tasks' }).fill('Wood');
  await app.page.keyboard.press('Enter');
  const tasks = '/chat/groupchat/milestones/task/multiple/add';
  for (const fault of [
    { path: '/chat/groupchat/milestones/add', after: true },
    { path: tasks, status: 500 },
  ]) {
    app.fault({ ...fault, times: 1 });
    await create.getByRole('button', { name: 'CREATE' }).click();
    await expect(app.text('Something went wrong')).toBeVisible();
    await app.page.clock.fastForward(4000);
    // There is still only one milestone after the user has closed the form and seen the list.
    await app.back();
    await app.tab('Files').click();
    await app.tab('Milestones').click();
    await expect(chat.getByRole('button', { name: 'Delete Fire' })).toHaveCount(1);
    await chat.getByRole('button', { name: 'Create new milestone' }).click();
  }
  await create.getByRole('button', { name: 'CREATE' }).click();
  await expect(create).toHaveCount(0);
  await expect(chat.getByRole('button', { name: 'Delete Fire' })).toHaveCount(1);
  const made = conversationOf(app, GROUP).milestones?.filter(({ name }) => name === 'Fire');
  expect(made?.map(({ tasks }) => tasks.map(({ name }) => name))).toEqual([['Wood']]);

  // Adding the tasks fails, and the user deletes the empty milestone. Then it can be created again.
  await chat.getByRole('button', { name: 'Create new milestone' }).click();
  await create.getByRole('textbox', { name: 'Name the milestone' }).fill('Tents');
  app.fault({ path: tasks, status: 500, times: 1 });
  await create.getByRole('button', { name: 'CREATE' }).click();
  await expect(app.text('Something went wrong')).toBeVisible();
  await app.back();
  // Trying again while the list is still loading must not create a second milestone either.
  await app.tab('Files').click();
  app.fault({ path: `/chat/groupchat/milestones/${GROUP}/get`, delay: 2000, times: 1 });
  await app.tab('Milestones').click();
  await chat.getByRole('button', { name: 'Create new milestone' }).click();
  app.fault({ path: tasks, status: 500, times: 1 });
  await create.getByRole('button', { name: 'CREATE' }).click();
  await expect(app.text('Something went wrong')).toBeVisible();
  await app.back();
  await expect(chat.getByRole('button', { name: 'Delete Tents' })).toHaveCount(1);
  await chat.getByRole('button', { name: 'Delete Tents' }).click();
  await app.button('DELETE').click();
  await expect(chat.getByText('Tents')).toHaveCount(0);
  await chat.getByRole('button', { name: 'Create new milestone' }).click();
  await create.getByRole('button', { name: 'CREATE' }).click();
  await expect(create).toHaveCount(0);

  // If somebody else has deleted the milestone, the user learns why nothing was ticked.
  await half.click();
  const tick = chat.getByRole('checkbox', { name: 'Fill the water tanks' });
  await tick.waitFor();
  conversationOf(app, GROUP).milestones?.shift();
  await tick.click();
  await expect(half).toHaveCount(0);
  await expect(app.text('There is no such task.')).toBeVisible();
});

test('the tasks of a new milestone are added once, even if the first try ends without any response', async ({
  app,
}) => {
  await openAs(app, 'selma', GROUP);
  await app.tab('Milestones').click();
  await app.button('Create new milestone').click();
  const create = app.dialog('Create new milestone');
  await create.getByRole('textbox', { name: 'Name the milestone' }).fill('Fire');
  await create.getByRole('textbox', { name: 'Add tasks' }).fill('Wood');
  await app.page.keyboard.press('Enter');
  app.fault({ path: '/chat/groupchat/milestones/task/multiple/add', after: true, times: 1 });
  app.fault({ path: '/chat/groupchat/milestone/tasks/*', status: 500, times: 1 });
  await create.getByRole('button', { name: 'CREATE' }).click();
  await expect(app.text('Something went wrong')).toBeVisible();
  await create.getByRole('button', { name: 'CREATE' }).click();
  await expect(create).toHaveCount(0);
  const made = conversationOf(app, GROUP).milestones?.find(({ name }) => name === 'Fire');
  expect(made?.tasks.map(({ name }) => name)).toEqual(['Wood']);
});

test('in a conversation a free voucher is grabbed, a paid one opens checkout and an owned one shows its code', async ({
  app,
}) => {
  await openAs(app, 'selma', VOUCHERS);
  const { offers } = app.platform.state;
  const cards = app.scene('chat').getByRole('button').filter({ hasText: 'VALID FROM' });
  const grab = app.button('GRAB THIS VOUCHER');
  await cards.first().click();
  await expect(app.page.getByRole('img', { name: 'QR code' })).toBeVisible();
  await app.back();

  const free = offers.find(({ value_now }) => !value_now)?.name ?? '';
  await cards.filter({ hasText: free }).click();
  await grab.click();
  await expect(app.text(new RegExp(`^${free} is yours`))).toBeVisible();
  await cards.filter({ hasText: 'Sundowner drive for two' }).click();
  await grab.click();
  await expect(app.scene('checkout')).toContainText('Sundowner drive for two');
});
