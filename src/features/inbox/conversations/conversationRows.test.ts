import { expect, test } from 'vitest';
import type { InboxChannel, InboxMessage } from '../records';
import { newestFirst, withMessage } from './conversationRows';

const channel = (id: number, updated_at: string | null, unread = 0): InboxChannel => ({
  id,
  name: `Channel ${id}`,
  subject: 'Old',
  updated_at,
  pivot: { unread },
});

const message = { chatChannelId: '2', message: 'New', time: '2026-01-15T09:00:00.400Z' } as InboxMessage;

test('conversations are sorted by time, whatever format and time zone the time is written in', () => {
  const channels = [
    channel(1, null),
    channel(2, '2026-01-15 10:30:00'),
    channel(3, '2026-01-15T09:00:00Z'),
    channel(4, '2026-01-15 10:59:00'),
  ];
  expect(newestFirst(channels).map(({ id }) => id)).toEqual([3, 4, 2, 1]);
});

test.each([
  ['a message of another user counts as unread', { isUnread: true }, 4],
  ["a message of the user doesn't count as unread", { isUnread: false }, 3],
])('%s, and updates the row of its conversation', (_, reading, unread) => {
  const [other, changed] = withMessage({ message, isNews: false, ...reading })([
    channel(1, '2026-01-15 10:00'),
    channel(2, '2026-01-15 10:00', 3),
  ]);
  expect(other?.subject).toBe('Old');
  expect(changed).toMatchObject({ subject: 'New', updated_at: message.time, pivot: { unread } });
});

test.each([
  ['was loaded before the message', '2026-01-15 10:59:59', 4],
  ['may already contain it', '2026-01-15 11:00:00', 3],
  ['was updated by another message in the same second', '2026-01-15T09:00:00.100Z', 4],
])('whether a message adds to the unread count of a list that %s', (_, updated_at, unread) => {
  const [changed] = withMessage({ message, isNews: true, isUnread: true })([channel(2, updated_at, 3)]);
  expect(changed?.pivot.unread).toBe(unread);
});
