import type { Browser } from '@playwright/test';
import { findBrowser } from '../scripts/browser';
import { App, expect, type Served, test } from './journey';

test.use({
  launchOptions: {
    executablePath: findBrowser(),
    args: [
      '--use-fake-ui-for-media-stream',
      '--use-fake-device-for-media-stream',
      // Both browsers are on this machine, which may have no network.
      '--allow-loopback-in-peer-connection',
    ],
  },
});

const room_name = 'room-5101';

/** Remembers the camera and microphone tracks that the page opens. */
function watchCamera() {
  const page = globalThis as unknown as { tracks: MediaStreamTrack[] };
  page.tracks = [];
  const { mediaDevices } = navigator;
  const open = mediaDevices.getUserMedia.bind(mediaDevices);
  mediaDevices.getUserMedia = async wanted => {
    const stream = await open(wanted);
    page.tracks.push(...stream.getTracks());
    return stream;
  };
}

const tracksOf = ({ page }: App) =>
  page.evaluate(() =>
    (globalThis as unknown as { tracks: MediaStreamTrack[] }).tracks.map(
      ({ kind, readyState, enabled }) => `${kind} ${readyState}${enabled ? '' : ' muted'}`,
    ),
  );
const ended = ['audio ended', 'video ended'];

async function call(app: App, token: string) {
  app.platform.state.carevia.roomTokens.set(token, room_name);
  await app.open('careviaAppointmentVideo', { token, room_name });
}

async function join(browser: Browser, served: Served, user: 'selma' | 'frieda'): Promise<App> {
  const page = await (await browser.newContext({ viewport: { width: 390, height: 780 } })).newPage();
  await page.clock.install();
  await page.addInitScript(watchCamera);
  const app = new App(page, served);
  await app.startAs(user);
  await call(app, user);
  return app;
}

/** Waits until the video of the other side has a picture. */
const expectVideo = ({ page }: App) =>
  expect
    .poll(() =>
      page
        .getByLabel('The other person')
        .evaluateAll(videos => videos.map(video => (video as HTMLVideoElement).videoWidth > 2)),
    )
    .toEqual([true]);

test('patient and consultant see each other, can mute and hang up, and no camera stays on afterwards', async ({
  browser,
  served,
}) => {
  served.platform.reset();
  const selma = await join(browser, served, 'selma');
  const frieda = await join(browser, served, 'frieda');
  await Promise.all([expectVideo(selma), expectVideo(frieda)]);

  await selma.button('Mute').click();
  await expect(selma.button('Unmute')).toBeVisible();
  expect((await tracksOf(selma)).sort()).toEqual(['audio live muted', 'video live']);
  await selma.button('Unmute').click();
  await expect(selma.button('Mute')).toBeVisible();
  expect((await tracksOf(selma)).sort()).toEqual(['audio live', 'video live']);
  await selma.button('Flip camera').click();
  await expect.poll(async () => (await tracksOf(selma)).length).toBe(3);
  await expectVideo(frieda);

  await selma.button('End call').click();
  await expect(selma.scene('careviaAppointmentVideo')).toHaveCount(0);
  expect(new Set(await tracksOf(selma))).toEqual(new Set(ended));
  await expect(frieda.page.getByLabel('The other person')).toHaveCount(0);
  await expect(frieda.button('End call')).toBeVisible();

  await call(selma, 'again');
  await Promise.all([expectVideo(selma), expectVideo(frieda)]);
  await selma.page.close();
  await expect(frieda.page.getByLabel('The other person')).toHaveCount(0);
  await frieda.back();
  await expect.poll(async () => (await tracksOf(frieda)).sort()).toEqual(ended);

  await call(frieda, 'third');
  await expect(frieda.text('Connecting...')).toHaveCount(0);
  await expect(frieda.button('End call')).toBeVisible();
  served.platform.sockets.disconnect();
  await expect(frieda.text('Disconnected')).toBeVisible();
  expect(new Set(await tracksOf(frieda))).toEqual(new Set(ended));
  await frieda.button('Close').click();
  await expect(frieda.scene('careviaAppointmentVideo')).toHaveCount(0);
  await frieda.page.close();
});

test('a call without a camera explains how to allow it, and an invalid token opens no call', async ({
  app,
}) => {
  await app.startAs('selma');
  await app.open('careviaAppointmentVideo', { token: 'strange', room_name });
  await expect(app.text('Disconnected')).toBeVisible();
  await app.button('Close').click();

  await app.page.evaluate(() => {
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException('', 'NotAllowedError'));
  });
  await call(app, 'selma');
  await expect(app.text(/needs your camera and your microphone/)).toBeVisible();
  await app.button('Close').click();
  await expect(app.scene('careviaAppointmentVideo')).toHaveCount(0);
});
