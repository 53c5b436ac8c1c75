import { OFFLINE, type SosNotice, UNCONFIRMED } from './notices';

/**
 * The rules of an SOS: what happens next depends only on this record and on the device. The record also holds what is
 * still needed from the past. All times come from `performance.now()`, because a phone may correct its clock.
 */
export interface Sos {
  /**
   * When the user last asked to send it, or when the connection came back that it had waited for. After a hold this
   * is the end of the second in which the button is red. Missing while the user is still holding the button. If the
   * phone has slept since then, it is earlier by that time.
   */
  askedAt?: number;
  /** The latest request since the user asked. */
  request?: SosRequest;
  /** When requests were sent. If the phone has slept since then, these times are earlier, too. */
  sentAt: number[];
  /** Nothing is sent until the user has answered this. */
  question?: SosNotice;
  /** What the user was told last; null if the SOS is being sent. */
  notice?: SosNotice | null;
  /** Whether no other browser window is handling an SOS of this user, or only windows that began later. */
  isFirstWindow: boolean;
}

export interface SosRequest {
  sentAt: number;
  /** The number of the connection on which it was sent. */
  connection: number;
  /** False if the app was in the background at any time while this request was running. */
  wasInFront: boolean;
  /** When it ended without a clear response: the SOS may have arrived or not. */
  failedAt?: number;
}

export interface Device {
  now: number;
  isConnected: boolean;
  /** The number of the latest connection, and when it began. */
  connection: { count: number; since: number };
  isInFront: boolean;
  /** A browser also goes to the background when it leaves the page, and then it ends all requests. */
  isPhone: boolean;
}

/** How long the button is red before the SOS is sent. */
const RED = 1000;
/** How long to wait for a response before telling the user that the SOS isn't confirmed. */
const PATIENCE = 20_000;
/** The pause before a retry: the response may still come, and a new connection often breaks again. */
const PAUSE = 5000;
const MOST_IN_MINUTE = 10;
/** In the background there is no pause between retries. They must leave some requests for a better connection. */
const MOST_AT_ONCE = 6;
const MINUTE = 60_000;
const RETRY_TIME = 10 * MINUTE;
const NEVER = Number.POSITIVE_INFINITY;

/** What changes when the SOS has waited for a connection and there is one again. */
export const connected = ({ now }: Device): Partial<Sos> => ({ askedAt: now, notice: undefined });

/** What changes when the user asks to send the SOS. After a hold the button is red for a moment first. */
export const asked = (device: Device, isHold = false): Partial<Sos> => ({
  ...connected(device),
  ...(isHold && { askedAt: device.now + RED }),
  request: undefined,
  question: undefined,
});

export const newRequest = ({ now, connection: { count }, isInFront }: Device): SosRequest => ({
  sentAt: now,
  connection: count,
  wasInFront: isInFront,
});

/** Whether a lost connection still leads to a retry. Hours later nobody expects one, unless a notice promises it. */
const mayRetry = ({ notice, askedAt = 0 }: Sos, { now }: Device) =>
  notice === OFFLINE || now < askedAt + RETRY_TIME;

function retryAt({ sentAt, connection, wasInFront, failedAt }: SosRequest, device: Device): number {
  const { isInFront, isPhone } = device;
  const { count, since } = device.connection;
  // A request from before the reconnect is most likely lost. If it hasn't failed yet, its response may still come.
  if (connection !== count) return failedAt === undefined && isInFront ? since + PAUSE : since;
  // A phone may end the requests of an app in the background, also on a good connection. The app may hear of that only
  // after the user has returned.
  if (failedAt !== undefined && isInFront && !wasInFront) return failedAt;
  // A new connection often breaks again, and then the request fails or hangs.
  const isNewConnection = sentAt < since + PATIENCE;
  // On an older one the user is warned instead. On a phone in the background, nobody would see that.
  if (!isNewConnection && (isInFront || !isPhone)) return NEVER;
  // Timers stop in the background, so a pause there would last until the user comes back.
  return (failedAt ?? sentAt + PATIENCE) + (isInFront ? PAUSE : 0);
}

/** When to send the next request. */
export function dueAt(sos: Sos, device: Device): number {
  const { askedAt, request, sentAt } = sos;
  if (askedAt === undefined || sos.question) return NEVER;
  if (!request) return device.isInFront ? askedAt : device.now;
  if (!device.isConnected || !mayRetry(sos, device)) return NEVER;
  const isAtOnce = !device.isInFront && request.connection === device.connection.count;
  return Math.max(
    retryAt(request, device),
    (sentAt.at(isAtOnce ? -MOST_AT_ONCE : -MOST_IN_MINUTE) ?? -MINUTE) + MINUTE,
    // The first window sends it. The others do so only if they don't hear that it has arrived.
    sos.isFirstWindow ? 0 : device.connection.since + PATIENCE,
  );
}

/** What the user has to be told; null while the SOS is being sent. */
export function noticeOf(sos: Sos, device: Device): SosNotice | null {
  const { askedAt, request, question } = sos;
  if (question) return question;
  if (askedAt === undefined) return null;
  const isBeingSent = request?.failedAt === undefined || dueAt(sos, device) < NEVER;
  if (isBeingSent && device.now < askedAt + PATIENCE) return null;
  return !device.isConnected && mayRetry(sos, device) ? OFFLINE : UNCONFIRMED;
}

/** "armed": the button was held long enough and is red. A second later the SOS is sent. */
export type Phase = 'idle' | 'armed' | 'sending';

export function phaseOf({ askedAt, request, notice }: Sos, { now }: Device): Phase {
  if (askedAt === undefined || notice) return 'idle';
  return !request && now < askedAt ? 'armed' : 'sending';
}

/** When to look again, if nothing happens before. */
export function nextLookAt(sos: Sos, device: Device): number {
  const times = [dueAt(sos, device), (sos.askedAt ?? NEVER) + PATIENCE];
  return Math.min(...times.filter(time => time > device.now), NEVER);
}
