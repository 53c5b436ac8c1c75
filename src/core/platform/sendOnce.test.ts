import { afterEach, expect, test, vi } from 'vitest';
import { createApi, NoResponse } from './api';
import { path } from './path';
import { sendOnce } from './sendOnce';

/** What happens to a request: a status, no response, one that the page can't read, or no connection. */
type Fate = number | 'lost' | 'unreadable' | 'not taken';

const LIST = '/api/list';
const PAY = '/api/pay';
const pay = path`/api/pay`;

/** A host that hasn't been tested yet. `fates` lists what happens to the requests of each address. */
function createHost(fates: Record<string, Fate[]>) {
  const origin = `https://${crypto.randomUUID()}.test`;
  const arrived: string[] = [];
  vi.stubGlobal('fetch', async (url: string, { body, headers, mode }: RequestInit) => {
    const name = (body instanceof ReadableStream ? 'streamed ' : '') + new URL(url).pathname;
    const fate = fates[name]?.shift() ?? 200;
    if (fate === 'not taken') throw new TypeError('Failed to fetch');
    arrived.push(name);
    const form = await new Response(body, { headers }).text();
    if (fate === 'unreadable' && mode === 'no-cors') return Response.error();
    if (typeof fate === 'string') throw new TypeError('Failed to fetch');
    return Response.json({ success: fate < 400, form }, { status: fate });
  });
  return {
    api: createApi(origin, path`/api/list`),
    origin,
    payments: () => arrived.filter(name => name.endsWith(PAY)),
    testRequests: () => arrived.filter(name => name.endsWith(LIST)).length,
  };
}

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

const streamed = `streamed ${PAY}`;
const never = (): Fate[] => Array(3).fill('not taken');
const unreadable = () => ({
  [`streamed ${LIST}`]: Array<Fate>(3).fill('unreadable'),
  [LIST]: Array<Fate>(6).fill('unreadable'),
});

test.each<[string, Record<string, Fate[]>, string[], outcome: unknown]>([
  ['accepts streams', {}, [streamed], true],
  ['fails with status 500', { [`streamed ${LIST}`]: [500] }, [streamed], true],
  ['loses the first requests', { [`streamed ${LIST}`]: ['lost', 'not taken'] }, [streamed], true],
  ['loses the response', { [streamed]: ['lost'] }, [streamed], NoResponse],
  ['requires a content length', { [`streamed ${LIST}`]: [411] }, [PAY], true],
  ['does not implement streams', { [`streamed ${LIST}`]: [501] }, [PAY], true],
  ['requires a content length only for payments', { [streamed]: [411] }, [streamed, PAY], true],
  ['has no HTTP/2', { [`streamed ${LIST}`]: never() }, [PAY], true],
  ['lets pages read only successful responses', unreadable(), [streamed], true],
  [
    'hides that it requires a content length',
    { ...unreadable(), [streamed]: ['unreadable'] },
    [streamed],
    NoResponse,
  ],
  ['can not be reached', { [`streamed ${LIST}`]: never(), [LIST]: never() }, [], false],
])('a payment is charged once at most if the host %s', async (_, fates, sent, outcome) => {
  const { api, payments } = createHost(fates);
  const paid = await api.charge(pay, 'token', { amount: 1 }).then(
    ({ status, body }) => status !== 0 && body.success,
    failure => failure.constructor,
  );
  expect(payments()).toEqual(sent);
  expect(paid).toBe(outcome);
});

test.each<[string, Record<string, Fate[]>, string[], isPaid: boolean]>([
  ['is not sent without a connection', { [`streamed ${LIST}`]: never(), [LIST]: never() }, [], false],
  ['is sent without a stream if there is no HTTP/2 any more', { [`streamed ${LIST}`]: never() }, [PAY], true],
])('a payment whose stream has not left the device %s', async (_, later, sent, isPaid) => {
  const fates: Record<string, Fate[]> = {};
  const { api, payments } = createHost(fates);
  await api.post(path`/api/order`, 'token');
  Object.assign(fates, later, { [streamed]: ['not taken'] });
  expect((await api.charge(pay, 'token')).status).toBe(isPaid ? 200 : 0);
  expect(payments()).toEqual(sent);
});

test('a host with unreadable failures is tested again after a minute, and not before each payment', async () => {
  vi.useFakeTimers();
  const { api, payments, testRequests } = createHost(unreadable());
  await api.charge(pay, 'token');
  const testsBefore = testRequests();
  await api.charge(pay, 'token');
  expect(testRequests()).toBe(testsBefore);
  // This one costs nothing: it isn't sent as a stream, because the host may not accept streams.
  await api.post(pay, 'token');
  await vi.advanceTimersByTimeAsync(60_000);
  await api.charge(pay, 'token');
  expect(payments()).toEqual([streamed, streamed, PAY, streamed]);
});

test('a request that costs nothing waits a second at most for the test of the host', async () => {
  vi.useFakeTimers();
  const { api, payments } = createHost({});
  const originalFetch = globalThis.fetch;
  vi.stubGlobal('fetch', (url: string, request: RequestInit) =>
    url.endsWith(LIST) ? new Promise(() => {}) : originalFetch(url, request),
  );
  const order = api.post(pay, 'token');
  await vi.advanceTimersByTimeAsync(1000);
  expect((await order).status).toBe(200);
  expect(payments()).toEqual([PAY]);
});

test('a streamed form has its boundary and reports its progress', async () => {
  const { origin } = createHost({});
  const body = new FormData();
  body.append('title', 'Braai');
  body.append('media[]', new Blob(['x'.repeat(300_000)]), 'photo.jpg');
  const parts: number[] = [];
  const request = { method: 'POST', body, headers: { accept: 'application/json' } };
  const response = await sendOnce(origin + PAY, request, { onProgress: part => parts.push(part) });
  expect(await response?.text()).toContain('filename=\\"photo.jpg');
  expect(parts.at(-1)).toBe(1);
  expect(parts).toEqual(parts.toSorted());
});
