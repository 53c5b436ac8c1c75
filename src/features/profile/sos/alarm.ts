import { Platform } from 'react-native';
import { type Dispatch, givesReason, type Outcome } from '#/core/data/operation';
import { connections } from '#/core/data/useRetryOnReconnect';
import { router } from '#/core/navigation/router';
import { notices, notify } from '#/core/notices/notify';
import { observable } from '#/core/observable';
import type { Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import { sameId } from '#/core/platform/read';
import { type SosMark, storage } from '#/core/storage/storage';
import { app, whenAppState } from '#/core/user/app';
import { isInFront, onAppStateChange } from '#/device/useInFront';
import { joinWindows, runExclusively } from '#/device/windows';
import { fetchSosRequest } from '../slices/sos';
import {
  CLOSE,
  END,
  OFFLINE,
  PLACE_UNKNOWN,
  RESTARTED,
  refusal,
  SEND_AGAIN,
  SIGN_IN,
  SIGNED_IN,
  SIGNED_OUT,
  type SosNotice,
} from './notices';
import { followPlace, place } from './place';
import * as rules from './rules';

/**
 * The state of an SOS after the button was held. It belongs to no scene: the SOS is sent, and its outcome
 * reported, wherever the user is by then.
 */
export const alarm = observable<{ phase: rules.Phase }>({ phase: 'idle' });

interface OpenSos extends rules.Sos {
  userId: number;
  /** Stored on the device, in case the app closes before the outcome is known. */
  marks: SosMark[];
  /** The token of the latest request. After the next sign-in there is another one. */
  token?: Token;
  /** By how much the clock was ahead of `performance.now()` at the last update. Missing if that was in front. */
  clockLead?: number;
  /** Stops listening to the device and following the location. */
  stopFollowing: () => void;
  /** Lets another browser window handle an SOS of this user. */
  leave: () => void;
}

/** The current SOS, until it has arrived or its user has ended it. */
let current: OpenSos | undefined;

/** The number of the latest request. */
let lastRequest = 0;

/** An arrival settles all requests that its user has sent until then. */
let settled = { userId: 0, lastRequest: 0 };

/** The store's `dispatch`. Each exported function after which an SOS may be sent sets it. */
let dispatch: Dispatch;

const isOtherUserSignedIn = (userId: number) => {
  const { account } = app.get();
  return account !== null && !sameId(account.id, userId);
};

const forget = (gone: SosMark[]) =>
  storage.changeMarks('openSos', marks => marks.filter(({ id }) => !gone.some(mark => mark.id === id)));

/** An SOS has arrived, which also settles all earlier ones of this user. */
const forgetAllOf = (userId: number) =>
  storage.changeMarks('openSos', marks => marks.filter(mark => !sameId(mark.userId, userId)));

const lookAtDevice = (): rules.Device => ({
  now: performance.now(),
  isConnected: app.get().isConnected,
  connection: connections.get(),
  isInFront: isInFront(),
  isPhone: Platform.OS !== 'web',
});

/**
 * Counts the time that the phone has slept: `performance.now()` stops then, and only the clock goes on. In front a
 * phone doesn't sleep. There the clock was corrected, and that must not end the retries.
 */
function countSleep(sos: OpenSos) {
  const lead = Date.now() - performance.now();
  const slept = Math.max(0, lead - (sos.clockLead ?? lead));
  if (sos.askedAt !== undefined) sos.askedAt -= slept;
  sos.sentAt = sos.sentAt.map(time => time - slept);
  sos.clockLead = isInFront() ? undefined : lead;
}

let timer: ReturnType<typeof setTimeout>;

/** Does what the rules say now. It runs after each event that may matter to the current SOS. */
function update() {
  clearTimeout(timer);
  const sos = current;
  if (!sos) return;
  if (isOtherUserSignedIn(sos.userId)) return stopForOtherUser(sos);
  const { account, token } = app.get();
  if (sos.question === SIGNED_OUT && account && token && token !== sos.token) sos.question = SIGNED_IN;

  countSleep(sos);
  const device = lookAtDevice();
  const { request } = sos;
  if (request && request.failedAt === undefined && !device.isInFront) request.wasInFront = false;
  if (sos.notice === OFFLINE && device.isConnected) Object.assign(sos, rules.connected(device));
  if (rules.dueAt(sos, device) <= device.now) send(sos, device);
  show(sos, rules.noticeOf(sos, device));
  alarm.set({ phase: rules.phaseOf(sos, device) });
  const wait = rules.nextLookAt(sos, device) - device.now;
  if (wait < Number.POSITIVE_INFINITY) timer = setTimeout(update, wait);
}

function ask(sos: OpenSos, isHold?: boolean) {
  Object.assign(sos, rules.asked(lookAtDevice(), isHold));
  update();
}

function show(sos: OpenSos, notice: SosNotice | null) {
  if (sos.notice === notice) return;
  sos.notice = notice;
  if (notice) return void openNotice(sos, notice);
  notify.closeUrgent();
  if (notices.get().strip) notify.strip({ text: 'Sending your SOS' });
}

async function openNotice(sos: OpenSos, notice: SosNotice) {
  const { title, message, buttons, strip } = notice;
  notify.strip(strip ? { text: strip, onPress: () => openNotice(sos, notice) } : null);
  const answer = await notify.urgent(title, message, buttons);
  if (answer === SEND_AGAIN.value) ask(sos);
  else if (answer === SIGN_IN.value) leadToSignIn();
  else if (!strip || answer === END.value) end(sos);
}

function leadToSignIn() {
  if (router.current() !== 'login') router.open('login');
}

/** What the user has to decide after a refusal. After other failures the SOS may have arrived or not. */
function questionAfter(outcome: Outcome<unknown>): SosNotice | undefined {
  const isRefused = outcome.kind === 'refused' && outcome.status > 0;
  if (outcome.kind === 'unauthorized' || (isRefused && outcome.status === 401)) return SIGNED_OUT;
  if (isRefused && givesReason(outcome)) return refusal(outcome.message);
}

/** It isn't async, so that `update` knows of the new request at once. Otherwise it could send another one. */
function send(sos: OpenSos, device: rules.Device) {
  const { token } = app.get();
  sos.token = token;
  if (!token) {
    sos.question = SIGNED_OUT;
    return;
  }
  lastRequest += 1;
  sos.request = rules.newRequest(device);
  sos.sentAt.push(device.now);
  runRequest(sos, sos.request, lastRequest, token);
}

/** Sends a request that `send` has noted, and handles its outcome. */
async function runRequest(sos: OpenSos, request: rules.SosRequest, number: number, token: string) {
  const body = { source: AppConfig.APP_NAME, app_id: AppConfig.APP_ID, ...place.get(), id: 1 } as const;
  const outcome = await dispatch(fetchSosRequest(body, token));

  if (sameId(settled.userId, sos.userId) && number <= settled.lastRequest) return;
  if (outcome.kind === 'ok') {
    const news = outcome.data.message || 'Your SOS has arrived.';
    const message = body.latitude === null ? `${news}\n\n${PLACE_UNKNOWN}` : news;
    return reportArrival({ userId: sos.userId, message });
  }
  // Only the failure of the latest request counts, but the success of any does.
  if (request !== sos.request) return;
  request.failedAt = performance.now();
  const question = questionAfter(outcome);
  // An unclear failure must not remove a question that the user hasn't answered yet.
  if (sos === current) sos.question = question ?? sos.question;
  // The user has closed the warning, which has ended the SOS. But they must learn that it was refused.
  else if (question && !current && !isOtherUserSignedIn(sos.userId))
    Object.assign(begin(sos.userId), { question, token });
  update();
}

interface Arrival {
  userId: number;
  /** The platform's message. */
  message: string;
}

function showArrival({ userId, message }: Arrival) {
  settled = { userId, lastRequest };
  const sos = current;
  if (sos) close(sos);
  forgetAllOf(userId).then(sos?.leave);
  notify.urgent('Success', message, [CLOSE]);
}

/** Tells other windows that the SOS has arrived, so that they don't send it as well. */
const tellOtherWindows = joinWindows<Arrival>('sos', arrival => {
  if (sameId(current?.userId, arrival.userId)) showArrival(arrival);
});

function reportArrival(arrival: Arrival) {
  const { userId } = arrival;
  const isOfAnother = current !== undefined && !sameId(current.userId, userId);
  if (isOfAnother || isOtherUserSignedIn(userId)) return forgetAllOf(userId);
  showArrival(arrival);
  tellOtherWindows(arrival);
}

function close(sos: OpenSos) {
  if (sos !== current) return;
  current = undefined;
  clearTimeout(timer);
  sos.stopFollowing();
  notify.strip(null);
  alarm.set({ phase: 'idle' });
}

/** The user has ended the SOS. */
function end(sos: OpenSos) {
  close(sos);
  forget(sos.marks).then(sos.leave);
}

/** Another user has signed in, so the SOS stops here. Its marks stay, to remind its own user later. */
function stopForOtherUser(sos: OpenSos) {
  close(sos);
  // A late refusal is ignored: whoever holds the phone then may be somebody else.
  sos.request = undefined;
  notify.closeUrgent();
  sos.leave();
}

/**
 * For changes of the connection. Wait for a few microtasks, because the outcome of a request may follow at once: its
 * response has proved the connection. A timer would stop in the background.
 */
async function updateSoon() {
  for (let turn = 0; turn < 10; turn += 1) await null;
  update();
}

/** Only one browser window at a time handles a user's SOS. If that window is closed, another takes over. */
const inOneWindow = (userId: number, work: () => Promise<void>) => runExclusively(`sos ${userId}`, work);

/** Set by `remindOfOpenSos`. Waits until no window handles an SOS, and then looks for one that is still open. */
let remindAgain = () => {};

/** Tells other windows that an SOS has begun here. If this window is closed, one of them reminds the user. */
const tellBegun = joinWindows<null>('sos begun', () => remindAgain());

/** Makes an SOS the current one. `ended` resolves when it has ended. */
function track(userId: number, marks: SosMark[]): { sos: OpenSos; ended: Promise<void> } {
  let leave = () => {};
  const ended = new Promise<void>(resolve => {
    leave = resolve;
  });
  const stops = [followPlace(), app.subscribe(updateSoon), onAppStateChange(update)];
  const stopFollowing = () => {
    for (const stop of stops) stop();
  };
  const sos = { userId, marks, stopFollowing, leave, sentAt: [], isFirstWindow: false };
  current = sos;
  return { sos, ended };
}

function begin(userId: number): OpenSos {
  const mark = { id: `${Date.now()} ${Math.random()}`, userId };
  storage.changeMarks('openSos', marks => [...marks, mark]);
  const { sos, ended } = track(userId, [mark]);
  inOneWindow(userId, () => {
    sos.isFirstWindow = true;
    tellBegun(null);
    update();
    return ended;
  });
  return sos;
}

/** Called when the hold begins, so that the user learns the outcome. The returned function cancels it. */
export function beginAlarm(): () => void {
  const userId = app.get().account?.id;
  // An earlier SOS is still open. It isn't cancelled together with this hold.
  if (current || userId === undefined) return () => {};
  const sos = begin(userId);
  return () => end(sos);
}

/** The button has been held long enough. */
export function raiseAlarm(storeDispatch: Dispatch): void {
  dispatch = storeDispatch;
  const userId = app.get().account?.id;
  if (current) ask(current, true);
  else if (userId !== undefined) ask(begin(userId), true);
}

/** The session has ended while the user was holding the button. */
export function reportExpiredSession(storeDispatch: Dispatch): void {
  dispatch = storeDispatch;
  if (!current) return;
  Object.assign(current, { question: SIGNED_OUT, token: app.get().token });
  update();
}

/**
 * Tells the current user about an SOS whose outcome they never learned, because the app was closed or the
 * page reloaded while it was being sent. Nothing is sent automatically in this case.
 */
export const remindOfOpenSos =
  (userId: number | undefined) =>
  async (storeDispatch: Dispatch): Promise<void> => {
    if (userId === undefined) return remindSignedOutUser();
    remindAgain = () => storeDispatch(remindOfOpenSos(userId));
    await inOneWindow(userId, async () => {
      const marks = (await storage.readMarks('openSos')).filter(mark => sameId(mark.userId, userId));
      // In the background nobody would see the notice. The caller tries again when the window is visible.
      if (!marks.length || current || !isInFront() || !sameId(app.get().account?.id, userId)) return;
      dispatch = storeDispatch;
      const { sos, ended } = track(userId, marks);
      Object.assign(sos, { question: RESTARTED, isFirstWindow: true });
      update();
      await ended;
    });
  };

/** Nobody is signed in, but the SOS may be from the person at the device, signed out by another window. */
async function remindSignedOutUser() {
  const marks = await storage.readMarks('openSos');
  if (!marks.length || current || app.get().account) return;
  const ask = async () => {
    const what = 'It may not have arrived. Sign in to send it again, or call for help.';
    const answer = await notify.urgent('An SOS is not confirmed', what, [END, SIGN_IN]);
    if (answer === SIGN_IN.value) leadToSignIn();
    if (answer !== END.value) return;
    notify.strip(null);
    forget(marks);
  };
  notify.strip({ text: 'An SOS is not confirmed: sign in', onPress: ask });
  whenAppState(
    ({ account }) => account !== null,
    () => notify.strip(null),
  );
}
