import { beforeEach, expect, test, vi } from 'vitest';
import { app } from './app';
import type { Account } from './records';
import { keepAccount } from './session';

vi.mock('./router', () => ({ router: { reset: vi.fn() } }));
vi.mock('./storage', () => ({ storage: { write: async () => {} } }));

const market = { id: 1, name: 'Namibia', selectable: 1, currency_symbol: 'N$' };
const selma = { id: 101, name: 'Selma', email: 'selma@example.com', premium_member: 1, app_country: market };
beforeEach(() => app.set({ account: selma as Account }));

test.each([
  ['tells less', { id: 101, name: 'Selma N.', app_country: null }, { ...selma, name: 'Selma N.' }],
  ['has texts for numbers', { id: '101', premium_member: '0' }, { ...selma, id: '101', premium_member: 0 }],
  ['is of somebody else', { id: 102, name: 'Anil' }, { id: 102, name: 'Anil' }],
])('an answer that %s leaves the account right', async (_, answer, kept) => {
  await keepAccount(answer as unknown as Account);
  expect(app.get().account).toEqual(kept);
});
