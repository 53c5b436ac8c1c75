import { expect, test, vi } from 'vitest';
import { configureStore } from '#/app/store';
import type { Account, UserAccountStatus } from '#/core/platform/records';
import { app } from '#/core/user/app';
import { keepAccount } from '#/core/user/session';
import { loadNavigation } from './loadHome';

const namibia = { id: 1, name: 'Namibia', selectable: 1, currency_symbol: 'N$' };
const account = { id: 7, name: 'Selma', premium_member: 1, app_country: namibia } as Account;

test.each<[string, status: Partial<UserAccountStatus>, account: object]>([
  ['the same market and membership', { app_country_id: 1, premium_member: 1 }, account],
  ['neither a market nor a membership', { app_country_name: 'Namibia' }, account],
  ['an ended membership', { app_country_id: 1, premium_member: 0 }, { ...account, premium_member: 0 }],
  [
    'another market',
    { app_country_id: 2, app_country_name: 'Mauritius' },
    { premium_member: 1, app_country: { id: 2, name: 'Mauritius', currency_symbol: '' } },
  ],
])('the account matches a home response with %s, whatever its reload returns', async (_, user, after) => {
  vi.stubGlobal('localStorage', { setItem: vi.fn() });
  for (const reloaded of [{}, account]) {
    vi.stubGlobal('fetch', async (url: string) =>
      url.includes('/navigation')
        ? Response.json({ success: true, data: { navigation: { data: [] }, user } })
        : Response.json(reloaded),
    );
    app.set({ token: 'token', account });
    await configureStore().dispatch(loadNavigation('token'));
    expect(app.get().account).toMatchObject(after);
  }
});

test('loading home waits 15 seconds at most for the account; a late one overwrites nothing newer', async () => {
  vi.useFakeTimers();
  const mauritius = { id: 2, name: 'Mauritius', selectable: 1, currency_symbol: 'Rs' };
  let kept = { ...account, app_country: mauritius };
  let answer = () => {};
  const isAnswered = new Promise<void>(resolve => {
    answer = resolve;
  });
  vi.stubGlobal('fetch', async (url: string) => {
    const read = url.endsWith('/api/user')
      ? kept
      : { success: true, data: { navigation: { data: [] }, user: { app_country_id: 2 } } };
    if (read === kept) await isAnswered;
    return Response.json(read);
  });
  app.set({ token: 'token', account });
  const loading = configureStore().dispatch(loadNavigation('token'));
  await vi.advanceTimersByTimeAsync(1000);
  // Until the new account arrives, prices must not show the previous country's currency.
  expect(app.get().account?.app_country).toMatchObject({ id: 2, currency_symbol: '' });
  await vi.advanceTimersByTimeAsync(14_000);
  expect(await loading).toBe(true);

  kept = { ...kept, name: 'Selma N.' };
  await keepAccount({ ...account, name: 'Selma N.' });
  answer();
  await vi.waitFor(() => expect(app.get().account).toMatchObject(kept));
  vi.useRealTimers();
});

test('an older account request that never ends does not undo a newer change of country', async () => {
  vi.useFakeTimers();
  const botswana = { id: 3, name: 'Botswana', selectable: 1, currency_symbol: 'P' };
  const homes = [{ app_country_id: 2 }, { app_country_id: 3 }];
  const accounts = [new Promise<Response>(() => {}), Response.json({ ...account, app_country: botswana })];
  vi.stubGlobal('fetch', async (url: string) =>
    url.endsWith('/api/user')
      ? accounts.shift()
      : Response.json({ success: true, data: { navigation: { data: [] }, user: homes.shift() } }),
  );
  app.set({ token: 'token', account });
  const { dispatch } = configureStore();
  const first = dispatch(loadNavigation('token'));
  await vi.advanceTimersByTimeAsync(1000);
  await dispatch(loadNavigation('token'));
  await vi.advanceTimersByTimeAsync(15_000);
  await first;
  expect(app.get().account?.app_country).toEqual(botswana);
  vi.useRealTimers();
});
