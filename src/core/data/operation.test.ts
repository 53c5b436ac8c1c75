import { applyMiddleware, createStore } from 'redux';
import { thunk } from 'redux-thunk';
import { beforeEach, expect, test, vi } from 'vitest';
import { router } from '../navigation/router';
import { crashReporter } from '../notices/crashReporter';
import { notices, notify } from '../notices/notify';
import { NoResponse, type PlatformResponse } from '../platform/api';
import type { Account } from '../platform/records';
import { device } from '../storage/deviceStorage';
import { app } from '../user/app';
import { signOut, startSession } from '../user/session';
import { type Definition, type Dispatch, defineOperation, isConfirmed } from './operation';
import { countedPage, type Page } from './page';
import { Pager } from './pager';
import { defineSlice } from './slice';

vi.mock('../navigation/router', () => ({ router: { reset: vi.fn() } }));

const empty = { isLoading: false, isMoreLoading: false, error: null, rows: [] };

/** A slice with one request. The test sends the responses itself, in any order. */
function shop(definition: Partial<Definition<[page: number], Page<string>>> = {}) {
  const answers: ((response: PlatformResponse | Error) => void)[] = [];
  const getShops = defineOperation({
    type: 'GET_SHOPS',
    request: () =>
      new Promise((resolve, reject) =>
        answers.push(response => (response instanceof Error ? reject(response) : resolve(response))),
      ),
    pick: (body, page) => countedPage<string>(body.data, page),
    more: page => page > 1,
    ...definition,
  });
  const reducer = defineSlice().follow(getShops, {
    loading: 'isLoading',
    moreLoading: 'isMoreLoading',
    error: 'error',
    rows: 'rows',
  });
  const store = createStore(reducer, applyMiddleware(thunk));
  const dispatch = store.dispatch as Dispatch;
  return {
    answers,
    state: store.getState,
    get: (page = 1) => dispatch(getShops(page)),
    prefetch: (page = 1) => getShops.prefetch(page),
  };
}

const page = (...data: string[]): PlatformResponse => ({
  status: 200,
  body: { success: true, data: { data } },
});
const toast = () => notices.get().toast?.text;
const alert = () => notices.get().dialogs.map(({ title, message }) => `${title}: ${message}`);

const requests: string[] = [];
const report = vi.spyOn(crashReporter, 'notify').mockReturnValue();

beforeEach(() => {
  vi.clearAllMocks();
  requests.length = 0;
  vi.stubGlobal('localStorage', { getItem: () => '"first"', removeItem: vi.fn() });
  vi.stubGlobal('fetch', async (url: string) => {
    requests.push(new URL(url).pathname);
    return Response.json({ success: true });
  });
  notices.set({ toast: null, dialogs: [] });
  app.set({ token: 'first', account: { id: 1 } as Account });
});

test.each(['GET_SHOPS', 'SEARCH_SHOPS'])('%s fills the list page by page', async type => {
  const { answers, state, get } = shop({ type });
  const first = get();
  expect(state()).toMatchObject({ isLoading: true });
  answers[0]?.(page('a', 'b'));
  expect(await first).toEqual({ kind: 'ok', data: { rows: ['a', 'b'], next: null } });

  const second = get(2);
  expect(state()).toMatchObject({ isLoading: false, isMoreLoading: true, rows: ['a', 'b'] });
  answers[1]?.(page('c'));
  await second;
  expect(state()).toEqual({ ...empty, rows: ['a', 'b', 'c'] });
});

const GENERAL = 'Something went wrong';
const no = { success: false, message: 'No more coins' };
const bare = { success: true, data: {} };

test.each<[string, PlatformResponse | Error, outcome: object, toast: string, alert: string]>([
  [
    'a refusal with status 200',
    { status: 200, body: no },
    { kind: 'refused' },
    'No more coins',
    'No more coins',
  ],
  ['a refusal with status 422', { status: 422, body: no }, { kind: 'refused' }, GENERAL, 'No more coins'],
  ['a server error', { status: 500, body: no }, { kind: 'failed' }, GENERAL, GENERAL],
  ['a timeout with status 408', { status: 408, body: no }, { kind: 'failed' }, GENERAL, GENERAL],
  ['an invalid body', { status: 200 }, { kind: 'failed' }, 'No shops now', 'No shops now'],
  ['a success without data', { status: 200, body: bare }, { kind: 'failed' }, 'No shops now', 'No shops now'],
  ['a body without `success`', { status: 200, body: {} }, { kind: 'failed' }, 'No shops now', 'No shops now'],
  ['no response', new NoResponse(), { kind: 'failed' }, GENERAL, GENERAL],
])(
  '%s leads to an outcome, an error in the store and a message',
  async (_, reply, outcome, toasted, alerted) => {
    const list = shop({ emptyText: 'No shops now' });
    const read = list.get();
    list.answers[0]?.(reply);
    expect(await read).toMatchObject(outcome);
    expect(list.state()).toEqual({ ...empty, error: expect.any(String) });
    expect(toast()).toBe(toasted);

    for (const notice of ['alert', 'reason'] as const) {
      const form = shop({ emptyText: 'No shops now', notice });
      const submission = form.get();
      form.answers[0]?.(reply);
      await submission;
    }
    expect(alert()).toEqual([`Error: ${alerted}`]);
    expect(toast()).toBe(alerted);
  },
);

test('with `isConfirmed` a status 202 is not a success', async () => {
  const form = shop({ emptyText: 'No shops now', accept: isConfirmed });
  const submission = form.get();
  form.answers[0]?.({ ...page('a'), status: 202 });
  expect(await submission).toEqual({ kind: 'failed', message: GENERAL, status: 202 });
});

test.each<[string, snapshots: (string | undefined)[], outcome: object]>([
  [
    'a refusal after the browser has sent the request twice',
    ['held', 'gone'],
    { kind: 'ok', data: { rows: [] } },
  ],
  ['a refusal that changed nothing', ['held', 'held'], { kind: 'refused', message: 'No more coins' }],
  ['a refusal without a snapshot afterwards', ['held', undefined], { kind: 'refused' }],
  ['a refusal without a snapshot before', [undefined, 'gone'], { kind: 'refused' }],
])('%s counts as a success only if the snapshot has changed', async (_, snapshots, outcome) => {
  const { answers, get } = shop({
    snapshot: async () => snapshots.shift(),
    pick: () => ({ rows: [], next: null }),
  });
  const action = get();
  await vi.waitFor(() => expect(answers).toHaveLength(1));
  answers[0]?.({ status: 422, body: no });
  expect(await action).toMatchObject(outcome);
});

test.each<[string, PlatformResponse | Error, isDone: boolean, kind: string]>([
  ['a response lost after the work', new NoResponse(), true, 'ok'],
  ['a response lost before the work', new NoResponse(), false, 'failed'],
  ['a refusal', { status: 422, body: no }, true, 'refused'],
  ['an empty response', { status: 200 }, true, 'failed'],
])('`isDone` decides only after a lost response: %s', async (_, reply, isDone, kind) => {
  const { answers, get } = shop({
    isDone: () => async () => isDone,
    pick: () => ({ rows: [], next: null }),
  });
  const action = get();
  answers[0]?.(reply);
  expect(await action).toMatchObject({ kind });
});

test.each<[string, online: boolean[], Error, snapshot: undefined | (() => Promise<undefined>), string]>([
  ['offline', [false], new NoResponse(), undefined, 'refused'],
  ['online at first', [true, false], new NoResponse(), undefined, 'failed'],
  ['online for a moment', [false, true, false], new NoResponse(), undefined, 'failed'],
  ['offline, a GET that only reads', [false], new NoResponse('/shops', true), undefined, 'failed'],
  [
    'offline, a GET that changes something',
    [false],
    new NoResponse('/pay', true),
    async () => undefined,
    'refused',
  ],
])(
  'without a response the connection tells whether anything was sent: %s',
  async (_, online, reply, snapshot, kind) => {
    const { answers, get } = shop({ notice: 'alert', snapshot });
    const [isConnected, ...later] = online;
    app.set({ isConnected });
    const action = get();
    await vi.waitFor(() => expect(answers).toHaveLength(1));
    for (const next of later) app.set({ isConnected: next });
    answers[0]?.(reply);
    expect(await action).toMatchObject({ kind });
    expect(alert().join().includes('nothing was sent')).toBe(kind === 'refused');
    app.set({ isConnected: true });
  },
);

test('a slow failure or a response proves a connection, even if the device reports none', async () => {
  vi.useFakeTimers();
  app.set({ isConnected: false });
  const { answers, get } = shop({ notice: 'none' });
  const endOf = async (reply: PlatformResponse | Error, after = 100) => {
    const action = get();
    await vi.advanceTimersByTimeAsync(after);
    answers.pop()?.(reply);
    return (await action).kind;
  };
  expect(await endOf(new NoResponse())).toBe('refused');
  expect(await endOf(new NoResponse(), 10_000)).toBe('failed');
  expect(await endOf(page())).toBe('ok');
  expect(await endOf(new NoResponse())).toBe('failed');
  vi.useRealTimers();
});

test('the operation ends even if `snapshot` and `isDone` never do', async () => {
  vi.useFakeTimers();
  const never = () => new Promise<never>(() => {});
  const { answers, get } = shop({ snapshot: never, isDone: () => never });
  const action = get();
  await vi.advanceTimersByTimeAsync(20_000);
  answers[0]?.(new NoResponse());
  await vi.advanceTimersByTimeAsync(20_000);
  expect(await action).toMatchObject({ kind: 'failed' });
  vi.useRealTimers();
});

test('a response that makes the reducer throw is a failure', async () => {
  const { answers, state, get } = shop({ pick: () => ({ rows: null as never, next: null }) });
  const read = get();
  answers[0]?.(page());
  expect(await read).toMatchObject({ kind: 'failed' });
  expect(state()).toEqual({ ...empty, error: GENERAL });
});

test('the next try removes the toast of the last failure, and no other toast', async () => {
  const { answers, get } = shop();
  const read = get();
  answers[0]?.({ status: 200, body: no });
  await read;
  expect(toast()).toBe('No more coins');
  get();
  expect(toast()).toBeUndefined();
  notify.toast('Copied');
  get();
  expect(toast()).toBe('Copied');
});

test('the user is not told that a list has failed after leaving it, but is told about other requests', async () => {
  const { answers, get } = shop();
  const list = new Pager(1, get);
  const loading = list.refresh();
  const other = get();
  list.stop();
  answers[0]?.({ status: 500 });
  await loading;
  expect(toast()).toBeUndefined();
  answers[1]?.({ status: 500 });
  await other;
  expect(toast()).toBe(GENERAL);
});

test('an error report names the request and the exception, but contains no data of the response', async () => {
  const { answers, get } = shop({ pick: () => JSON.parse('secret') });
  const read = get();
  answers[0]?.({ ...page(), path: '/api/shops/{}' });
  await read;
  const [error, context] = report.mock.lastCall ?? [];
  expect(error?.message).toBe('GET_SHOPS failed');
  expect(context).toEqual({
    operation: 'GET_SHOPS',
    path: '/api/shops/{}',
    status: 200,
    cause: 'SyntaxError',
  });
});

test.each([1, 2])('a response is ignored if a newer read of page %d was sent', async newest => {
  const { answers, state, get } = shop({ onlyNewest: true });
  const older = get();
  const newer = get(newest);
  answers[1]?.(page('new'));
  await newer;
  answers[0]?.(page('old'));
  expect(await older).toEqual({ kind: 'stale' });
  expect(state()).toEqual({ ...empty, rows: ['new'] });
});

test('three 401 responses at once end the session once and show one toast', async () => {
  const { answers, get } = shop();
  const reads = [get(), get(), get()];
  const toasts: string[] = [];
  const stop = notices.subscribe(() => toasts.push(toast() ?? ''));
  for (const answer of answers) answer({ status: 401 });
  await Promise.all(reads);
  stop();
  expect(toasts.filter(Boolean)).toEqual(['Unauthorized']);
  expect(requests).toEqual(['/api/user/logout']);
  expect(router.reset).toHaveBeenCalledOnce();
  expect(app.get()).toMatchObject({ token: null, account: null });
});

test('responses that arrive after a sign-out are ignored', async () => {
  const { answers, state, get } = shop();
  const reads = [get(), get()];
  const leaving = signOut();
  reads.push(get());
  await leaving;
  const before = state();
  app.set({ token: 'second' });
  answers[0]?.(page('of the last user'));
  answers[1]?.({ status: 401 });
  answers[2]?.(page('of the last user'));
  expect(await Promise.all(reads)).toEqual(Array(3).fill({ kind: 'stale' }));
  expect(state()).toBe(before);
  expect(app.get().token).toBe('second');
  expect(toast()).toBeUndefined();
});

test('a sign-out ignores responses. It ends even if the storage hangs, and so does the next sign-in', async () => {
  vi.useFakeTimers();
  const hang = () => new Promise<never>(() => {});
  const remove = vi.spyOn(device, 'remove').mockImplementation(hang);
  const write = vi.spyOn(device, 'write').mockImplementation(hang);
  const { answers, get } = shop();
  const leaving = signOut();
  const read = get();
  answers[0]?.(page('a'));
  expect(await read).toEqual({ kind: 'stale' });
  expect(remove).toHaveBeenCalledWith('token');
  await vi.advanceTimersByTimeAsync(2000);
  await leaving;
  expect(app.get().token).toBeNull();
  const entering = startSession({ account: { id: 2 } as Account, token: 'second' });
  await vi.advanceTimersByTimeAsync(2000);
  await entering;
  remove.mockRestore();
  write.mockRestore();
  vi.useRealTimers();
});

test('late responses of the last user are ignored after another user has signed in', async () => {
  const { answers, state, get } = shop();
  const read = get();
  await startSession({ account: { id: 2 } as Account, token: 'second' });
  answers[0]?.(page('of the last user'));
  expect(await read).toEqual({ kind: 'stale' });
  expect(state().rows).toEqual([]);
  expect(app.get()).toMatchObject({ token: 'second', account: { id: 2 } });
});

test('code that goes on after a sign-out sends no requests for the last user', async () => {
  const request = vi.fn(async (_token: string) => ({ status: 200, body: { success: true } }));
  const read = (token: string) =>
    defineOperation({ type: 'READ', request, pick: () => null })(token)(vi.fn());
  await startSession({ account: { id: 2 } as Account, token: 'second' });
  expect(await read('first')).toEqual({ kind: 'stale' });
  expect(request).not.toHaveBeenCalled();
  // The platform may give a user the same token again.
  await startSession({ account: { id: 1 } as Account, token: 'first' });
  expect(await read('first')).toMatchObject({ kind: 'ok' });
});

test('nothing is paid for a user who signs out while the balance before the payment is being read', async () => {
  await startSession({ account: { id: 1 } as Account, token: 'first' });
  const request = vi.fn(async (_token: string) => ({ status: 200, body: { success: true } }));
  const pay = defineOperation({ type: 'PAY', request, pick: () => null, snapshot: () => signOut() });
  expect(await pay('first')(vi.fn())).toEqual({ kind: 'stale' });
  expect(request).not.toHaveBeenCalled();
});

test('the result of a request sent in advance is used once, and not after a failure or a change of session', async () => {
  const { answers, state, get, prefetch } = shop();
  prefetch();
  const first = get();
  answers[0]?.(page('a'));
  await first;
  expect(state().rows).toEqual(['a']);
  get();
  expect(answers).toHaveLength(2);

  prefetch();
  answers[2]?.({ status: 500 });
  const second = get();
  await vi.waitFor(() => expect(answers).toHaveLength(4));
  expect(toast()).toBeUndefined();
  answers[3]?.(page('b'));
  await second;
  expect(state().rows).toEqual(['b']);

  prefetch();
  await startSession({ account: { id: 2 } as Account, token: 'second' });
  get();
  expect(answers).toHaveLength(6);
});

test.each([
  ['refuse', 'first'],
  [undefined, null],
] as const)(
  'a 401 is a normal refusal with `unauthorized: %s` and the token %s',
  async (unauthorized, token) => {
    app.set({ token });
    const { answers, get } = shop({ unauthorized, notice: 'alert' });
    const read = get();
    answers[0]?.({ status: 401, body: { error: 'Wrong password' } });
    expect(await read).toMatchObject({ kind: 'refused', status: 401 });
    expect(alert()).toEqual(['Error: Wrong password']);
    expect(requests).toEqual([]);
  },
);
