import type { SceneKey } from '../src/core/navigation/scenes';
import { expect, test } from './journey';
import { reshape, withGaps } from './reshape';
import { sceneSamples } from './sceneSamples';

test("a record without a name, a picture or an amount doesn't hide the others", async ({ app, page }) => {
  await app.startAs('selma');
  await page.route(/\/api\//, async route => {
    const response = await route.fetch();
    const body = await response.json();
    await route.fulfill({ response, body: reshape(body, withGaps) });
  });
  const places: [SceneKey, params: object, tab: string, text: string | RegExp][] = [
    ['shopProduct', { selectedBusinessId: 3011 }, 'Drinks', 'Still water'],
    ['listingDetails', sceneSamples.listingDetails ?? {}, 'Products', 'Seed rolls'],
    ['vouchers', {}, 'Shopping', /^VALID FROM/],
    ['vouchers', {}, 'Mine', /^VALID FROM/],
    ['loyalty', {}, 'Shopping', /^You have collected/],
    ['lotto', {}, 'Lottery Tickets', 'Quick Draw'],
  ];
  for (const [key, params, tab, text] of places) {
    await app.open(key, params);
    const scene = app.scene(key);
    await scene.getByRole('tab', { name: tab }).click();
    await expect(scene.getByText(text).first()).toBeVisible();
    await expect(scene.getByText(/undefined|NaN|null/)).toHaveCount(0);
  }
});
