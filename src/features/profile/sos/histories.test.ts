import { setImmediate as settle } from 'node:timers/promises';
import fc from 'fast-check';
import { test, vi } from 'vitest';
import type { Dispatch } from '#/core/data/operation';
import { type Observable, observable } from '#/core/observable';
import type { Account } from '#/core/platform/records';
import { histories } from '../../../../scripts/histories';

const phone = vi.hoisted(() => ({}) as Observable<{ isInFront: boolean }>);
vi.mock('#/device/useInFront', () => ({
  isInFront: () => phone.get().isInFront,
  onAppStateChange: (listener: () => void) => phone.subscribe(listener),
}));
// Without the extension, this would be the version for browsers.
vi.mock('#/device/windows', () => import('#/device/windows.ts'));
vi.mock('#/device/location', () => ({ watchLocation: () => () => {} }));
vi.mock('#/core/notices/report', () => ({ report: () => {} }));
vi.mock('#/core/storage/deviceStorage', () => ({
  device: { read: async () => null, write: async () => {}, remove: async () => {} },
}));

/** Starts the application afresh. */
async function start() {
  vi.resetModules();
  return {
    ...(await import('./alarm')),
    ...(await import('#/core/notices/notify')),
    ...(await import('#/core/platform/api')),
    ...(await import('#/core/user/app')),
    ...(await import('#/core/user/session')),
  };
}

/** What the user expects since they last held the button or tapped SEND AGAIN. */
interface Sos {
  state:
    | 'open'
    | 'refused' // It must not be sent until the user asks for it again.
    | 'unwanted' // The user has ended it, but must still learn the platform's response.
    | 'over'; // It has arrived, or another user has signed in.
  /** When the user asked for it, or when a notice last promised to send it. */
  promisedAt: number;
  /** For how many seconds the user has looked at the application without any notice. */
  silence: number;
}

const MINUTE = 60_000;
let application: Awaited<ReturnType<typeof start>>;
let lastUser = 0;
let sos: Sos;
let requests: { sos: Sos; time: number; isPending: boolean; end: (response: unknown) => void }[];
let lastNotice: ReturnType<typeof dialog>;
let story: string[];
let brokenPromises: string[];

const promise = (what: string, isKept: boolean) => isKept || brokenPromises.push(what);
const tell = (line: string) => story.push(`${Date.now() / 1000} s: ${line}`);
const dialog = () => application.notices.get().dialogs[0];
const pending = () => requests.filter(({ isPending }) => isPending);
const dispatch = ((action: unknown) => typeof action === 'function' && action(dispatch)) as Dispatch;

function expectSos(state: Sos['state']) {
  sos = { state, promisedAt: Date.now(), silence: 0 };
}

function signInAnotherUser() {
  expectSos('over');
  return application.startSession({ account: { id: ++lastUser } as Account, token: `token ${lastUser}` });
}

/** Replaces `api.post`. The request stays pending until `end` is called. */
function post() {
  tell('  The SOS is sent.');
  const time = Date.now();
  const latest = requests.filter(request => request.sos === sos && request.time > time - MINUTE);
  promise('An SOS is sent only while its user wants that.', sos.state === 'open');
  promise('An SOS is sent within 10 minutes, or a notice promises it.', time < sos.promisedAt + 10 * MINUTE);
  promise('An SOS is sent at most 10 times in a minute.', latest.length < 10);
  return new Promise(end => requests.push({ sos, time, isPending: true, end }));
}

/** The platform's responses, by the title of the notice that must follow. */
const RESPONSES = {
  Success: { status: 200, body: { success: true, message: 'Help is on its way.', obj: {} } },
  Error: { status: 422, body: { success: false, message: 'Not today.' } },
};

/** Ends the first or the latest request, with a response or without. */
async function end(which: 0 | -1, title?: keyof typeof RESPONSES) {
  const request = pending().at(which);
  if (!request) return;
  const isArrival = title === 'Success' && request.sos.state !== 'over';
  const isRefusal = title === 'Error' && sos.state !== 'over' && request === requests.at(-1);
  const isNews = request.sos === sos && (isArrival || isRefusal);
  if (isNews) sos.state = isArrival ? 'over' : 'refused';
  request.isPending = false;
  request.end(title ? RESPONSES[title] : Promise.reject(new application.NoResponse()));
  await settle();
  promise(`The user is told "${title}".`, !isNews || dialog()?.title === title);
  if (dialog() === lastNotice || dialog()?.title !== 'Success') return;
  promise('"Success" is shown once, when an SOS has arrived.', isArrival);
  sos.state = 'over';
}

/** Checks what must always hold. */
async function check() {
  await settle();
  const { strip } = application.notices.get();
  const notice = dialog();
  if (notice && notice !== lastNotice) tell(`  Notice: ${notice.title}: ${notice.message}`);
  lastNotice = notice;
  if (notice) sos.silence = Number.NEGATIVE_INFINITY;
  if (strip?.text === 'Your SOS waits for a connection') sos.promisedAt = Date.now();
  if (phone.get().isInFront && (sos.state === 'open' || sos.state === 'refused')) {
    const isVisible = Boolean(notice || strip) || application.alarm.get().phase !== 'idle';
    promise('The user always sees that an SOS is open.', isVisible);
    promise('The user gets an answer within 20 seconds.', sos.silence <= 20);
  }
  const isSent = requests.some(request => request.sos === sos) || Date.now() <= sos.promisedAt + 1000;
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

const events = {
  'The user holds the button.'() {
    if (!phone.get().isInFront || dialog() || application.alarm.get().phase !== 'idle') return;
    expectSos('open');
    application.raiseAlarm(dispatch);
  },
  'The user taps SEND AGAIN.': () => tap('SEND AGAIN'),
  'The user taps CLOSE.': () => tap('CLOSE'),
  "The user taps DON'T SEND IT.": () => tap("DON'T SEND IT"),
  'The user leaves the app.': () => phone.set({ isInFront: false }),
  'The user returns to the app.': () => phone.set({ isInFront: true }),
  'Another user signs in.': signInAnotherUser,
  '20 seconds pass.': () => pass(20),
  '11 minutes pass.': () => pass(660),
  'The connection is lost.': () => application.app.set({ isConnected: false }),
  async 'The phone reconnects.'() {
    const { length } = requests;
    const isExpected = sos.state === 'open' && length < 10 && Date.now() < sos.promisedAt + 10 * MINUTE;
    application.app.set({ isConnected: false });
    application.app.set({ isConnected: true });
    await check();
    await pass(5);
    promise('After a reconnect an SOS is sent without its user.', !isExpected || requests.length > length);
  },
  async 'All requests are lost.'() {
    while (pending().length && !brokenPromises.length) await end(0);
  },
  'The first request is lost.': () => end(0),
  'The first request succeeds.': () => end(0, 'Success'),
  'The latest request succeeds.': () => end(-1, 'Success'),
  'The latest request is refused.': () => end(-1, 'Error'),
};
type Event = keyof typeof events;

/**
 * Plays one history, from an SOS to a good connection, and checks the promises to the user after each event. If one is
 * broken, fast-check leaves out the events that don't matter, and the error tells the rest of the story.
 */
async function play(history: Event[]) {
  vi.useFakeTimers({ now: 0 });
  Object.assign(phone, observable({ isInFront: true }));
  application = await start();
  application.api.post = post as never;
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
