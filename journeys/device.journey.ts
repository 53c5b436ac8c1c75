import { cameraShowing } from './fakeCamera';
import { expect, test } from './journey';

test.use(cameraShowing('merchant/42'));

test('a realtime event reaches two listeners over one connection, also after reconnecting', async ({
  app,
}) => {
  const { realtime } = app.platform;
  const send = (text: string) => app.platform.publish('gallery', 'my-event', { text });
  const channels = () => [...realtime.listeners].map(listener => [...listener.channels]);
  await app.openGallery('device');

  for (const text of ['the first', 'the second']) {
    await expect.poll(channels).toEqual([['gallery']]);
    send(text);
    await expect(app.text(`One heard ${text}`)).toBeVisible();
    await expect(app.text(`The other heard ${text}`)).toBeVisible();
    realtime.disconnect();
    await expect.poll(channels).toEqual([]);
  }
});

test("a web view knows the page's title, can post a form and refuses a javascript address", async ({
  app,
}) => {
  await app.openGallery('pages');
  const sample = (name: string) => app.page.getByRole('region', { name });

  await expect(sample('Opened by its address')).toContainText('Title: Terms and conditions');
  const posted = sample('Opened by posting a form');
  await expect(posted).toContainText('Title: Received');
  await expect(posted.frameLocator('iframe').getByRole('article')).toHaveText([
    'tokena+b/c=',
    'noteHello there',
  ]);
  await expect(sample('Refused address')).toContainText("This page can't be opened.");
  await expect(sample('Refused address').locator('iframe')).toHaveCount(0);
});

test('a web page that is slow or fails to load can be loaded again', async ({ app, context }) => {
  app.fault({ path: '/services/terms-conditions', delay: 60_000, times: 1 });
  await app.openGallery('pages');
  const sample = app.page.getByRole('region', { name: 'Opened by its address' });
  const tryAgain = sample.getByRole('button', { name: 'TRY AGAIN' });

  await expect(sample.getByRole('progressbar')).toBeVisible();
  await app.page.clock.fastForward(20_000);
  await expect(sample.getByRole('alert')).toContainText('This page takes long to load.');

  await context.setOffline(true);
  await tryAgain.click();
  await expect(sample.getByRole('alert')).toContainText("This page couldn't be loaded.");

  await context.setOffline(false);
  await tryAgain.click();
  await expect(sample).toContainText('Title: Terms and conditions');
  await expect(sample.getByRole('alert')).toHaveCount(0);
});

test('a photo is scaled down before it is uploaded', async ({ app }) => {
  await app.openGallery('device');
  const photo = await app.page.screenshot();
  const chooser = app.page.waitForEvent('filechooser');
  await app.button('PICK A PHOTO').click();
  await (await chooser).setFiles({ name: 'my.view.png', mimeType: 'image/png', buffer: photo });
  await expect(app.text('my.view.jpg, image/jpeg, 150 x 300, sent')).toBeVisible();
  const [sent] = app.platform.state.files.values();
  expect(sent?.type).toBe('image/jpeg');
  expect(sent?.size).toBeLessThan(photo.length);
});

test('a white photo is white up to its edges when it has been scaled down', async ({ app, page }) => {
  await page.goto('about:blank');
  // For a computer, 300 * (620 / 300) is a little more than 620.
  await page.setViewportSize({ width: 620, height: 620 });
  const photo = await page.screenshot();
  await app.openGallery('device');
  const chooser = page.waitForEvent('filechooser');
  await app.button('PICK A PHOTO').click();
  await (await chooser).setFiles({ name: 'snow.png', mimeType: 'image/png', buffer: photo });
  await expect(app.text('snow.jpg, image/jpeg, 300 x 300, sent')).toBeVisible();

  const [sent] = app.platform.state.files.values();
  const bytes = Buffer.from((await sent?.arrayBuffer()) as ArrayBuffer).toString('base64');
  const darkest = await page.evaluate(async address => {
    const image = await createImageBitmap(await (await fetch(address)).blob());
    const context = new OffscreenCanvas(image.width, image.height).getContext('2d');
    context?.drawImage(image, 0, 0);
    return context?.getImageData(0, 0, image.width, image.height).data.reduce((a, b) => Math.min(a, b));
  }, `data:image/jpeg;base64,${bytes}`);
  expect(darkest).toBe(255);
});

test('the camera reads a QR code', async ({ app }) => {
  await app.openGallery('device');
  await expect(app.page.getByRole('region', { name: 'CodeReader' }).getByRole('status')).toHaveText(
    'merchant/42',
  );
});
