import type Pusher from 'pusher-js';
import type { Options } from 'pusher-js';
import { report } from '#/core/notices/report';
import { AppConfig } from '#/core/platform/config';

interface Subscription {
  channel: string;
  event: string;
  // biome-ignore lint/suspicious/noExplicitAny: each listener knows the data of its event
  deliver: (data: any) => void;
  onJoined?: () => void;
}

/** The event that confirms the subscription to a channel. */
export const JOINED = 'pusher:subscription_succeeded';

const LOAD_AGAIN_AFTER = 3000;
/** In milliseconds: how long the connection stays open without listeners, as the next scene often listens too. */
const RELEASE_AFTER = 1000;

/** In milliseconds: the service may repeat an event if it isn't sure that the event has arrived. */
const REPEATED_WITHIN = 10_000;

/** Returns a function that tells whether the same data has come a moment ago. */
function createRepeatCheck() {
  const heard = new Map<string, number>();
  return (data: unknown): boolean => {
    const now = Date.now();
    for (const [text, time] of heard) if (now - time > REPEATED_WITHIN) heard.delete(text);
    const text = JSON.stringify(data);
    const isRepeated = heard.has(text);
    heard.set(text, now);
    return isRepeated;
  };
}

const subscriptions = new Set<Subscription>();
let client: Pusher | undefined;
let isLoading = false;

function options(): Options {
  if (!AppConfig.REALTIME_URL) return { cluster: 'eu', forceTLS: true, enabledTransports: ['ws', 'wss'] };
  const { hostname, port } = new URL(AppConfig.REALTIME_URL);
  return {
    cluster: 'eu',
    wsHost: hostname,
    wsPort: Number(port),
    forceTLS: false,
    enabledTransports: ['ws'],
  };
}

function join(connection: Pusher, { channel, event, deliver, onJoined }: Subscription) {
  const joined = connection.subscribe(channel).bind(event, deliver);
  if (!onJoined) return;
  joined.bind(JOINED, onJoined);
  if (joined.subscribed) onJoined();
}

function release() {
  if (!subscriptions.size) client?.disconnect();
}

/** Loads the client when there is a first listener. Tries again if that fails, for example without a network. */
async function load(): Promise<void> {
  if (client || isLoading || !subscriptions.size) return;
  isLoading = true;
  try {
    const { default: Client } = await import('./realtimeClient');
    client = new Client(AppConfig.PUSHER_ID, options());
    // All listeners may have left while the client was loading.
    release();
    for (const subscription of subscriptions) join(client, subscription);
  } catch {
    setTimeout(load, LOAD_AGAIN_AFTER);
  } finally {
    isLoading = false;
  }
}

/**
 * Listens to an event of a channel until the returned function is called. All listeners share one connection, which
 * reconnects by itself and closes when there are none. `onJoined` runs each time the channel is connected, also after
 * a lost connection: use it to load what was missed. `isRepeated` is true if an event with the same data has just come.
 */
export function subscribe<Data>(
  channel: string,
  event: string,
  listener: (data: Data, isRepeated: boolean) => void,
  onJoined?: () => void,
): () => void {
  const isRepeated = createRepeatCheck();
  const subscription: Subscription = {
    channel,
    event,
    deliver(data) {
      // An error in one listener must not keep the event from the others.
      try {
        listener(data, isRepeated(data));
      } catch (failure) {
        report(failure, { operation: `hear ${event}` });
      }
    },
    onJoined,
  };
  subscriptions.add(subscription);
  if (client) {
    join(client, subscription);
    client.connect();
  } else load();

  return () => {
    if (!subscriptions.delete(subscription) || !client) return;
    const left = client.channel(channel);
    left?.unbind(event, subscription.deliver);
    if (onJoined) left?.unbind(JOINED, onJoined);
    if (![...subscriptions].some(other => other.channel === channel)) client.unsubscribe(channel);
    if (!subscriptions.size) setTimeout(release, RELEASE_AFTER);
  };
}
