import { app, whenApp } from '#/core/app';
import { AppConfig } from '#/core/config';
import { ERROR_MESSAGE, notify } from '#/core/notify';
import { observable } from '#/core/observable';
import type { Dispatch, Outcome } from '#/core/operation';
import { followFront } from '#/device/useInFront';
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

const CLOSE = { label: 'CLOSE', value: 'close' };
const SIGN_IN = { label: 'SIGN IN', value: 'signIn' };
const SEND_AGAIN = { label: 'SEND AGAIN', value: 'again' };

/** The newest sending: its failure counts, and the success of any. */
let newest = 0;

/** The place is followed until the user has closed the last word on the SOS: it may be sent again. */
let leavePlace: (() => void) | undefined;
/** Set while an SOS goes out by itself as soon as there is a connection. */
let stopWaiting: (() => void) | undefined;

function settle() {
  stopWaiting?.();
  leavePlace?.();
  leavePlace = undefined;
}

const hasExpired = (outcome: Outcome<unknown>) =>
  outcome.kind === 'unauthorized' || (outcome.kind === 'refused' && outcome.status === 401);

function createSos(dispatch: Dispatch) {
  const userId = app.get().account?.id;
  leavePlace ??= followPlace();

  async function offer(title: string, message: string) {
    alarm.set({ phase: 'idle' });
    const answer = await notify.urgent(title, message, [CLOSE, SEND_AGAIN]);
    if (answer === SEND_AGAIN.value) send();
    else settle();
  }

  function tellUnconfirmed() {
    const { isConnected } = app.get();
    // Who is hurt can't watch the line. Closing the notice ends it.
    if (!isConnected) stopWaiting = whenApp(state => state.isConnected, send);
    const what = isConnected
      ? 'No answer has come: help may not know of you yet. Send it again, and call somebody if you can.'
      : 'There is no connection. It is sent again as soon as there is one. Call somebody if you can.';
    offer('Your SOS is not confirmed', what);
  }

  /** Once the same user has signed in, one tap sends it. */
  async function tellExpired() {
    alarm.set({ phase: 'idle' });
    const answer = await notify.urgent(
      'Your SOS did not go out',
      'You have been signed out. Sign in to send it, or call for help.',
      [CLOSE, SIGN_IN],
    );
    if (answer !== SIGN_IN.value) return settle();
    whenApp(
      ({ token, account }) => token !== null && account !== null,
      () => {
        // Somebody else has other friends to tell.
        if (app.get().account?.id !== userId) return settle();
        offer('Your SOS has not gone out yet', 'You are signed in again, and can send it now.');
      },
    );
  }

  async function send() {
    stopWaiting?.();
    newest += 1;
    const turn = newest;
    const { token } = app.get();
    if (!token) return tellExpired();

    alarm.set({ phase: 'sending' });
    let hasWaited = false;
    const patience = setTimeout(() => {
      hasWaited = true;
      if (turn === newest) tellUnconfirmed();
    }, PATIENCE);
    const sos = { source: AppConfig.APP_NAME, app_id: AppConfig.APP_ID, ...place.get(), id: 1 } as const;
    const outcome = await dispatch(fetchSosRequest(sos, token));
    clearTimeout(patience);

    if (outcome.kind === 'ok') {
      newest += 1;
      alarm.set({ phase: 'idle' });
      settle();
      notify.urgent('Success', outcome.data.message || 'Your SOS has arrived.', [CLOSE]);
    } else if (turn === newest) {
      if (hasExpired(outcome)) tellExpired();
      else if (outcome.kind === 'refused' && outcome.message !== ERROR_MESSAGE)
        offer('Error', outcome.message);
      // After a long wait it has been told already.
      else if (!hasWaited) tellUnconfirmed();
    }
  }

  return { send, tellExpired };
}

/** The button has been held long enough. */
export function raiseAlarm(dispatch: Dispatch): void {
  const { send } = createSos(dispatch);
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
export const loseAlarm = (dispatch: Dispatch): Promise<void> => createSos(dispatch).tellExpired();
