import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { startPlatform } from '../../local-platform';

type Served = Awaited<ReturnType<typeof startPlatform>>;

let served: Served;
let subscribe: typeof import('./realtime').subscribe;

beforeAll(async () => {
  served = await startPlatform();
  process.env.EXPO_PUBLIC_PLATFORM_URL = served.url;
  // The local platform imports modules of the application, so these have already read the old settings.
  vi.resetModules();
  ({ subscribe } = await import('./realtime'));
});
afterAll(() => served.close());

const connections = () => [...served.platform.realtime.listeners];
const channels = () => connections().flatMap(({ channels }) => [...channels]);
const until = (check: () => void) => vi.waitFor(check, { timeout: 5000, interval: 20 });

test('all listeners share one connection, which reconnects by itself', async () => {
  const heard: string[] = [];
  const hear = (name: string) => (data: { text: string }) => heard.push(`${name} ${data.text}`);
  const stops = [
    subscribe('chat-1', 'my-event', hear('footer')),
    subscribe('chat-1', 'my-event', hear('inbox')),
    subscribe('payment-7', 'my-event', hear('checkout')),
  ];
  await until(() => expect(channels()).toEqual(['chat-1', 'payment-7']));
  expect(connections()).toHaveLength(1);

  served.platform.publish('chat-1', 'my-event', { text: 'first' });
  await until(() => expect(heard).toEqual(['footer first', 'inbox first']));

  served.platform.realtime.disconnect();
  await until(() => expect(connections()).toHaveLength(0));
  await until(() => expect(channels()).toEqual(['chat-1', 'payment-7']));
  served.platform.publish('payment-7', 'my-event', { text: 'second' });
  await until(() => expect(heard).toEqual(['footer first', 'inbox first', 'checkout second']));

  for (const stop of stops) stop();
  await until(() => expect(connections()).toHaveLength(0));
});

test('listeners still get events after another one has unsubscribed or thrown an error', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const gone = vi.fn();
  const staying = vi.fn();
  const failing = vi.fn(() => {
    throw new Error('A fault of this listener');
  });
  const stopGone = subscribe('chat-1', 'my-event', gone);
  const stops = [subscribe('chat-1', 'my-event', failing), subscribe('chat-1', 'my-event', staying)];
  stopGone();
  stopGone();
  await until(() => expect(channels()).toEqual(['chat-1']));

  served.platform.publish('chat-1', 'my-event', {});
  await until(() => expect(staying).toHaveBeenCalledOnce());
  expect(failing).toHaveBeenCalledOnce();
  expect(gone).not.toHaveBeenCalled();
  for (const stop of stops) stop();
});

test('an event with the same data as a recent one is marked as repeated', async () => {
  const heard = vi.fn();
  const stop = subscribe('chat-1', 'my-event', heard);
  await until(() => expect(channels()).toEqual(['chat-1']));
  for (const text of ['ok', 'ok', 'yes']) served.platform.publish('chat-1', 'my-event', { text });
  await until(() => expect(heard).toHaveBeenCalledTimes(3));
  expect(heard.mock.calls.map(([{ text }, isRepeated]) => [text, isRepeated])).toEqual([
    ['ok', false],
    ['ok', true],
    ['yes', false],
  ]);
  stop();
});

test('no connection stays open if the only listener unsubscribes before the client has loaded', async () => {
  vi.resetModules();
  const fresh = await import('./realtime');
  fresh.subscribe('chat-1', 'my-event', () => {})();
  await until(() => expect(connections()).toHaveLength(0));

  const heard = vi.fn();
  const stop = fresh.subscribe('chat-1', 'my-event', heard);
  await until(() => expect(channels()).toEqual(['chat-1']));
  served.platform.publish('chat-1', 'my-event', {});
  await until(() => expect(heard).toHaveBeenCalledOnce());
  stop();
});
