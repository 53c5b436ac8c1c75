import type { Locator } from '@playwright/test';
import { App, expect, stopClock, test } from './journey';

test('a map can be moved by mouse and keyboard, and its markers move with it', async ({ app, page }) => {
  await app.openGallery('maps');
  const sample = page.getByRole('region', { name: 'A region' });
  const bakery = sample.getByRole('img', { name: 'Bakery' });
  await expect(sample.getByText('-22.5609, 17.0658')).toBeVisible();
  const before = await bakery.boundingBox();

  const { x = 0, y = 0 } = before ?? {};
  await page.mouse.move(x, y + 100);
  await page.mouse.down();
  await page.mouse.move(x + 60, y + 140, { steps: 5 });
  await page.mouse.up();
  await expect(sample.getByText('-22.5609, 17.0658')).toBeHidden();
  expect((await bakery.boundingBox())?.x).toBeGreaterThan(x + 40);

  const moved = await sample.getByText(/^-22\./).textContent();
  await page.keyboard.press('ArrowUp');
  await expect(sample.getByText(moved ?? '')).toBeHidden();
});

const firstMarker = (app: App, scene: string) => app.scene(scene).locator('.leaflet-marker-icon').first();

/** Moves the map of a scene by hand. The returned function checks that the map hasn't jumped back. */
async function move(app: App, scene: string): Promise<() => Promise<void>> {
  const { page } = app;
  const marker = firstMarker(app, scene);
  await marker.waitFor();
  const across = async () => (await marker.boundingBox())?.x ?? 0;
  const moved = (await across()) + 20;
  await page.mouse.move(200, 500);
  await page.mouse.down();
  await page.mouse.move(240, 540, { steps: 5 });
  await page.mouse.up();
  const expectMoved = async () => expect(await across()).toBeGreaterThan(moved);
  await expectMoved();
  return expectMoved;
}

test('a moved map stays where it is after opening a marker, and a route stays when the filter changes', async ({
  app,
  page,
}) => {
  await page.context().grantPermissions(['geolocation']);
  await page.context().setGeolocation({ latitude: -22.56, longitude: 17.07 });
  await app.startAs('selma');
  await app.open('listing', { ecosystemId: 1100 });
  await app.button('Welwitschia Coffee Bar, Walvis Bay on the map').click();
  for (const scene of ['listing', 'travelMap'] as const) {
    if (scene === 'travelMap') await app.open(scene);
    const expectMoved = await move(app, scene);
    await firstMarker(app, scene).press('Enter');
    await app.button('Get Direction').waitFor();
    await app.back();
    await expect(firstMarker(app, scene)).toBeFocused();
    await expectMoved();
  }

  await firstMarker(app, 'travelMap').press('Enter');
  await app.button('Get Direction').click();
  await expect(app.scene('travelMap').locator('.leaflet-overlay-pane path')).toBeVisible();
  // None of the businesses on the map is in this town.
  await app.button('Location tags').click();
  await page.getByRole('checkbox', { name: 'Ongwediva' }).click();
  await app.back();
  await app.button('Close the route').click();
  await expect(app.text('No listing found')).toBeVisible();
});

test('a moved map stays where it is while its businesses are reloaded', async ({ app, page }) => {
  const [bar, grill] = ['Welwitschia Coffee Bar, Walvis Bay', 'Marula Grill & Take-away, Swakopmund'];
  await app.startAs('selma');
  await app.open('listing', { ecosystemId: 1100 });
  await app.button(`Add ${bar} to my itinerary`).click();
  await app.button(`Remove ${bar} from my itinerary`).waitFor();
  await app.open('myItinerary');
  await app.button('Show the map').click();
  const expectMoved = await move(app, 'myItinerary');

  await app.open('listing', { ecosystemId: 1100 });
  const listing = app.scene('listing');
  for (const name of [`Add ${grill} to my itinerary`, `Remove ${grill} from my itinerary`]) {
    const responsePromise = page.waitForResponse(/favorite\/list/);
    await listing.getByRole('button', { name }).click();
    await responsePromise;
  }
  await listing.getByRole('button', { name: `Add ${grill} to my itinerary` }).waitFor();
  await app.back();
  await app.button('Show the list').waitFor();
  await expectMoved();
});

test('a double tap on a marker presses no button of the card that it opens', async ({ app, page }) => {
  await app.startAs('selma');
  await app.open('travelMap');
  const middleOf = async (element: Locator) => {
    const { x = 0, y = 0, width = 0, height = 0 } = (await element.boundingBox()) ?? {};
    return [x + width / 2, y + height / 2] as const;
  };
  const marker = firstMarker(app, 'travelMap');
  await marker.press('Enter');
  const [x, y] = await middleOf(app.button('View'));
  await app.back();
  const [left, top] = await middleOf(marker);
  await page.mouse.move(200, 400);
  await page.mouse.down();
  await page.mouse.move(200 + x - left, 400 + y - top, { steps: 5 });
  // If the mouse were released while moving, the map would slide on.
  await page.waitForTimeout(300);
  await page.mouse.up();
  await stopClock(page);
  await page.mouse.click(x, y);
  await app.button('View').waitFor();
  await page.mouse.click(x, y);
  await page.clock.resume();
  await app.button('Get Direction').click();
  await expect(app.button('Close the route')).toBeVisible();
});

test('closing a map while it moves causes no errors', async ({ page, served }) => {
  served.platform.reset();
  // Use the browser's real clock: with a fake one, errors in timers aren't reported.
  const app = new App(page, served);
  const errors: string[] = [];
  page.on('pageerror', ({ message }) => errors.push(message));
  await page.addInitScript(() => {
    const draw = requestAnimationFrame;
    window.requestAnimationFrame = run =>
      draw(time => ('isSlow' in window ? setTimeout(run, 900, time) : run(time)));
  });
  await app.storeSignIn('selma');
  await app.load();
  await app.scene('main').waitFor();
  const isMoving = page.locator('.leaflet-zoom-anim');
  // Leave the map before it moves, while it moves, and on a device that draws its frames late.
  for (const moment of ['before', 'meanwhile', 'late']) {
    await app.open('travelMap');
    await app.scene('travelMap').locator('.leaflet-marker-icon').first().waitFor();
    await page.mouse.move(200, 450);
    if (moment === 'late') await page.evaluate(() => Object.assign(window, { isSlow: true }));
    await page.mouse.wheel(0, -300);
    if (moment === 'meanwhile') await isMoving.waitFor({ state: 'attached' });
    await app.open('main', undefined, 'reset');
    await expect(page.locator('.leaflet-container')).toHaveCount(0);
    await page.waitForTimeout(2500);
  }
  expect(errors).toEqual([]);
});
