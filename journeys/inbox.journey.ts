import { demoUsers } from '../local-platform/demoUsers';
import { say } from '../local-platform/features/chat/conversations';
import { type App, expect, test } from './journey';

const { selma, johannes } = demoUsers;

const row = (app: App, name: string | RegExp) => app.scene('main').getByRole('button', { name }).first();

/** The conversation that a user has with another one. */
const between = (app: App, one: number, other: number) => {
  const { conversations } = app.platform.state;
  const found = conversations.find(
    ({ kind, unread }) => kind === 'person' && unread.has(one) && unread.has(other),
  );
  if (!found) throw new Error('They have never written to each other.');
  return found;
};

test('a message lifts its conversation, counts there and below, and is read by opening it', async ({
  app,
}) => {
  const conversation = between(app, selma.id, johannes.id);
  conversation.unread.set(selma.id, 0);
  app.platform.state.unreadNotifications.clear();
  await app.startAs('selma');
  await app.tab('Inbox').click();
  await row(app, /Saturday football/).waitFor();
  const johannesRow = row(app, /Johannes/);

  // Until now nothing was written in it: it stands far below, beyond the first page.
  say(app.platform, conversation, johannes, 'Are you at the market?');
  await expect(johannesRow.getByLabel('1 unread')).toBeVisible();
  say(app.platform, conversation, johannes, 'I am at the gate.');
  await expect(johannesRow.getByLabel('2 unread')).toBeVisible();
  await expect(app.tab('Inbox, 2 unread')).toBeVisible();
  // The user's own, from another device, takes its place and counts nowhere.
  say(app.platform, conversation, selma, 'Coming!');
  await expect(johannesRow).toContainText('Coming!');
  await expect(johannesRow.getByLabel('2 unread')).toBeVisible();
  const [top, next] = await Promise.all(
    [johannesRow, row(app, /Saturday football/)].map(shown => shown.boundingBox()),
  );
  expect(top?.y).toBeLessThan(next?.y ?? 0);

  await johannesRow.click();
  await app.scene('chat').waitFor();
  await app.back();
  await expect(johannesRow.getByLabel(/unread/)).toHaveCount(0);
});
