/*
 * Runs the account routes from end to end: signing in and out, resetting a password, registering
 * and editing a profile. Every test starts with a new platform. Codes are read from the platform's
 * outbox, where a user would read them on a phone. Several tests send the same request twice,
 * because what matters is which step uses a code up.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { demoPassword, demoUsers } from '../../demoUsers';
import { Platform } from '../../platform';
import { caller } from '../../testing';
import { features } from '..';

let platform: Platform;
beforeEach(() => {
  platform = new Platform(features);
});

describe('signing in', () => {
  test.each(['+264811234567', '+264 81 123 4567', 'Selma@Example.com'])('accepts %s', async username => {
    const { status, body } = await caller(platform).post('/api/v2/user/login', {
      username,
      password: demoPassword,
    });
    expect(status).toBe(200);
    expect(body).toMatchObject({ success: true, user: { id: demoUsers.selma.id } });

    const account = await caller(platform, body.token).get('/api/user');
    expect(account.body).toEqual(body.user);
  });

  test('refuses the right password after five wrong ones', async () => {
    const visitor = caller(platform);
    const attempt = (password: string) =>
      visitor.post('/api/v2/user/login', { username: 'anil@example.com', password });
    // Sent together, not one after the other, so this also shows that tries are counted correctly
    // when requests overlap.
    const wrong = await Promise.all(['a', 'b', 'c', 'd', 'e'].map(attempt));
    expect(wrong.map(response => response.status)).toEqual([401, 401, 401, 401, 401]);
    const { status, body } = await attempt(demoPassword);
    expect(status).toBe(429);
    expect(body.error).toMatch(/Too many/);
  });
});

// Both tokens belong to the same user, so the test would fail if signing out removed sessions by
// user id instead of by token.
test('signing out ends only the token that was used', async () => {
  const phone = await caller(platform).signIn(demoUsers.selma);
  const tablet = await caller(platform).signIn(demoUsers.selma);
  await phone.post('/api/user/logout');
  expect(await phone.get('/api/user')).toEqual({
    status: 401,
    body: { success: false, message: 'Unauthenticated' },
  });
  expect((await tablet.get('/api/user')).status).toBe(200);
});

/**
 * Takes the first four digits in a row from the first message in the outbox, or gives `undefined`
 * if there is no message.
 */
const codeOf = ({ state }: Platform) => state.outbox[0]?.text.match(/\d{4}/)?.[0];

test('a new password ends all sessions of the user, and the code for it works only once', async () => {
  // This session is opened before the reset and must be dead after it: whoever knew the old
  // password may still hold a token.
  const thief = await caller(platform).signIn(demoUsers.selma);
  const visitor = caller(platform);
  await visitor.get(`/api/user/forgotpassword/otp/${encodeURIComponent('+264811234567')}`);
  // A function, so that the same request can be sent twice. The first use takes the code, so the
  // second gets 422 although nothing else has changed.
  const reset = () =>
    visitor.post('/api/user/forgotpassword/otp/validate', {
      username: '+264811234567',
      otp: codeOf(platform),
      password: 'Better1234',
    });
  expect((await reset()).status).toBe(200);
  expect((await reset()).status).toBe(422);
  expect((await thief.get('/api/user')).status).toBe(401);
});

test('a code can be checked before the registration, and registers only one user', async () => {
  const visitor = caller(platform);
  const cellphone = '817654321';
  await visitor.post('/api/v2/user/otp/send', { cellphone, cellphone_country_code: '+264' });
  // Kept in a variable because the same code is sent four times below: in two checks and two
  // registrations.
  const one_time_pin = codeOf(platform);
  const check = { country_code: '+264', cellphone, one_time_pin };
  expect((await visitor.post('/api/v2/user/otp/check', check)).status).toBe(200);

  const person = { name: 'Ndapewa', last_name: 'Amutenya', password: 'Demo1234', user_app_country: 'MU' };
  const register = (email: string) =>
    visitor.post('/api/v2/user/register', {
      ...person,
      email,
      cellphone,
      cellphone_country_code: '+264',
      one_time_pin,
    });
  // Selma has this address already. The refusal comes before the code is used up, which is why the
  // next registration succeeds with the same code.
  expect((await register('selma@example.com')).body.message).toMatch(/has an account already/);
  const { body } = await register('ndapewa@example.com');
  expect(body.user).toMatchObject({ name: 'Ndapewa', app_country: { name: 'Mauritius' } });
  // The check that passed before now fails, because the registration has used the code.
  expect((await visitor.post('/api/v2/user/otp/check', check)).status).toBe(422);
});

test('refuses to change the profile of another user', async () => {
  const selma = await caller(platform).signIn(demoUsers.selma);
  // The token is Selma's but the `user_id` is Anil's, and the two have to agree.
  const { status } = await selma.post('/api/user/update', { user_id: demoUsers.anil.id, name: 'Mine' });
  expect(status).toBe(403);
});
