/*
 * Delivers published events to the WebSocket clients that subscribed to a channel. `Sockets` hands
 * over each connection under `/app/`, which becomes a listener with its own set of channels.
 * Frames from the client change that set, and `publish` sends to the listeners whose set has the
 * channel. Nothing is stored, so an event without a subscriber is lost.
 */
import { randomInt } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import type { WebSocket } from 'ws';
import { toJson } from './responses';
import type { Sockets } from './sockets';

interface Listener {
  socket: WebSocket;
  /** The address under which this listener reaches the platform. */
  origin: string;
  channels: Set<string>;
}

interface Frame {
  event?: string;
  data?: { channel?: string };
}

/** The realtime service. It uses the protocol of `pusher-js` and has only public channels. */
export class Realtime {
  readonly listeners = new Set<Listener>();

  constructor(sockets: Sockets) {
    sockets.on('/app/', (socket, request) => this.welcome(socket, request));
  }

  publish(channel: string, event: string, data: object) {
    for (const listener of this.listeners) {
      if (listener.channels.has(channel)) send(listener, event, data, channel);
    }
  }

  /** Cuts every connection, as a lost network does. */
  disconnect() {
    // The listeners are not removed here: each socket's `close` event does that.
    for (const { socket } of this.listeners) socket.terminate();
  }

  private welcome(socket: WebSocket, request: IncomingMessage) {
    // Taken from the handshake, so that addresses in events use the host this client connected to.
    const origin = `http://${request.headers.host}`;
    const listener: Listener = { socket, origin, channels: new Set() };
    this.listeners.add(listener);
    socket.on('close', () => this.listeners.delete(listener));
    socket.on('message', text => answer(listener, parse(String(text))));
    send(listener, 'pusher:connection_established', {
      socket_id: `${randomInt(1e9)}.${randomInt(1e9)}`,
      activity_timeout: 120,
    });
  }
}

function answer(listener: Listener, { event, data }: Frame) {
  const channel = data?.channel;
  if (event === 'pusher:ping') return send(listener, 'pusher:pong', {});
  if (event === 'pusher:subscribe' && channel) {
    // A repeated subscription changes nothing in the set but is confirmed again.
    listener.channels.add(channel);
    return send(listener, 'pusher_internal:subscription_succeeded', {}, channel);
  }
  if (event === 'pusher:unsubscribe' && channel) return listener.channels.delete(channel);
  send(listener, 'pusher:error', { code: null, message: `Unknown frame: ${event}` });
}

function parse(text: string): Frame {
  try {
    // The text `null` is valid JSON, and `answer` could not destructure it.
    return JSON.parse(text) ?? {};
  } catch {
    // An empty frame has no event, so `answer` replies with `pusher:error` and the connection
    // stays open.
    return {};
  }
}

/** The protocol carries the data as JSON text within the JSON frame. */
function send({ socket, origin }: Listener, event: string, data: object, channel?: string) {
  socket.send(JSON.stringify({ event, channel, data: toJson(data, origin) }));
}
