import { AsyncLocalStorage } from 'node:async_hooks';
import { setImmediate as settle } from 'node:timers/promises';
import fc from 'fast-check';
import { test, vi } from 'vitest';
import type { Dispatch } from '#/core/data/operation';
import type { Path } from '#/core/platform/path';
import { histories } from '../../../scripts/histories';

vi.mock('#/core/notices/report', () => ({ report: () => {} }));

/** Starts the application's code afresh. */
async function load() {
  vi.resetModules();
  return {
    ...(await import('#/core/navigation/router')),
    ...(await import('#/core/platform/api')),
    ...(await import('#/core/user/app')),
    ...(await import('#/core/user/session')),
    ...(await import('#/features/home/loadHome')),
  };
}

/** A running application. In a browser there may be two, which share the device's storage. */
interface Tab {
  name: string;
  isReloading?: boolean;
  application: Awaited<ReturnType<typeof load>>;
  /** What was dispatched since the store was emptied. */
  actions: unknown[];
  /** Hears what the other tab stores. */
  storage?: (event: { key: string; newValue: string | null }) => void;
}
/** Knows which tab runs the current code, also after an `await`. */
const running = new AsyncLocalStorage<Tab>();
const here = () => running.getStore() as Tab;
const userOf = (token: string | null) => token?.split(' ')[0];

let device: 'phone' | 'browser';
let tabs: Tab[];
let active: number;
/** Who must be signed in: a name, "nobody" or "anybody". */
let expected: string;
let validTokens: Set<string>;
let requests: { tab: Tab; about: string; answer: () => void; lose: () => void }[];
let story: string[];

const stored = new Map<string, string>();
/** What a slow phone has yet to store or read. Undefined if the device is fast, as browsers are. */
let backlog: (() => void)[] | undefined;
const onDevice = <Result>(work: () => Result): Result | Promise<Result> =>
  backlog ? new Promise(resolve => backlog?.push(() => resolve(work()))) : work();

function store(key: string, newValue: string | null) {
  const tab = here();
  return onDevice(() => {
    if (!tabs.includes(tab) || newValue === (stored.get(key) ?? null)) return;
    story.push(`  ${tab.name} ${newValue === null ? 'removes' : 'stores'} "${key}".`);
    newValue === null ? stored.delete(key) : stored.set(key, newValue);
    for (const other of tabs) if (other !== tab) running.run(other, () => other.storage?.({ key, newValue }));
  });
}

/** Replaces `api.get` and `api.post`. The platform responds at once, but the response may arrive much later. */
function request({ template }: Path, token: string) {
  // The membership changes all the time, so that the application stores the account again and again.
  const user = { id: userOf(token), name: userOf(token), premium_member: story.length % 2 };
  const body = { success: true, data: { navigation: { data: [] }, additional: user, user }, ...user };
  const response = validTokens.has(token) ? { status: 200, body } : { status: 401 };
  const about = `response ${response.status} to ${template} for "${token}"`;
  return new Promise((resolve, reject) =>
    requests.push({ tab: here(), about, answer: () => resolve(response), lose: () => reject({}) }),
  );
}

async function end(how: 'answer' | 'lose', which: 0 | -1 = 0) {
  const [request] = requests.splice(which, 1);
  if (!request || !tabs.includes(request.tab)) return;
  story.push(`  ${request.tab.name} ${how === 'answer' ? 'gets' : 'never gets'} ${request.about}.`);
  request[how]();
  await settle();
}

const dispatch = ((action: unknown) =>
  typeof action === 'function' ? action(dispatch) : here().actions.push(action)) as Dispatch;

function openHome() {
  const { router, loadHome, app } = here().application;
  router.reset('main');
  dispatch(loadHome(app.get().token));
}

async function start(place = active) {
  const tab = { name: `Tab ${place + 1}`, actions: [] as unknown[] } as Tab;
  tabs[place] = tab;
  // Nobody can remember what the phone hasn't stored yet.
  if (backlog?.length) expected = 'anybody';
  backlog = undefined;
  await running.run(tab, async () => {
    tab.application = await load();
    const { api, app, restoreApp, router, session } = tab.application;
    Object.assign(api, { get: request, post: request });
    session.whenEnded(() => tab.actions.splice(0));
    await restoreApp();
    if (app.get().account) openHome();
    else router.reset('InitialScreen');
  });
}

async function signInOrOut(user: string) {
  const { router, signOut, startSession } = here().application;
  if (router.current() === 'main') {
    story.push('  The user signs out.');
    expected = 'anybody';
    await signOut();
    if (tabs.includes(here())) expected = 'nobody';
  } else {
    story.push(`  ${user} signs in.`);
    const token = `${user} ${story.length}`;
    validTokens.add(token);
    startSession({ account: { id: user, name: user } as never, token });
    expected = user;
    openHome();
  }
}

const events: Record<string, () => unknown> = {
  'The user signs out, or Selma signs in.': () => void signInOrOut('Selma'),
  'The user signs out, or Anil signs in.': () => void signInOrOut('Anil'),
  'The user opens the home tab.': () => here().application.router.current() === 'main' && openHome(),
  async 'The user turns to the other browser tab.'() {
    if (device === 'browser') active = 1 - active;
    if (!tabs[active]) await start();
  },
  async 'The reload ends.'() {
    for (const [place, { isReloading }] of tabs.entries()) if (isReloading) await start(place);
  },
  'The application restarts.': () => start(),
  'The phone becomes slow, or stores one more thing.'() {
    if (backlog) backlog.shift()?.();
    else if (device === 'phone') backlog = [];
  },
  async 'The phone is fast again.'() {
    for (; backlog?.length; await settle()) backlog.shift()?.();
    backlog = undefined;
  },
  // After this time the application no longer waits for a slow phone.
  'Two seconds pass.': () => vi.advanceTimersByTimeAsync(2000),
  'The platform ends all sessions.'() {
    validTokens.clear();
    if (expected !== 'nobody') expected = 'anybody';
  },
  'The first request is answered.': () => end('answer'),
  'The latest request is answered.': () => end('answer', -1),
  'The first request is lost.': () => end('lose'),
  async 'All requests are answered.'() {
    for (let most = 20; most && requests.length; most -= 1) await end('answer');
  },
};

function promise(what: string, isKept: boolean) {
  if (!isKept) throw new Error([`Broken promise: ${what}`, ...story].join('\n'));
}

function checkPromises({ name, application, actions }: Tab) {
  const { account, token } = application.app.get();
  const scene = application.router.current() ?? '';
  const shown = scene === 'main' ? account?.name : 'nobody';
  promise(`${name} shows that ${expected} is signed in.`, expected === 'anybody' || shown === expected);
  promise(`${name} has the token of its user.`, userOf(token) === account?.name);
  // A slow phone may not have removed the last user's data yet.
  const known = JSON.stringify([application.app.get(), actions, ...(backlog?.length ? [] : stored)]);
  const isLeft = ['Selma', 'Anil'].some(user => user !== shown && known.includes(user));
  promise(`${name} keeps nothing of another user.`, !isLeft || !['main', 'login'].includes(scene));
}

async function play(chosen: typeof device, history: string[]) {
  stored.clear();
  [device, active, expected, validTokens] = [chosen, 0, 'nobody', new Set()];
  [tabs, requests, story] = [[], [], []];
  await start();
  const last = ['The phone is fast again.', 'All requests are answered.', 'The application restarts.'];
  for (const event of ['The user signs out, or Selma signs in.', ...history, ...last]) {
    const tab = tabs[active] as Tab;
    story.push(event);
    if (!tab.isReloading || !/signs|opens/.test(event)) await running.run(tab, () => events[event]?.());
    await settle();
    for (const open of tabs) if (!open.isReloading) checkPromises(open);
  }
}

test('whatever happens, the right user is signed in, and nothing of another one is left', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => onDevice(() => stored.get(key) ?? null),
    setItem: store,
    removeItem: (key: string) => store(key, null),
  });
  vi.stubGlobal('sessionStorage', { removeItem: () => {} });
  vi.stubGlobal('location', { reload: () => Object.assign(here(), { isReloading: true }) });
  vi.stubGlobal('addEventListener', (type: string, hear: unknown) => Object.assign(here(), { [type]: hear }));
  const history = fc.array(fc.constantFrom(...Object.keys(events)), { maxLength: 25, size: 'max' });
  await fc.assert(fc.asyncProperty(fc.constantFrom('phone', 'browser'), history, play), histories(300));
});
