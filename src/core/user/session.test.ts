import { beforeEach, expect, test, vi } from 'vitest';
import type { Account } from '../platform/records';
import { app } from './app';
import { keepAccount } from './session';

vi.mock('../navigation/router', () => ({ router: { reset: vi.fn() } }));
vi.mock('../storage/storage', () => ({ storage: { write: async () => {} } }));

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
