/*
 * Runs operations against a fake fetch that cuts the line on their own requests, to check that
 * they find out afterwards whether the change took effect. A sign-in that works proves a
 * registration or a new password; a refused token proves a deletion. The last test covers the
 * opposite case, a refusal that did arrive.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { configureStore } from '#/app/store';
import type { Dispatch } from '#/core/data/operation';
import { app } from '#/core/user/app';
import { deleteAccount } from './account';
import { submitAccountInformation } from './requests/signup';
import { updateNewPassword } from './slices/login';

const user = { id: 7, name: 'Ndapewa' };
const number = { cellphone: '817654321', cellphone_country_code: '+264' };
const person = { name: 'Ndapewa', last_name: 'Amutenya', email: 'ndapewa@example.com', ...number };
const registration = { ...person, password: 'Better1234', one_time_pin: '1234', user_app_country: 'NA' };
const register = submitAccountInformation(registration);
const choosePassword = updateNewPassword({ username: '+264817654321', otp: '1234', password: 'Better1234' });
const leave = deleteAccount('Moving', 'Better1234', 'token');

/**
 * Makes a new response for each call, because the body of a Response can be read only once.
 */
const refusal = () => Response.json({ success: false, message: 'No' }, { status: 401 });

beforeEach(() => {
  app.set({ token: 'token' });
});

test.each<[string, submit: (dispatch: Dispatch) => Promise<unknown>, outcome: object]>([
  ['registration', register, { data: { account: user, token: 'new' } }],
  ['new password', choosePassword, {}],
  ['deletion', leave, {}],
])('a %s that worked is reported as a success even if its response is lost', async (_, submit, outcome) => {
  // Switches the fake server between having made the change and not having made it.
  let hasWorked = true;
  vi.stubGlobal('fetch', async (url: string) => {
    const { pathname } = new URL(url);
    if (pathname === '/api/v2/user/login')
      return hasWorked ? Response.json({ success: true, user, token: 'new' }) : refusal();
    if (pathname === '/api/user') return hasWorked ? refusal() : Response.json(user);
    // fetch rejects with a TypeError when the network fails.
    throw new TypeError('The line is cut');
  });
  const { dispatch } = configureStore();
  expect(await dispatch(submit)).toMatchObject({ kind: 'ok', ...outcome });
  // The same operation again, but now the follow-up request shows that nothing changed.
  hasWorked = false;
  expect(await dispatch(submit)).toMatchObject({ kind: 'failed' });
});

test('a refused registration signs nobody in', async () => {
  // Signing in would work here, so the outcome shows that a refusal counts as final.
  vi.stubGlobal('fetch', async (url: string) =>
    url.endsWith('/register') ? refusal() : Response.json({ success: true, user, token: 'new' }),
  );
  const other = submitAccountInformation({ ...registration, cellphone: '811111111' });
  expect(await configureStore().dispatch(other)).toMatchObject({ kind: 'refused' });
});
