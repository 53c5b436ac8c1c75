import { expect, test } from 'vitest';
import { interpretMessage } from './interpretMessage';
import type { InboxMessage } from './records';

const news = { isUnread: true, isNews: true };
const known = { isUnread: false, isNews: false };

test.each([
  ["another user's", 7, undefined, { ...news, sound: 'chatnotif' }],
  ["another user's, while another conversation is open", 7, 802, { ...news, sound: 'chatnotifsm' }],
  ["another user's, in the open conversation", 7, 801, { ...known, sound: 'chatnotifsm' }],
  ["the user's own, from another device", '101', undefined, { ...known, sound: undefined }],
] as const)('sound and unread state of a message: %s', (_, userId, openChat, reading) => {
  const message = { userId, chatChannelId: '801' } as unknown as InboxMessage;
  expect(interpretMessage(message, 101, openChat)).toMatchObject(reading);
});

test("the event that ends a conversation isn't treated as a message", () => {
  expect(
    interpretMessage({ chatChannelId: '801', endChat: 1 } as unknown as InboxMessage, 101, undefined),
  ).toBeUndefined();
});
