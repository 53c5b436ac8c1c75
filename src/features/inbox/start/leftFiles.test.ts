import { expect, test, vi } from 'vitest';
import { sendInBackground, setBackgroundSender } from './leftFiles';

vi.mock('#/core/user/session', () => ({ session: { whenEnded: vi.fn() } }));

test('a file that is left before the chat feature has loaded is sent as soon as it has', () => {
  const left = ['Bill.pdf', 'List.pdf'].map(name => ({ inboxId: 7, userId: 1, file: { uri: name, name } }));
  const sent: unknown[] = [];
  sendInBackground(left[0] as (typeof left)[number]);
  setBackgroundSender(file => sent.push(file));
  sendInBackground(left[1] as (typeof left)[number]);
  expect(sent).toEqual(left);
});
