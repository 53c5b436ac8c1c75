/*
 * Signs in and out over the platform's routes and checks the answers. Each test gets a new
 * platform, so the counted tries and the tokens of one test can't affect the next. A caller starts
 * without a token, or with the one that an earlier sign-in gave.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { demoPassword, demoUsers } from '../demoUsers';
import { Platform } from '../platform';
import { caller } from '../testing';
import { features } from '.';

let platform: Platform;
beforeEach(() => {
  platform = new Platform(features);
});

describe('signing in', () => {
  // The second name has spaces and the third has capitals, so both pass only because the name is
  // normalised before users are searched.
  it.each(['+264811234567', '+264 81 123 4567', 'Selma@Example.com'])('takes %s', async username => {
    const { status, body } = await caller(platform).post('/api/v2/user/login', {
      username,
      password: demoPassword,
    });
    expect(status).toBe(200);
    expect(body).toMatchObject({ success: true, user: { id: demoUsers.selma.id } });

    const account = await caller(platform, body.token).get('/api/user');
    expect(account.body).toEqual(body.user);
  });

  it('refuses a sixth wrong password, and then the right one too', async () => {
    const visitor = caller(platform);
    const attempt = (password: string) =>
      visitor.post('/api/v2/user/login', { username: 'anil@example.com', password });
    // These five use up the allowance. The sixth try is counted before its password is compared,
    // so even the right one gets 429.
    const wrong = await Promise.all(['a', 'b', 'c', 'd', 'e'].map(attempt));
    expect(wrong.map(answer => answer.status)).toEqual([401, 401, 401, 401, 401]);
    const { status, body } = await attempt(demoPassword);
    expect(status).toBe(429);
    expect(body.error).toMatch(/Too many/);
  });
});

it('ends the token at sign-out, and only that one', async () => {
  const phone = await caller(platform).signIn(demoUsers.selma);
  const tablet = await caller(platform).signIn(demoUsers.selma);
  await phone.post('/api/user/logout');
  expect(await phone.get('/api/user')).toEqual({
    status: 401,
    body: { success: false, message: 'Unauthenticated' },
  });
  expect((await tablet.get('/api/user')).status).toBe(200);
});
