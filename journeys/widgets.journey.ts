import { expect, test } from './journey';

test('an update shows its progress, then restarts the application', async ({ app }) => {
  await app.openGallery('updates');
  await app.button('OFFER AN UPDATE').click();
  await app.button('Continue').click();
  const progress = app.page.getByRole('progressbar');
  await expect(progress).toContainText('0.00/12.00 MB (0.00%)');
  await app.page.clock.runFor(1000);
  await expect(progress).toContainText('6.00/12.00 MB (50.00%)');
  await app.page.clock.runFor(2000);
  await expect(progress).toHaveText('Restarting the App');
  const restart = app.page.waitForEvent('load');
  await app.page.clock.runFor(3500);
  await restart;
  await expect(progress).toHaveCount(0);
});

test('a newer message takes the place of the last one, and each leaves by itself', async ({ app }) => {
  await app.openGallery('notices');
  await app.button('LONG MESSAGE').click();
  await app.page.clock.runFor(4000);
  await app.button('MESSAGE').click();
  await expect(app.text('Hello!')).toBeVisible();
  await expect(app.text('New Message')).toHaveCount(1);
  await app.page.clock.runFor(4000);
  await expect(app.text('Hello!')).toBeVisible();
  await app.page.clock.runFor(2000);
  await expect(app.text('New Message')).toHaveCount(0);
});

test('the viewer opens on the chosen picture and stops a video that is out of sight', async ({ app }) => {
  await app.openGallery('media');
  await app.button('2: VIDEO').click();
  const viewer = app.page.getByRole('dialog', { name: 'Gallery' });
  const video = viewer.locator('video');
  await expect(video).toBeInViewport({ ratio: 0.5 });
  const isPaused = () => video.evaluate(player => (player as HTMLVideoElement).paused);
  expect(await isPaused()).toBe(true);
  await video.evaluate(player => (player as HTMLVideoElement).play());
  await video.hover();
  await app.page.mouse.wheel(390, 0);
  await expect.poll(isPaused).toBe(true);
  await app.page.keyboard.press('Escape');
  await expect(viewer).toHaveCount(0);
});
