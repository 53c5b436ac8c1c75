import type Pusher from 'pusher-js';
import { AppConfig } from '#/core/config';

let connection: Promise<Pusher> | undefined;

async function connect(): Promise<Pusher> {
  const { default: Client } = await import('pusher-js');
  if (!AppConfig.REALTIME_URL) return new Client(AppConfig.PUSHER_ID, { cluster: 'eu', forceTLS: true });
  const { hostname, port } = new URL(AppConfig.REALTIME_URL);
  return new Client(AppConfig.PUSHER_ID, {
    cluster: 'eu',
    wsHost: hostname,
    wsPort: Number(port),
    forceTLS: false,
    enabledTransports: ['ws'],
    disableStats: true,
  });
}

type Listener<Data> = (data: Data) => void;

/** How many listeners each channel has: the last one to leave ends the subscription. */
const listeners = new Map<string, number>();

/**
 * Listens to an event of a channel until the returned function is called. All subscribers share one
 * connection, which reconnects by itself.
 */
export function subscribe<Data>(channel: string, event: string, listener: Listener<Data>): () => void {
  connection ??= connect();
  let isOn = true;
  connection.then(client => {
    if (!isOn) return;
    listeners.set(channel, (listeners.get(channel) ?? 0) + 1);
    client.subscribe(channel).bind(event, listener);
  });
  return () => {
    if (!isOn) return;
    isOn = false;
    connection?.then(client => {
      client.channel(channel)?.unbind(event, listener);
      const left = (listeners.get(channel) ?? 1) - 1;
      listeners.set(channel, left);
      if (left === 0) client.unsubscribe(channel);
    });
  };
}
