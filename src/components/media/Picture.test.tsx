import { act, create, type ReactTestRenderer } from 'react-test-renderer';
import { beforeEach, expect, test, vi } from 'vitest';
import { app } from '#/core/user/app';
import { Picture } from './Picture';
import { retryPictures } from './pictureRetries';
import type { RemoteImageProps } from './RemoteImage';

vi.mock('../artwork/BlankPicture', () => ({ BlankPicture: () => 'blank' }));
/** All requests for pictures. */
const asked = vi.hoisted((): { source: unknown; props: RemoteImageProps }[] => []);
vi.mock('./RemoteImage', async () => {
  const { useEffect } = await import('react');
  return {
    RemoteImage(props: RemoteImageProps) {
      useEffect(() => void asked.push({ source: props.source, props }), [props.source]);
      return null;
    },
  };
});

beforeEach(() => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.spyOn(console, 'error').mockReturnValue();
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  asked.length = 0;
});

const [one, other] = ['https://example.com/1.png', 'https://example.com/2.png'];
const fail = () => act(async () => asked.at(-1)?.props.onError?.());
const load = () => act(async () => asked.at(-1)?.props.onLoad?.(1));
const minutes = (count: number) => act(async () => void vi.advanceTimersByTime(count * 60_000));
const connect = (isConnected: boolean) => act(async () => app.set({ isConnected }));

/** Lets each request fail, until the picture isn't retried any more. */
async function giveUp() {
  let count = 0;
  while (asked.length > count && count < 50) {
    count = asked.length;
    await fail();
    await minutes(10);
  }
}

async function draw(source: string) {
  let drawn: ReactTestRenderer | undefined;
  await act(async () => {
    drawn = create(<Picture source={source} subject="profile" />);
  });
  return drawn as unknown as ReactTestRenderer;
}

test('a picture that fails to load is retried a few times, and again after a reconnect or a refresh', async () => {
  const drawn = await draw(one);
  await giveUp();
  expect(asked).toHaveLength(5);

  await connect(false);
  await minutes(10);
  expect(asked).toHaveLength(5);
  await connect(true);
  expect(asked).toHaveLength(6);
  await giveUp();
  expect(asked).toHaveLength(10);

  await act(async () => retryPictures());
  expect(asked).toHaveLength(11);
  // The placeholder stays until the picture has loaded.
  expect(JSON.stringify(drawn.toJSON())).toContain('blank');
  await load();
  expect(JSON.stringify(drawn.toJSON())).not.toContain('blank');
  await connect(false);
  await connect(true);
  expect(asked).toHaveLength(11);
  await act(async () => drawn.unmount());
});

test('a new source gets all of its retries, and an unmounted picture sends no more requests', async () => {
  const drawn = await draw(one);
  await giveUp();
  await act(async () => drawn.update(<Picture source={other} subject="profile" />));
  await giveUp();
  expect(asked.filter(({ source }) => source === other)).toHaveLength(5);

  await act(async () => retryPictures());
  await fail();
  await act(async () => drawn.unmount());
  const count = asked.length;
  await act(async () => retryPictures());
  await minutes(10);
  expect([asked.length, vi.getTimerCount()]).toEqual([count, 0]);
});
