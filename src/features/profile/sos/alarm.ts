import { type Dispatch, type Failure, givesReason, type Outcome } from '#/core/data/operation';
import { hasReconnectedWithin, whenConnectedAgain } from '#/core/data/useRetryOnReconnect';
import { router } from '#/core/navigation/router';
import { type DialogButton, ERROR_MESSAGE, notices, notify } from '#/core/notices/notify';
import { observable } from '#/core/observable';
import type { Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import { sameId } from '#/core/platform/read';
import { type SosMark, storage } from '#/core/storage/storage';
import { type AppState, app, whenAppState } from '#/core/user/app';
import { isInFront, onAppStateChange } from '#/device/useInFront';
import { joinWindows, runExclusively } from '#/device/windows';
import { fetchSosRequest } from '../slices/sos';
import { followPlace, place } from './place';

/** "armed": the button was held long enough and is red. A second later the SOS is sent. */
type Phase = 'idle' | 'armed' | 'sending';

/**
 * The state of an SOS after the button was held. It belongs to no scene: the SOS is sent, and its outcome
 * reported, wherever the user is by then.
 */
export const alarm = observable<{ phase: Phase }>({ phase: 'idle' });

const ARMED = 1000;
/** How long to wait for a response before telling the user that the SOS isn't confirmed. */
const PATIENCE = 20_000;
/** How long other browser windows may take to hear that an SOS has arrived. */
const HEARING = 1000;
/** The pause before a retry on a new connection. */
const PAUSE = 5000;
/** How long after an SOS a lost connection still leads to a retry. Hours later nobody expects one. */
const LATEST = 10 * 60_000;

const CLOSE = { label: 'CLOSE', value: 'close' };
const SIGN_IN = { label: 'SIGN IN', value: 'signIn' };
const SEND_AGAIN = { label: 'SEND AGAIN', value: 'again' };
const END = { label: "DON'T SEND IT", value: 'end', destructive: true };

const UNCONFIRMED = 'Your SOS is not confirmed';

interface OpenSos {
  userId: number;
  /** Stored on the device, in case the app closes before the outcome is known. */
  marks: SosMark[];
  leave: () => void;
}

/** The current SOS, until it has arrived or its user has ended it. */
let currentSos: OpenSos | undefined;

/** Set while the SOS waits for a change of the connection, or for its user to sign in again. */
let stopWaiting: (() => void) | undefined;

/** The number of the latest attempt. Only its failure counts, but the success of any attempt does. */
let latestAttempt = 0;

const isOtherUserSignedIn = (userId: number, { account }: AppState) =>
  account !== null && !sameId(account.id, userId);

const forget = (gone: SosMark[]) =>
  storage.changeMarks('openSos', marks => marks.filter(({ id }) => !gone.some(mark => mark.id === id)));

/** An SOS has arrived, which also settles all earlier ones of this user. */
const forgetAllOf = (userId: number) =>
  storage.changeMarks('openSos', marks => marks.filter(mark => !sameId(mark.userId, userId)));

function endSos() {
  stopWaiting?.();
  notify.strip(null);
  alarm.set({ phase: 'idle' });
  if (!currentSos) return;
  const { marks, leave } = currentSos;
  currentSos = undefined;
  forget(marks).then(leave);
}

/** Another user has signed in, so the SOS stops here. Its marks stay, to remind its own user later. */
function stopForOtherUser() {
  latestAttempt += 1;
  const { leave } = currentSos ?? {};
  currentSos = undefined;
  leave?.();
  notify.closeUrgent();
  endSos();
}

/** Resolves when the SOS has ended. Until then it follows the location, in case the SOS is sent again. */
const trackSos = (userId: number, marks: SosMark[]) =>
  new Promise<void>(resolve => {
    const leavePlace = followPlace();
    const stopFollowing = whenAppState(state => isOtherUserSignedIn(userId, state), stopForOtherUser);
    const leave = () => {
      leavePlace();
      stopFollowing();
      resolve();
    };
    currentSos = { userId, marks, leave };
  });

/** Only one browser window at a time handles a user's SOS. If that window is closed, another takes over. */
const inOneWindow = (userId: number, work: () => Promise<void>) => runExclusively(`sos ${userId}`, work);

/** Set by `remindOfOpenSos`. Waits until no window handles an SOS, and then looks for one that is still open. */
let remindAgain = () => {};

/** Tells other windows that an SOS has begun here. If this window is closed, one of them reminds the user. */
const tellBegun = joinWindows<null>('sos begun', () => remindAgain());

function begin(userId = app.get().account?.id) {
  if (currentSos || userId === undefined) return;
  const mark = { id: `${Date.now()} ${Math.random()}`, userId };
  storage.changeMarks('openSos', marks => [...marks, mark]);
  const end = trackSos(userId, [mark]);
  inOneWindow(userId, () => {
    tellBegun(null);
    return end;
  });
}

interface Arrival {
  userId: number;
  /** The platform's message. */
  message: string;
}

function showArrival({ userId, message }: Arrival) {
  latestAttempt += 1;
  forgetAllOf(userId);
  endSos();
  notify.urgent('Success', message, [CLOSE]);
}

/** Tells other windows that the SOS has arrived, so that they don't send it as well. */
const tellOtherWindows = joinWindows<Arrival>('sos', arrival => {
  if (sameId(currentSos?.userId, arrival.userId)) showArrival(arrival);
});

function reportArrival(arrival: Arrival) {
  if (isOtherUserSignedIn(arrival.userId, app.get())) return forgetAllOf(arrival.userId);
  showArrival(arrival);
  tellOtherWindows(arrival);
}

function waitFor(condition: (state: AppState) => boolean, then: () => void) {
  stopWaiting?.();
  stopWaiting = whenAppState(condition, then);
}

function leadToSignIn() {
  if (router.current() !== 'login') router.open('login');
}

/** The SOS is being sent: stop waiting, and close the notice that offers to send it. */
function showSending() {
  stopWaiting?.();
  notify.closeUrgent();
  if (notices.get().strip) notify.strip({ text: 'Sending your SOS' });
}

const hasExpired = (outcome: Outcome<unknown>) =>
  outcome.kind === 'unauthorized' || (outcome.kind === 'refused' && outcome.status === 401);

/** The platform has refused the SOS with a reason, which the user has to know. */
const isRefused = (outcome: Outcome<unknown>): outcome is Failure =>
  outcome.kind === 'refused' && outcome.status > 0 && givesReason(outcome);

/** The SOS may have arrived or not. */
const isUnclear = (outcome: Outcome<unknown>) =>
  outcome.kind !== 'ok' && !hasExpired(outcome) && !isRefused(outcome);

/**
 * The outcome of a request, or a failure as soon as the device reconnects: on another network the response may
 * never come, and the request doesn't fail for minutes.
 */
async function untilReconnect<Data>(request: Promise<Outcome<Data>>): Promise<Outcome<Data>> {
  let stop = () => {};
  const reconnect = new Promise<Outcome<Data>>(resolve => {
    stop = whenConnectedAgain(() => resolve({ kind: 'failed', message: ERROR_MESSAGE }));
  });
  const outcome = await Promise.race([request, reconnect]);
  stop();
  return outcome;
}

/**
 * Calls `then` after `time`, or as soon as the user leaves the app, for example to call somebody: timers stop
 * in the background.
 */
function soon(time: number, then: () => void) {
  const go = () => {
    clearTimeout(timer);
    stopFollowing();
    then();
  };
  const timer = setTimeout(go, time);
  const stopFollowing = onAppStateChange(go);
}

function createSos(dispatch: Dispatch) {
  /** Closing the notice ends the SOS. With `stripText` it goes on waiting, and a strip shows that text. */
  async function ask(title: string, message: string, buttons: DialogButton[], stripText?: string) {
    alarm.set({ phase: 'idle' });
    notify.strip(
      stripText ? { text: stripText, onPress: () => ask(title, message, buttons, stripText) } : null,
    );
    const answer = await notify.urgent(title, message, buttons);
    if (answer === SEND_AGAIN.value) send();
    else if (answer === SIGN_IN.value) leadToSignIn();
    else if (!stripText || answer === END.value) endSos();
  }

  function offer(title: string, message: string) {
    stopWaiting?.();
    ask(title, message, [CLOSE, SEND_AGAIN]);
  }

  function showUnconfirmed() {
    if (app.get().isConnected) {
      const what = 'It may not have arrived. Tap SEND AGAIN, and call somebody if you can.';
      offer(UNCONFIRMED, what);
      const end = Date.now() + LATEST;
      return waitFor(({ isConnected }) => !isConnected && Date.now() < end, showUnconfirmed);
    }
    // Send it automatically once there is a connection: an injured user can't watch for it.
    waitFor(({ isConnected }) => isConnected, sendInTurn);
    ask(
      UNCONFIRMED,
      'There is no connection. Your SOS will be sent as soon as there is one. Call somebody if you can.',
      [END, CLOSE, SEND_AGAIN],
      'Your SOS waits for a connection',
    );
  }

  /** `ended` is the token of the expired session. After the user's next sign-in, one tap sends the SOS. */
  function showExpired(ended: Token, userId?: number) {
    // The user may have closed the notice, which ends the SOS, before the response came.
    begin(userId);
    ask(
      'Your SOS was not sent',
      'You have been signed out. Sign in to send it, or call for help.',
      [END, SIGN_IN],
      'Your SOS waits for you to sign in',
    );
    waitFor(
      ({ token, account }) => token !== null && token !== ended && sameId(account?.id, currentSos?.userId),
      () => offer('Your SOS is not sent yet', 'You are signed in again. Tap SEND AGAIN to send it now.'),
    );
  }

  /**
   * The connection is back, in every window in which the SOS waits. One window sends it. The others send it
   * only if they don't hear that it has arrived.
   */
  function sendInTurn() {
    showSending();
    let isDue = true;
    const sendOnce = async () => {
      if (!isDue) return;
      await send();
      await new Promise(resolve => setTimeout(resolve, HEARING));
    };
    const patience = setTimeout(sendOnce, PATIENCE);
    stopWaiting = () => {
      isDue = false;
      clearTimeout(patience);
    };
    runExclusively(`sos goes out ${currentSos?.userId}`, sendOnce);
  }

  /** Sends the SOS until its outcome is known, and warns the user if that takes long. */
  async function send() {
    showSending();
    begin();
    latestAttempt += 1;
    const turn = latestAttempt;
    const sos = currentSos;
    const { token } = app.get();
    if (!token || !sos) return showExpired(token);

    const { userId } = sos;
    alarm.set({ phase: 'sending' });
    let isWarned = false;
    const patience = setTimeout(() => {
      isWarned = true;
      if (turn === latestAttempt) showUnconfirmed();
    }, PATIENCE);

    let hasArrived = false;
    async function request() {
      const body = { source: AppConfig.APP_NAME, app_id: AppConfig.APP_ID, ...place.get(), id: 1 } as const;
      const outcome = await dispatch(fetchSosRequest(body, app.get().token ?? token));
      // A success counts even if it comes after the next request has been sent.
      if (outcome.kind === 'ok' && !hasArrived) {
        hasArrived = true;
        reportArrival({ userId, message: outcome.data.message || 'Your SOS has arrived.' });
      }
      return outcome;
    }
    /** False once a newer attempt, another user or the end of the SOS has replaced this attempt. */
    const isCurrent = () => turn === latestAttempt && sos === currentSos;
    let outcome = await untilReconnect(request());
    // A request that was running when the connection was lost hangs or fails after the reconnect, and a new
    // connection often breaks again. So try again, also while the user reads the warning.
    while (isUnclear(outcome) && hasReconnectedWithin(PATIENCE) && isCurrent()) {
      await new Promise<void>(resolve => soon(PAUSE, resolve));
      if (isCurrent()) outcome = await untilReconnect(request());
    }
    clearTimeout(patience);

    if (outcome.kind === 'ok' || turn !== latestAttempt || isOtherUserSignedIn(userId, app.get())) return;
    if (hasExpired(outcome)) showExpired(token, userId);
    else if (isRefused(outcome)) offer('Error', outcome.message);
    else if (!isWarned) showUnconfirmed();
  }

  return { send, offer, showExpired };
}

/** Called when the hold begins, so that the user learns the outcome. The returned function cancels it. */
export function beginAlarm(): () => void {
  // An earlier SOS is still open. It isn't cancelled together with this hold.
  if (currentSos) return () => {};
  begin();
  return endSos;
}

/** The button has been held long enough. */
export function raiseAlarm(dispatch: Dispatch): void {
  const { send } = createSos(dispatch);
  showSending();
  begin();
  alarm.set({ phase: 'armed' });
  soon(ARMED, send);
}

/** The session has ended while the user was holding the button. */
export const reportExpiredSession = (dispatch: Dispatch): void =>
  createSos(dispatch).showExpired(app.get().token);

/**
 * Tells the current user about an SOS whose outcome they never learned, because the app was closed or the
 * page reloaded while it was being sent. Nothing is sent automatically in this case.
 */
export const remindOfOpenSos =
  (userId: number | undefined) =>
  async (dispatch: Dispatch): Promise<void> => {
    if (userId === undefined) return remindSignedOutUser();
    remindAgain = () => dispatch(remindOfOpenSos(userId));
    await inOneWindow(userId, async () => {
      const marks = (await storage.readMarks('openSos')).filter(mark => sameId(mark.userId, userId));
      // In the background nobody would see the notice. The caller tries again when the window is visible.
      if (!marks.length || currentSos || !isInFront() || !sameId(app.get().account?.id, userId)) return;
      const end = trackSos(userId, marks);
      createSos(dispatch).offer(
        UNCONFIRMED,
        'Your last SOS may not have arrived. If you need help, tap SEND AGAIN and call somebody.',
      );
      await end;
    });
  };

/** Nobody is signed in, but the SOS may be from the person at the device, signed out by another window. */
async function remindSignedOutUser() {
  const marks = await storage.readMarks('openSos');
  if (!marks.length || currentSos || app.get().account) return;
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
