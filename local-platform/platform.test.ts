/*
 * Tests the platform over real HTTP and WebSocket connections, from injected faults and the
 * request log to one-time codes, realtime events and media. One server, started on a temporary
 * site folder, serves the whole suite. It runs in the same process, so a test can send a request
 * with `call` or `post` and then read or change `server.platform` directly. The state is shared
 * too, which is why it is reset after each test.
 */
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import Pusher from 'pusher-js';
import { afterAll, afterEach, beforeAll, describe, expect, test, vi } from 'vitest';
import { startPlatform } from './';
import { demoPassword, demoUsers } from './demoUsers';

let site: string;
let server: Awaited<ReturnType<typeof startPlatform>>;

beforeAll(async () => {
  site = await mkdtemp(join(tmpdir(), 'site-'));
  await writeFile(join(site, 'index.html'), '<title>The application</title>');
  server = await startPlatform({ site });
});
// The reset empties the outbox, the log and the faults, so a fault left without `times` cannot hit
// the next test. It replaces the parts of the state, so read them from `server.platform.state`
// again in each test.
afterEach(() => {
  vi.useRealTimers();
  server.platform.reset();
});
afterAll(async () => {
  await server.close();
  await rm(site, { recursive: true });
});

const call = (path: string, init?: RequestInit) => fetch(server.url + path, init);

/**
 * The content type is required: `fetch` labels a plain string as text, and `readBody` returns no
 * fields for that.
 */
function post(path: string, body: object, method = 'POST') {
  const headers = { 'Content-Type': 'application/json' };
  return call(path, { method, headers, body: JSON.stringify(body) });
}

const signIn = () => post('/api/v2/user/login', { username: demoUsers.selma.email, password: demoPassword });

describe('faults', () => {
  const path = '/api/v2/user/login';

  // Each row is merged into a fault with `times: 1`, so the first sign-in shows the fault and the
  // second must succeed. The pattern for broken JSON accepts an opening brace without a closing
  // one.
  test.each([
    { name: 'an error status', fault: { status: 503 }, status: 503, body: /"success":false/ },
    { name: 'an empty body', fault: { body: '' }, status: 200, body: /^$/ },
    { name: 'the given body', fault: { body: { a: 1 } }, status: 200, body: /^{"a":1}$/ },
    { name: 'broken JSON', fault: { broken: true }, status: 200, body: /^{[^}]*$/ },
    { name: 'a delay', fault: { delay: 20 }, status: 200, body: /"token"/ },
  ])('responds with $name, as many times as requested', async ({ fault, status, body }) => {
    await post('/local/faults', { path: '/api/v2/*', method: 'POST', times: 1, ...fault });
    const response = await signIn();
    expect(response.status).toBe(status);
    expect(await response.text()).toMatch(body);
    expect((await signIn()).status).toBe(200);
  });

  // The number of sessions tells the two cases apart: a sign-in that was cut off before the work
  // leaves none, one cut off afterwards leaves one, though the caller sees a failure both times.
  test('cuts the connection before or after the work is done', async () => {
    const { sessions } = server.platform.state.accounts;
    await post('/local/faults', { path, drop: true, times: 1 });
    await expect(signIn()).rejects.toThrow();
    expect(sessions.size).toBe(0);

    // Without `times` this fault stays until the DELETE below, which the last sign-in depends on.
    await post('/local/faults', { path, after: true });
    await expect(signIn()).rejects.toThrow();
    expect(sessions.size).toBe(1);

    await call('/local/faults', { method: 'DELETE' });
    expect((await signIn()).status).toBe(200);
  });
});

test('logs requests without their secrets', async () => {
  // No route handles this path, but the log middleware runs before routing and keeps the request
  // anyway.
  await post('/api/any?page=2', { card: { CardNumber: '4111', CVV: '123' }, shipping: 'Home' });
  await signIn();
  const form = new FormData();
  form.append('pin', '1234');
  form.append('photo', new File(['abc'], 'me.png', { type: 'image/png' }));
  // Sent with `call` because `fetch` must set the multipart content type itself, including the
  // boundary.
  await call('/api/form', { method: 'POST', body: form });

  // Reading the log adds nothing to it, since paths under `/local/` are not logged. The list
  // therefore holds exactly the three requests above, oldest first.
  const kept = await (await call('/local/requests.json')).json();
  expect(kept).toEqual([
    {
      method: 'POST',
      path: '/api/any',
      query: { page: '2' },
      body: { card: { CardNumber: '***', CVV: '***' }, shipping: 'Home' },
    },
    {
      method: 'POST',
      path: '/api/v2/user/login',
      query: {},
      body: { username: demoUsers.selma.email, password: '***' },
    },
    {
      method: 'POST',
      path: '/api/form',
      query: {},
      body: { pin: '***', photo: { name: 'me.png', type: 'image/png', size: 3 } },
    },
  ]);
});

describe("the application's files", () => {
  // The Accept header matters: only requests that accept HTML fall back to index.html.
  const open = (path: string) => call(path, { headers: { Accept: 'text/html' } });

  test.each(['/', '/wallet', '/shop/12'])('shows the application at %s', async path => {
    expect(await (await open(path)).text()).toContain('The application');
  });

  // Both ask for HTML but are no pages: one is under `/api/`, the other ends in a file extension.
  // They reach the JSON 404 instead of index.html.
  test.each(['/api/unknown', '/missing.js'])('finds nothing at %s', async path => {
    const response = await open(path);
    expect(response.status).toBe(404);
    expect(await response.json()).toEqual({ success: false, message: 'Not found' });
  });
});

describe('one-time codes', () => {
  const to = '+264811234567';
  // The outbox is newest first, so entry 0 is the message just sent. Its text starts with the
  // code, of which the first four characters are taken.
  const send = () => {
    server.platform.sendCode(to, 'set your PIN');
    return server.platform.state.outbox[0]?.text.slice(0, 4) ?? '';
  };
  const check = (code: string, use = true, purpose = 'set your PIN') =>
    server.platform.checkCode(to, purpose, code, { use });

  test('are valid once, for their purpose, and can be checked beforehand', () => {
    const code = send();
    // A try for another purpose fails without using up the code, as the next line shows.
    expect(check(code, true, 'sign up')).toBe(false);
    // The order of the calls counts: the first only looks, the second uses the code up, and the
    // third finds it spent.
    expect([check(code, false), check(code), check(code)]).toEqual([true, true, false]);
  });

  test('end after five wrong tries, after ten minutes, and when a new one is sent', () => {
    const guessed = send();
    for (let tries = 0; tries < 5; tries += 1) check('none');
    expect(check(guessed)).toBe(false);

    // Fake timers also replace `Date`, so the code ages without waiting. The step is one
    // millisecond longer than ten minutes.
    vi.useFakeTimers();
    const late = send();
    vi.advanceTimersByTime(10 * 60_000 + 1);
    expect(check(late)).toBe(false);

    const [first, second] = [send(), send()];
    // Two codes can happen to be equal. The first text is then also the valid one, so the check is
    // skipped.
    if (first !== second) expect(check(first)).toBe(false);
    expect(check(second)).toBe(true);
  });
});

describe('the realtime service', () => {
  test('delivers events to a subscriber, also after reconnecting', async () => {
    // The real client library is used, so the frames must be ones that it understands. `wsHost`
    // and `wsPort` lead it to the local server instead of a host derived from the cluster.
    const client = new Pusher('key', {
      cluster: 'eu',
      wsHost: '127.0.0.1',
      wsPort: server.port,
      forceTLS: false,
      enabledTransports: ['ws'],
    });
    const channel = client.subscribe('user-chat-channel-101');
    const heard = vi.fn();
    channel.bind('my-event', heard);
    const subscribed = () => new Promise(resolve => channel.bind('pusher:subscription_succeeded', resolve));

    // Events are not stored for later subscribers, so publishing has to wait for the subscription.
    await subscribed();
    await post('/local/publish', {
      channel: 'user-chat-channel-101',
      event: 'my-event',
      data: { text: 'Hello' },
    });
    server.platform.publish('user-chat-channel-102', 'my-event', { text: 'Not for you' });
    // Start listening before the connection is cut, or the second confirmation could be missed.
    // The client reconnects and subscribes again by itself.
    const again = subscribed();
    await post('/local/disconnect', {});
    await again;
    server.platform.publish('user-chat-channel-101', 'my-event', { text: 'Back again' });

    await vi.waitFor(() => expect(heard).toHaveBeenCalledTimes(2));
    expect(heard.mock.calls.map(([message]) => message.text)).toEqual(['Hello', 'Back again']);
    // Otherwise the client would keep trying to reconnect after the server has closed.
    client.disconnect();
  });
});

describe('pictures and files', () => {
  const picture = (path: string) => call(`/cdn/image/upload/${path}`);

  test('always draws the same picture for a name, in the requested size', async () => {
    const small = await picture('c_fill,h_100,w_120/v1/people-selma.jpg');
    expect(small.headers.get('content-type')).toBe('image/svg+xml');
    const drawing = await small.text();
    expect(drawing).toContain('width="120" height="100"');
    // Neither the version nor the extension is part of the name, so this path must give the
    // identical drawing.
    expect(await (await picture('c_fill,h_100,w_120/people-selma')).text()).toBe(drawing);
    expect(await (await picture('c_fill,h_100,w_120/people-anil')).text()).not.toBe(drawing);
  });

  test('returns uploads unchanged, completely or in part', async () => {
    const png = Buffer.from('iVBORw0KGgoAAAANSUhEUg', 'base64');
    const name = server.platform.keepFile(png.toString('base64'));
    // The size and quality options in the path must not alter an upload.
    const whole = await picture(`w_auto,q_auto/v1/${name}.png`);
    expect(whole.headers.get('content-type')).toBe('image/png');
    expect(Buffer.from(await whole.arrayBuffer())).toEqual(png);

    const part = await call(`/cdn/files/upload/v1/${name}`, { headers: { Range: 'bytes=2-4' } });
    expect(part.status).toBe(206);
    expect(part.headers.get('content-range')).toBe(`bytes 2-4/${png.length}`);
    // A byte range includes both ends, while `subarray` excludes its end: bytes 2-4 are three
    // bytes, hence `subarray(2, 5)`.
    expect(Buffer.from(await part.arrayBuffer())).toEqual(png.subarray(2, 5));
  });

  test('has a video, its poster, a voice note and a document for the sample data', async () => {
    // None of these names was uploaded, so the folder and the extension decide what comes back.
    const types = await Promise.all(
      ['video/upload/q_50/v1/a', 'video/upload/v1/a.jpg', 'video/upload/v1/a.mp3', 'files/upload/v1/a'].map(
        async path => (await call(`/cdn/${path}`)).headers.get('content-type'),
      ),
    );
    expect(types).toEqual(['video/mp4', 'image/svg+xml', 'audio/wav', 'application/pdf']);
  });
});

test('returns addresses under the host that the caller has used', async () => {
  const { user } = await (await signIn()).json();
  // The origin in the address must be the one used for signing in, because `toJson` puts it in
  // place of the placeholder.
  expect(user.app_country.image_name).toBe(`${server.url}/cdn/image/upload/v1/flag-na`);
  expect((await fetch(user.badge_url)).status).toBe(200);
});
