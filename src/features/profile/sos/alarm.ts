import type { Token } from '#/core/api';
import { type AppState, app, whenApp } from '#/core/app';
import { AppConfig } from '#/core/config';
import { type DialogButton, notices, notify } from '#/core/notify';
import { observable } from '#/core/observable';
import { type Dispatch, givesReason, type Outcome } from '#/core/operation';
import { sameId } from '#/core/read';
import { router } from '#/core/router';
import { type SosMark, storage } from '#/core/storage';
import { isConnectedSince } from '#/core/useSecondTry';
import { followFront } from '#/device/useInFront';
import { inTurn, joinWindows } from '#/device/windows';
import { fetchSosRequest } from '../slices/sos';
import { followPlace, place } from './place';

/** "armed" is the moment in which the button is red and the user lets go; then the SOS goes out. */
type Phase = 'idle' | 'armed' | 'sending';

/**
 * What happens to an SOS once the button has been held. None of it belongs to a scene: it goes out, and its end is
 * told, wherever the user is by then.
 */
export const alarm = observable<{ phase: Phase }>({ phase: 'idle' });

const ARMED = 1000;
/** Who needs help isn't left waiting for an answer. */
const PATIENCE = 20_000;
/** Until other windows have heard of an arrival. */
const HEARING = 1000;
/** Before it goes out once more on a new connection. */
const PAUSE = 5000;
/** How late a device may learn that it has lost its connection. Hours later nobody expects an SOS to go out. */
const LATEST = 10 * 60_000;

const CLOSE = { label: 'CLOSE', value: 'close' };
const SIGN_IN = { label: 'SIGN IN', value: 'signIn' };
const SEND_AGAIN = { label: 'SEND AGAIN', value: 'again' };
const END = { label: "DON'T SEND IT", value: 'end', destructive: true };

const UNCONFIRMED = 'Your SOS is not confirmed';

interface OpenSos {
  userId: number;
  /** What the device remembers of it, in case the application ends first. */
  marks: SosMark[];
  leave: () => void;
}

/** What was begun, until it has arrived, or its user has ended it or knows that it may not have. */
let open: OpenSos | undefined;

/** Set while an SOS goes on by itself as soon as there is a connection, or its user is back. */
let stopWaiting: (() => void) | undefined;

/** The newest sending: its failure counts, and the success of any. */
let newest = 0;

const isSomebodyElse = (userId: number, { account }: AppState) =>
  account !== null && !sameId(account.id, userId);

const forget = (gone: SosMark[]) =>
  storage.changeMarks('openSos', marks => marks.filter(({ id }) => !gone.some(mark => mark.id === id)));

/** Help knows of the user: that ends whatever was begun before, too. */
const forgetAllOf = (userId: number) =>
  storage.changeMarks('openSos', marks => marks.filter(mark => !sameId(mark.userId, userId)));

function settle() {
  stopWaiting?.();
  notify.strip(null);
  alarm.set({ phase: 'idle' });
  if (!open) return;
  const { marks, leave } = open;
  open = undefined;
  forget(marks).then(leave);
}

/** Somebody else has other friends to tell. The device reminds its user of it. */
function putAside() {
  newest += 1;
  const { leave } = open ?? {};
  open = undefined;
  leave?.();
  notify.takeBackUrgent();
  settle();
}

/** Until it is settled. The place is followed as long: the SOS may be sent again. */
const lookAfter = (userId: number, marks: SosMark[]) =>
  new Promise<void>(resolve => {
    const leavePlace = followPlace();
    const stopFollowing = whenApp(state => isSomebodyElse(userId, state), putAside);
    const leave = () => {
      leavePlace();
      stopFollowing();
      resolve();
    };
    open = { userId, marks, leave };
  });

/** Of the windows of a browser one at a time looks after a user's SOS. Another one takes over where it was closed. */
const asOnly = (userId: number, work: () => Promise<void>) => inTurn(`sos ${userId}`, work);

function begin(userId = app.get().account?.id) {
  if (open || userId === undefined) return;
  const mark = { id: `${Date.now()} ${Math.random()}`, userId };
  storage.changeMarks('openSos', marks => [...marks, mark]);
  const end = lookAfter(userId, [mark]);
  asOnly(userId, () => end);
}

interface Arrival {
  userId: number;
  /** Of the platform. */
  message: string;
}

function tellArrival({ userId, message }: Arrival) {
  newest += 1;
  forgetAllOf(userId);
  settle();
  notify.urgent('Success', message, [CLOSE]);
}

/** What waits in another window needn't go out any more, and its user learns why. */
const tellOtherWindows = joinWindows<Arrival>('sos', arrival => {
  if (sameId(open?.userId, arrival.userId)) tellArrival(arrival);
});

function waitFor(condition: (state: AppState) => boolean, then: () => void) {
  stopWaiting?.();
  stopWaiting = whenApp(condition, then);
}

function leadToSignIn() {
  if (router.current() !== 'login') router.open('login');
}

/** It is on its way: neither does it wait any longer, nor does a notice offer to send it. */
function goOn() {
  stopWaiting?.();
  notify.takeBackUrgent();
  if (notices.get().strip) notify.strip({ text: 'Your SOS is going out' });
}

const hasExpired = (outcome: Outcome<unknown>) =>
  outcome.kind === 'unauthorized' || (outcome.kind === 'refused' && outcome.status === 401);

function createSos(dispatch: Dispatch) {
  /** Closing the notice ends the SOS, unless it waits for something: that stays in sight. */
  async function ask(title: string, message: string, buttons: DialogButton[], waits?: string) {
    alarm.set({ phase: 'idle' });
    notify.strip(waits ? { text: waits, onPress: () => ask(title, message, buttons, waits) } : null);
    const answer = await notify.urgent(title, message, buttons);
    if (answer === SEND_AGAIN.value) send();
    else if (answer === SIGN_IN.value) leadToSignIn();
    else if (!waits || answer === END.value) settle();
  }

  function offer(title: string, message: string) {
    stopWaiting?.();
    ask(title, message, [CLOSE, SEND_AGAIN]);
  }

  function tellUnconfirmed() {
    if (app.get().isConnected) {
      const what =
        'No answer has come: help may not know of you yet. Send it again, and call somebody if you can.';
      offer(UNCONFIRMED, what);
      const end = Date.now() + LATEST;
      return waitFor(({ isConnected }) => !isConnected && Date.now() < end, tellUnconfirmed);
    }
    // Who is hurt can't watch the line.
    waitFor(({ isConnected }) => isConnected, sendInTurn);
    ask(
      UNCONFIRMED,
      'There is no connection. It is sent again as soon as there is one. Call somebody if you can.',
      [END, CLOSE, SEND_AGAIN],
      'Your SOS waits for a connection',
    );
  }

  /** Once the same user has signed in after the session that has `ended`, one tap sends it. */
  function tellExpired(ended: Token, userId?: number) {
    // Its notice may have been closed before the answer came.
    begin(userId);
    ask(
      'Your SOS did not go out',
      'You have been signed out. Sign in to send it, or call for help.',
      [END, SIGN_IN],
      'Your SOS waits for you to sign in',
    );
    waitFor(
      ({ token, account }) => token !== null && token !== ended && sameId(account?.id, open?.userId),
      () => offer('Your SOS has not gone out yet', 'You are signed in again, and can send it now.'),
    );
  }

  /**
   * The connection is back, in every window in which the SOS waits: one sends it, and the others go on only if they
   * don't hear of its arrival.
   */
  function sendInTurn() {
    goOn();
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
    inTurn(`sos goes out ${open?.userId}`, sendOnce);
  }

  async function send() {
    goOn();
    begin();
    newest += 1;
    const turn = newest;
    const { token } = app.get();
    if (!token || !open) return tellExpired(token);

    const { userId } = open;
    alarm.set({ phase: 'sending' });
    let hasWaited = false;
    const patience = setTimeout(() => {
      hasWaited = true;
      if (turn === newest) tellUnconfirmed();
    }, PATIENCE);
    const sos = { source: AppConfig.APP_NAME, app_id: AppConfig.APP_ID, ...place.get(), id: 1 } as const;
    const outcome = await dispatch(fetchSosRequest(sos, token));
    clearTimeout(patience);

    if (isSomebodyElse(userId, app.get())) {
      if (outcome.kind === 'ok') forgetAllOf(userId);
    } else if (outcome.kind === 'ok') {
      const arrival = { userId, message: outcome.data.message || 'Your SOS has arrived.' };
      tellArrival(arrival);
      tellOtherWindows(arrival);
    } else if (turn === newest) {
      if (hasExpired(outcome)) tellExpired(token, userId);
      else if (outcome.kind === 'refused' && outcome.status && givesReason(outcome))
        offer('Error', outcome.message);
      // After a long wait it has been told already.
      else if (hasWaited) return;
      // What was on its way in a gap fails only after it.
      else if (isConnectedSince(PATIENCE)) {
        await new Promise(resolve => setTimeout(resolve, PAUSE));
        if (turn === newest) await send();
      } else tellUnconfirmed();
    }
  }

  return { send, offer, tellExpired };
}

/** The button is being held: from now on the user learns what becomes of it. The returned function gives it up. */
export function beginAlarm(): () => void {
  // What was held before isn't given up with it.
  if (open) return () => {};
  begin();
  return settle;
}

/** The button has been held long enough. */
export function raiseAlarm(dispatch: Dispatch): void {
  const { send } = createSos(dispatch);
  goOn();
  begin();
  alarm.set({ phase: 'armed' });
  const letGo = () => {
    clearTimeout(timer);
    stopFollowing();
    send();
  };
  const timer = setTimeout(letGo, ARMED);
  // Whoever goes on to call somebody has let go as well, and behind other applications a phone's timers stand still.
  const stopFollowing = followFront(letGo);
}

/** The session has ended under the user's finger. */
export const loseAlarm = (dispatch: Dispatch): void => createSos(dispatch).tellExpired(app.get().token);

/**
 * Tells who uses the application now of an SOS whose end they never learned: the application was closed, or the page
 * loaded anew, while it went out. Nothing goes out by itself then.
 */
export const recallAlarms =
  (userId: number | undefined) =>
  async (dispatch: Dispatch): Promise<void> => {
    if (userId === undefined) return recallForAnybody();
    await asOnly(userId, async () => {
      const marks = (await storage.readMarks('openSos')).filter(mark => sameId(mark.userId, userId));
      if (!marks.length || open || !sameId(app.get().account?.id, userId)) return;
      const end = lookAfter(userId, marks);
      createSos(dispatch).offer(
        UNCONFIRMED,
        'No answer came to your last one: help may not know of you. Send it again, and call somebody if you can.',
      );
      await end;
    });
  };

/** Nobody is signed in. Whoever reads it may be its user, whom another window has signed out. */
async function recallForAnybody() {
  const marks = await storage.readMarks('openSos');
  if (!marks.length || open || app.get().account) return;
  const ask = async () => {
    const what = 'No answer has come to it. Sign in to send it again, or call for help.';
    const answer = await notify.urgent('An SOS is not confirmed', what, [END, SIGN_IN]);
    if (answer === SIGN_IN.value) leadToSignIn();
    if (answer !== END.value) return;
    notify.strip(null);
    forget(marks);
  };
  notify.strip({ text: 'An SOS is not confirmed: sign in', onPress: ask });
  whenApp(
    ({ account }) => account !== null,
    () => notify.strip(null),
  );
}
