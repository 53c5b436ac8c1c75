import { expect, test, vi } from 'vitest';
import { sendInBackground, setBackgroundSender } from './leftFiles';

vi.mock('#/core/user/session', () => ({ session: { whenEnded: vi.fn() } }));

test('a file for a new conversation waits until the chat feature has loaded, and is then sent', () => {
  const left = ['Bill.pdf', 'List.pdf'].map(name => ({ inboxId: 7, userId: 1, file: { uri: name, name } }));
  const sent: unknown[] = [];
  sendInBackground(left[0] as (typeof left)[number]);
  setBackgroundSender(file => sent.push(file));
  sendInBackground(left[1] as (typeof left)[number]);
  expect(sent).toEqual(left);
});
