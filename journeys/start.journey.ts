import { type SceneKey, scenes } from '../src/core/scenes';
import { expect, test } from './journey';

test('the splash leads by the stored sign-in, which a restart keeps', async ({ app }) => {
  await app.start();
  await expect(app.scene('InitialScreen')).toBeVisible();

  await app.startAs('selma');
  await expect(app.scene('main')).toBeVisible();
  await app.start();
  await expect(app.scene('main')).toBeVisible();
});

test('offline, a signed-in user waits on the splash until the network is back', async ({ app, page }) => {
  await app.rememberAs('selma');
  await app.load();
  await page.context().setOffline(true);
  await expect(app.text('No Internet Connection')).toBeVisible();
  await app.passSplash();
  await expect(app.scene('splash')).toBeVisible();

  await page.context().setOffline(false);
  await expect(app.scene('main')).toBeVisible();
  await expect(app.text('No Internet Connection')).toBeHidden();
});

test('every scene opens without an error', async ({ app, page }) => {
  const errors: string[] = [];
  page.on('pageerror', error => errors.push(error.message));
  await app.startAs('selma');
  for (const key of Object.keys(scenes) as SceneKey[]) {
    await app.open(key, {}, 'reset');
    await expect(app.scene(key)).toBeVisible();
    await expect(app.button('TRY AGAIN'), key).toBeHidden();
  }
  expect(errors).toEqual([]);
});
