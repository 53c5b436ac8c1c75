import { expect, test } from './journey';

test('the splash leads by the stored sign-in, which a restart keeps', async ({ app }) => {
  await app.start();
  await expect(app.scene('InitialScreen')).toBeVisible();

  await app.startAs('selma');
  await expect(app.scene('main')).toBeVisible();
  await app.start();
  await expect(app.scene('main')).toBeVisible();
});
