import { beforeEach, expect, test, vi } from 'vitest';
import type { Account, UserAccountStatus } from '../platform/records';
import { app } from './app';
import { keepAccount, startSession } from './session';

vi.mock('../navigation/router', () => ({ router: { reset: vi.fn() } }));

const stored = new Map<string, string>();
vi.stubGlobal('localStorage', {
  setItem: (key: string, text: string) => stored.set(key, text),
  removeItem: (key: string) => stored.delete(key),
});

const market = { id: 1, name: 'Namibia', selectable: 1, currency_symbol: 'N$' };
const selma = { id: 101, name: 'Selma', email: 'selma@example.com', premium_member: 1, app_country: market };
beforeEach(() => app.set({ account: selma as Account }));

test.each([
  ['lacks fields', { id: 101, name: 'Selma N.', app_country: null }, { ...selma, name: 'Selma N.' }],
  [
    'contains texts instead of numbers',
    { id: '101', premium_member: '0' },
    { ...selma, id: '101', premium_member: 0 },
  ],
  ['belongs to another user', { id: 102, name: 'Anil' }, { id: 102, name: 'Anil' }],
])('the stored account is correct after a response that %s', async (_, answer, kept) => {
  await keepAccount(answer as unknown as Account);
  expect(app.get().account).toEqual(kept);
});

test('if the device has lost only the token, the next user gets no data of the last one', async () => {
  for (const key of ['LOGGED_USERTYPE', 'userAccountStatus', 'navigationInfo']) stored.set(key, 'of Selma');
  const userAccountStatus = { has_security_pin: 1 } as UserAccountStatus;
  app.set({ account: null, token: null, userAccountStatus, navigationInfo: {} });
  await startSession({ account: { id: 102 } as Account, token: 'new' });
  expect(app.get()).toMatchObject({ userAccountStatus: null, navigationInfo: null });
  expect([...stored.keys()].sort()).toEqual(['account', 'token']);
});
