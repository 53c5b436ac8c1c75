import { setImmediate as settle } from 'node:timers/promises';
import fc from 'fast-check';
import { Platform } from 'react-native';
import { test, vi } from 'vitest';
import type { Dispatch } from '#/core/data/operation';
import { type Observable, observable } from '#/core/observable';
import type { Path } from '#/core/platform/path';
import type { Account } from '#/core/platform/records';
import { histories } from '../../../../scripts/histories';

interface Phone extends Observable<{ isInFront: boolean }> {
  stored: Map<string, string>;
}
const phone = vi.hoisted(() => ({ stored: new Map<string, string>() }) as Phone);
vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
vi.mock('#/device/useInFront', () => ({
  isInFront: () => phone.get().isInFront,
  onAppStateChange: (listener: () => void) => phone.subscribe(listener),
}));
// Without the extension, this would be the version for browsers.
vi.mock('#/device/windows', () => import('#/device/windows.ts'));
vi.mock('#/device/location', () => ({ watchLocation: () => () => {} }));
vi.mock('#/core/navigation/router', () => ({ router: { reset: () => {} } }));
vi.mock('#/core/notices/report', () => ({ report: () => {} }));
vi.mock('#/core/storage/deviceStorage', () => ({
  device: {
    read: async (key: string) => phone.stored.get(key) ?? null,
    write: async (key: string, text: string) => phone.stored.set(key, text),
    remove: async (key: string) => phone.stored.delete(key),
  },
}));

/** Starts the application. The timers and listeners of the one that was running before are gone. */
async function start(now: number) {
  vi.useFakeTimers({ now });
  vi.resetModules();
  Object.assign(phone, observable({ isInFront: true }));
  application = {
    ...(await import('./alarm')),
    ...(await import('#/core/notices/notify')),
    ...(await import('#/core/platform/api')),
    ...(await import('#/core/user/app')),
    ...(await import('#/core/user/session')),
  };
  application.api.post = post as never;
  reminded = '';
}

/** What the user expects since they last held the button or tapped SEND AGAIN. */
interface Sos {
  state:
    | 'open'
    | 'refused' // It must not be sent until the user asks for it again, as after a restart or a sign-out.
    | 'unwanted' // The user has ended it, but must still learn the platform's response.
    | 'over'; // It has arrived, or another user has signed in.
  /** When the user asked for it, or when a notice last promised to send it. */
  promisedAt: number;
  /** For how many seconds the user has looked at the application without any notice. */
  silence: number;
}

const MINUTE = 60_000;
/** By how much the phone's clock is ahead. */
let clockError = 0;
let application: typeof import('./alarm') &
  typeof import('#/core/notices/notify') &
  typeof import('#/core/platform/api') &
  typeof import('#/core/user/app') &
  typeof import('#/core/user/session');
let lastUser = 0;
let lastToken = 0;
let sos: Sos;
let requests: { sos: Sos; time: number; isPending: boolean; end: (response: unknown) => void }[];
let lastNotice: ReturnType<typeof dialog>;
/** When the application last looked for an SOS of an earlier visit: the user and whether it was visible. */
let reminded: string;
let story: string[];
let brokenPromises: string[];

const promise = (what: string, isKept: boolean) => isKept || brokenPromises.push(what);
const now = () => Date.now() - clockError;
const tell = (line: string) => story.push(`${now() / 1000} s: ${line}`);
const dialog = () => application.notices.get().dialogs[0];
const pending = () => requests.filter(({ isPending }) => isPending);
const dispatch = ((action: unknown) => typeof action === 'function' && action(dispatch)) as Dispatch;

function expectSos(state: Sos['state']) {
  sos = { state, promisedAt: now(), silence: 0 };
}

const signIn = () =>
  application.startSession({ account: { id: lastUser } as Account, token: `token ${++lastToken}` });

function signInAnotherUser() {
  expectSos('over');
  lastUser += 1;
  return signIn();
}

/** Replaces `api.post`. The request stays pending until `end` is called. */
function post({ text }: Path) {
  if (text.endsWith('logout')) return { status: 200 };
  tell('  The SOS is sent.');
  const time = now();
  const latest = requests.filter(request => request.sos === sos && request.time > time - MINUTE);
  promise('An SOS is sent only while its user wants that.', sos.state === 'open');
  promise('An SOS is sent within 10 minutes, or a notice promises it.', time < sos.promisedAt + 10 * MINUTE);
  promise('An SOS is sent at most 10 times in a minute.', latest.length < 10);
  return new Promise(end => requests.push({ sos, time, isPending: true, end }));
}

const SIGNED_OUT = 'Your SOS was not sent';

/** The platform's responses, by the title of the notice that must follow. */
const RESPONSES = {
  Success: { status: 200, body: { success: true, message: 'Help is on its way.', obj: {} } },
  Error: { status: 422, body: { success: false, message: 'Not today.' } },
  [SIGNED_OUT]: { status: 401 },
};

/** Ends the first or the latest request, with a response or without. */
async function end(which: 0 | -1, title?: keyof typeof RESPONSES) {
  const request = pending().at(which);
  if (!request) return;
  const isArrival = title === 'Success' && request.sos.state !== 'over';
  const isRefusal = title && title !== 'Success' && sos.state !== 'over' && request === requests.at(-1);
  const isNews = request.sos === sos && (isArrival || isRefusal);
  if (isNews) sos.state = isArrival ? 'over' : 'refused';
  request.isPending = false;
  request.end(title ? RESPONSES[title] : Promise.reject(new application.NoResponse()));
  await settle();
  // They may have signed in again meanwhile.
  const titles: unknown[] = title === SIGNED_OUT ? [title, 'Your SOS is not sent yet'] : [title];
  promise(`The user is told "${title}".`, !isNews || titles.includes(dialog()?.title));
  if (dialog() === lastNotice || dialog()?.title !== 'Success') return;
  promise('"Success" is shown once, when an SOS has arrived.', isArrival);
  sos.state = 'over';
}

async function loseAll() {
  while (pending().length && !brokenPromises.length) await end(0);
}

/** Does what `Companions` does when the user changes or the application becomes visible. */
function remind() {
  const now = `${phone.get().isInFront} ${application.app.get().account?.id}`;
  if (now === reminded) return;
  reminded = now;
  if (phone.get().isInFront) application.remindOfOpenSos(application.app.get().account?.id)(dispatch);
}

/** Checks what must always hold. */
async function check() {
  remind();
  await settle();
  const { strip } = application.notices.get();
  const notice = dialog();
  if (notice && notice !== lastNotice) tell(`  Notice: ${notice.title}: ${notice.message}`);
  lastNotice = notice;
  if (notice?.title === SIGNED_OUT && sos.state === 'open') sos.state = 'refused';
  // A strip that can be tapped opens a notice.
  if (notice || strip?.onPress) sos.silence = Number.NEGATIVE_INFINITY;
  if (strip?.text === 'Your SOS waits for a connection') sos.promisedAt = now();
  if (phone.get().isInFront && (sos.state === 'open' || sos.state === 'refused')) {
    const isVisible = Boolean(notice || strip) || application.alarm.get().phase !== 'idle';
    promise('The user always sees that an SOS is open.', isVisible);
    promise('The user gets an answer within 20 seconds.', sos.silence <= 20);
  }
  const isSent = requests.some(request => request.sos === sos) || now() <= sos.promisedAt + 1000;
  promise('An SOS is sent a second after the user asked for it.', isSent || sos.state !== 'open');
  if (brokenPromises.length) throw new Error([...brokenPromises, ...story].join('\n'));
}

async function pass(seconds: number) {
  // Timers stop in the background.
  if (!phone.get().isInFront) vi.setSystemTime(Date.now() + seconds * 1000);
  for (let passed = 0; phone.get().isInFront && passed < seconds; passed += 5) {
    vi.advanceTimersByTime(5000);
    sos.silence += 5;
    await check();
  }
}

function tap(label: string) {
  const { title, buttons = [], close } = dialog() ?? {};
  const button = buttons.find(one => one.label === label);
  if (!button || !phone.get().isInFront) return;
  const goesOn = label === 'CLOSE' && buttons.some(one => one.label === "DON'T SEND IT");
  if (label === 'SEND AGAIN') expectSos('open');
  else if (title !== 'Success' && !goesOn) sos.state = 'unwanted';
  close?.(button.value);
}

function reconnect() {
  application.app.set({ isConnected: false });
  application.app.set({ isConnected: true });
}

/** Checks that the SOS is sent again soon after `act`. */
async function expectRetry(act: () => void) {
  const { length } = requests;
  const isExpected =
    sos.state === 'open' &&
    application.app.get().token &&
    requests.filter(({ time }) => time > now() - MINUTE).length < 10 &&
    now() < sos.promisedAt + 10 * MINUTE;
  act();
  await check();
  await pass(5);
  promise('An SOS is sent again by itself.', !isExpected || requests.length > length);
}

const canHold = () =>
  phone.get().isInFront &&
  !dialog() &&
  application.app.get().token &&
  application.alarm.get().phase === 'idle';

const events = {
  'The user holds the button.'() {
    if (!canHold()) return;
    expectSos('open');
    application.raiseAlarm(dispatch);
  },
  'The user lets go of the button too early.': () => canHold() && application.beginAlarm()(),
  'The user taps SEND AGAIN.': () => tap('SEND AGAIN'),
  'The user taps CLOSE.': () => tap('CLOSE'),
  "The user taps DON'T SEND IT.": () => tap("DON'T SEND IT"),
  'The user leaves the app.': () => phone.set({ isInFront: false }),
  'The user returns to the app.': () => phone.set({ isInFront: true }),
  'Another user signs in.': signInAnotherUser,
  'The user signs out.': () => application.signOut(),
  'The user signs in again.': () => application.app.get().token || signIn(),
  async 'The phone ends the app, and the user opens it again.'() {
    const { token, isConnected } = application.app.get();
    for (const request of pending()) request.isPending = false;
    await start(Date.now());
    application.app.set({ isConnected });
    if (token) await signIn();
    if (sos.state === 'open') sos.state = 'refused';
  },
  '20 seconds pass.': () => pass(20),
  '11 minutes pass.': () => pass(660),
  'The connection is lost.': () => application.app.set({ isConnected: false }),
  'The phone reconnects.': () => expectRetry(reconnect),
  'All requests are lost.': loseAll,
  async 'The phone reconnects in the background, but all requests are lost until the user returns.'() {
    phone.set({ isInFront: false });
    reconnect();
    await check();
    await loseAll();
    await expectRetry(() => phone.set({ isInFront: true }));
  },
  async 'All requests are lost until the user has left the app and returned.'() {
    const latest = requests.at(-1);
    const isRetried = latest?.isPending && latest.sos === sos && application.app.get().isConnected;
    const comeBack = () => phone.set({ isInFront: true });
    phone.set({ isInFront: false });
    await check();
    await loseAll();
    if (isRetried) await expectRetry(comeBack);
    else comeBack();
  },
  async 'The phone sleeps for two minutes, and then loses a new connection at once.'() {
    phone.set({ isInFront: false });
    await pass(120);
    reconnect();
    await check();
    application.app.set({ isConnected: false });
    await loseAll();
  },
  // In the background, the application can't know whether the phone has slept instead.
  'The clock is set forward by an hour.'() {
    if (!phone.get().isInFront) return;
    clockError += 60 * MINUTE;
    vi.setSystemTime(Date.now() + 60 * MINUTE);
  },
  'The first request is lost.': () => end(0),
  'The first request succeeds.': () => end(0, 'Success'),
  'The latest request succeeds.': () => end(-1, 'Success'),
  'The latest request is refused.': () => end(-1, 'Error'),
  // Offline, the response would count as a reconnect first, and the SOS would be sent once more: that does no harm.
  'The latest request finds that the session has ended.': () =>
    application.app.get().isConnected && end(-1, SIGNED_OUT),
};
type Event = keyof typeof events;

/**
 * Plays one history, from an SOS to a good connection, and checks the promises to the user after each event. If one is
 * broken, fast-check leaves out the events that don't matter, and the error tells the rest of the story.
 */
async function play(history: Event[]) {
  phone.stored.clear();
  clockError = 0;
  await start(0);
  [requests, story, brokenPromises] = [[], [], []];
  await signInAnotherUser();
  for (const event of ['The user holds the button.', ...history, 'The phone reconnects.'] as const) {
    tell(event);
    await events[event]();
    await check();
  }
}

test('whatever happens, an SOS keeps its promises', async () => {
  const event = fc.constantFrom(...(Object.keys(events) as Event[]));
  const history = fc.array(event, { maxLength: 50, size: 'max' });
  await fc.assert(fc.asyncProperty(history, play), histories(300));
});
