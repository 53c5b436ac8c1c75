/*
 * Tests how requests are read and authorised, using a small example feature next to the real ones.
 * The real features supply the sign-in that gives Selma her token, while the example adds routes
 * for paging, ownership, a separate sign-in and body parsing. Requests go straight to the Hono app
 * without a server.
 */
import { describe, expect, test } from 'vitest';
import { demoUsers } from './demoUsers';
import { features } from './features';
import { type Feature, Platform } from './platform';
import { requireOwnId } from './request';
import { paginate } from './responses';
import { caller } from './testing';

/**
 * The ids run from 0 to 11. With pages of five, page 3 starts at index 10 and holds the last two.
 */
const towns = Array.from({ length: 12 }, (_, id) => ({ id }));

const example: Feature = platform => {
  platform.get('/towns', { auth: false }, request => ({ data: paginate(towns, request, 5) }));
  platform.post('/orders/:userId', request => ({ user: requireOwnId(request, 'userId') }));
  // Returning undefined for an unknown token is what leads to the 401.
  const patientOf = (_state: object, token: string) => (token === 'of-the-clinic' ? { ward: 3 } : undefined);
  platform.get('/clinic/me', { auth: patientOf }, ({ user }) => ({ ward: user.ward }));
  platform.post('/echo', { auth: false }, ({ body }) => ({ body }));
};

const platform = new Platform([...features, example]);

test('splits a list into pages, whose links keep the filter', async () => {
  const first = await caller(platform).get('/towns?search=a%26b');
  expect(first.body.data).toMatchObject({ current_page: 1, prev_page_url: null, total: 12 });
  const { search } = new URL(first.body.data.next_page_url);
  // The `%26` must stay encoded, or the filter would split into two parameters.
  expect(search).toBe('?search=a%26b&page=2');
  const last = await caller(platform).get('/towns?page=3');
  expect(last.body.data).toMatchObject({ data: [{ id: 10 }, { id: 11 }], next_page_url: null });
});

describe('a request that names a user', () => {
  // The id is read as a number before it is compared, so `selma` gives 422 rather than 403.
  test.each([
    { userId: demoUsers.selma.id, status: 200 },
    { userId: demoUsers.anil.id, status: 403 },
    { userId: 'selma', status: 422 },
  ])('$userId gives $status', async ({ userId, status }) => {
    const selma = await caller(platform).signIn(demoUsers.selma);
    // A field in the body must not override the parameter in the path.
    const response = await selma.post(`/orders/${userId}`, { userId: demoUsers.selma.id });
    expect(response.status).toBe(status);
  });
});

test('a service with its own sign-in accepts only its own tokens', async () => {
  const selma = await caller(platform).signIn(demoUsers.selma);
  // Her token is valid for the platform, but this route asks only `patientOf`. The last check
  // shows the reverse.
  expect((await selma.get('/clinic/me')).status).toBe(401);
  const patient = caller(platform, 'of-the-clinic');
  expect((await patient.get('/clinic/me')).body).toEqual({ success: true, ward: 3 });
  expect((await patient.get('/api/user')).status).toBe(401);
});

test('reads JSON and both types of forms in the same way, and refuses broken JSON', async () => {
  const send = async (body: BodyInit, type?: string) => {
    // Without a given type, the request derives it from the form object, including the multipart
    // boundary.
    const headers: HeadersInit = type ? { 'Content-Type': type } : {};
    const response = await platform.app.request('/echo', { method: 'POST', body, headers });
    return response.json();
  };
  const form = new FormData();
  form.append('name', 'Selma');
  const expected = { success: true, body: { name: 'Selma' } };
  expect(await send('{"name":"Selma"}', 'application/json')).toEqual(expected);
  expect(await send(new URLSearchParams({ name: 'Selma' }))).toEqual(expected);
  expect(await send(form)).toEqual(expected);
  expect(await send('{"name"', 'application/json')).toMatchObject({ success: false });
});
