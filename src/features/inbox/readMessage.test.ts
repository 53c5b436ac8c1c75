import { expect, test } from 'vitest';
import type { ChatMessage } from '#/features/chat';
import { readMessage } from './readMessage';

test.each([
  ["another user's", 7, 'main', { isUnread: true, isNews: true }],
  ["another user's, while a conversation is open", 7, 'chat', { isUnread: true, isNews: false }],
  ["the user's own, from another device", '101', 'main', { isUnread: false, isNews: false }],
] as const)('a message: %s', (_, userId, scene, reading) => {
  expect(readMessage({ userId } as ChatMessage, 101, scene)).toMatchObject(reading);
});
