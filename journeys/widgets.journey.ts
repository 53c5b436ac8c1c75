import { type App, expect, stopClock, test } from './journey';

const LIST = '/api/gallery/shops';

/** Opens the sample list that loads the platform's shops page by page. */
async function openShops(app: App, count: number) {
  app.platform.state.sampleShops.length = count;
  await app.openGallery('lists');
  const sample = app.page.getByRole('region', { name: 'Shops of the platform' });
  const shop = (name: string) => sample.getByText(name, { exact: true });
  // Wait for the other samples: they use the same address and could consume a fault meant for this one.
  await expect(app.text('Bakery 1')).toHaveCount(3);
  const scroll = async (distance: number) => {
    // At its end the list scrolls the page instead, which may move the list away from the mouse.
    await sample.hover();
    await app.page.mouse.wheel(0, distance);
  };
  return { sample, shop, scroll };
}

test('a list loads to its end, even if a page fails at first, and can be refreshed', async ({ app }) => {
  const { sample, shop, scroll } = await openShops(app, 98);
  // The fault has no `times`, because other lists on the page use the same address.
  app.fault({ path: LIST, status: 500 });
  const again = sample.getByRole('button', { name: 'TRY AGAIN' });
  await expect(sample.getByRole('list').getByRole('listitem').filter({ hasText: 'Barber 2' })).toBeVisible();
  await expect(async () => {
    await scroll(3000);
    await expect(again).toBeVisible({ timeout: 500 });
  }).toPass();
  app.platform.state.faults = [];
  await again.click();
  await expect(again).toHaveCount(0);
  await expect(async () => {
    await scroll(3000);
    await expect(shop('Barber 98')).toBeInViewport({ timeout: 500 });
  }).toPass();

  await scroll(-9000);
  const [first] = app.platform.state.sampleShops;
  if (first) first.name = 'Bakery of the new owner';
  await expect(async () => {
    await scroll(-100);
    await sample.getByRole('button', { name: 'Refresh' }).click({ timeout: 500 });
  }).toPass();
  await expect(shop('Bakery of the new owner')).toBeInViewport();
});

test('a list only loads its next page when the user scrolls near its end', async ({ app }) => {
  const { scroll } = await openShops(app, 98);
  const pages = () =>
    app.platform.state.requests.flatMap(({ path, query }) => (path === LIST ? query.page : []));
  await expect(app.text('Butcher 20')).toHaveCount(3);
  expect(pages()).toEqual(['1', '1', '1']);
  await scroll(500);
  await expect.poll(pages).toContain('2');
});

test('fast typing never shows the results of an older text', async ({ app }) => {
  const { sample, shop } = await openShops(app, 200);
  const field = sample.getByRole('searchbox');
  // The response to the older search arrives after the newer one.
  app.fault({ path: LIST, delay: 900 });
  const late = app.page.waitForResponse(response => response.url().includes('search=car'));
  await field.fill('car');
  await expect(shop('Bakery 1')).toHaveCount(0);
  await expect.poll(() => app.platform.state.requests.some(({ query }) => query.search === 'car')).toBe(true);
  app.platform.state.faults = [];
  await field.fill('bar');
  await expect(shop('Barber 2')).toBeVisible();
  await late;
  await expect(shop('Car wash 5')).toHaveCount(0);
  await expect(shop('Barber 2')).toBeVisible();

  app.fault({ path: LIST, status: 500 });
  await field.fill('none');
  await expect(sample.getByRole('button', { name: 'TRY AGAIN' })).toBeVisible();
  await expect(sample.getByRole('listitem')).toHaveCount(0);
});

test("selected towns survive a restart, selected keywords don't", async ({ app }) => {
  await app.openGallery('pickers');
  const sample = app.page.getByRole('region', { name: 'Towns and keywords, full-screen' });
  const pick = async (opener: string, ...tags: string[]) => {
    await sample.getByRole('button', { name: opener }).click();
    await sample.getByRole('checkbox').first().waitFor();
    // Click so fast that the list isn't drawn in between.
    await sample.getByRole('checkbox').evaluateAll((rows, tags) => {
      for (const row of rows) if (tags.includes(row.textContent ?? '')) (row as HTMLElement).click();
    }, tags);
    await sample.getByRole('button', { name: 'Back' }).click();
  };
  await pick('Location tags', 'Windhoek', 'Oshakati', 'Rundu');
  await pick('Windhoek, Oshakati, Rundu', 'Oshakati');
  await pick('Keyword tags', 'Braai');
  await expect(sample.getByRole('button', { name: 'Braai' })).toBeVisible();

  await app.openGallery('pickers');
  await expect(sample.getByRole('button', { name: 'Windhoek, Rundu', exact: true })).toBeVisible();
  await expect(sample.getByRole('button', { name: 'Keyword tags' })).toBeVisible();
});

test('ticking a sub-category ticks its parents, and clearing the last one clears them', async ({ app }) => {
  await app.openGallery('pickers');
  const sample = app.page.getByRole('region', { name: 'Set Filters' });
  const category = (name: string) => sample.getByRole('checkbox', { name });
  await sample.getByRole('button', { name: 'Open Clothes' }).click();
  await expect(category('Shoes')).toBeVisible();
  await expect(sample.getByRole('button', { name: 'Open Shoes' })).toHaveCount(0);
  await category('Shoes').click();
  await expect(category('Clothes')).toBeChecked();
  await expect(category('Shop and buy')).toHaveAttribute('aria-checked', 'mixed');
  await category('Shoes').click();
  await expect(category('Clothes')).not.toBeChecked();
  await expect(category('Shop and buy')).not.toBeChecked();
});

test('every page of the gallery fits on a phone', async ({ app }) => {
  const errors: Error[] = [];
  app.page.on('pageerror', error => errors.push(error));
  await app.openGallery('');
  const links = app.page.getByRole('navigation').getByRole('link');
  await expect(links.filter({ hasText: 'lists' })).toBeVisible();
  const groups = await links.allTextContents();
  for (const group of groups) {
    await app.openGallery(group);
    await expect(app.page.getByRole('region').first()).toBeVisible();
    const width = await app.page
      .getByRole('navigation')
      .evaluate(({ parentElement }) => parentElement?.scrollWidth);
    expect(width, group).toBe(390);
  }
  expect(errors).toEqual([]);
});

test('an update shows its progress, then restarts the application', async ({ app }) => {
  await app.openGallery('updates');
  await app.button('OFFER AN UPDATE').click();
  await app.button('Continue').waitFor();
  // Stop the clock: on a slow machine the application would restart before its last message is read.
  await stopClock(app.page);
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

test('a new message replaces the previous one, and each disappears by itself', async ({ app }) => {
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

test('the viewer opens at the chosen picture or video, and pauses a video out of sight', async ({ app }) => {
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
  // Most mice can't scroll sideways, so there are buttons too.
  const previous = viewer.getByRole('button', { name: 'Previous' });
  await previous.click();
  await expect(video).toBeInViewport({ ratio: 0.5 });
  await previous.click();
  await expect(previous).toHaveCount(0);
  await expect(viewer.getByRole('img').first()).toBeInViewport({ ratio: 0.5 });
  await app.back();
  await expect(viewer).toHaveCount(0);
});

test("a field grows and shrinks with its text, also in browsers that can't do this themselves", async ({
  app,
  page,
}) => {
  await page.addInitScript(() => {
    CSS.supports = () => false;
    const sheet = new CSSStyleSheet();
    sheet.replaceSync('textarea { field-sizing: fixed !important }');
    document.adoptedStyleSheets = [sheet];
  });
  await app.openGallery('messages');
  const field = page.getByRole('region', { name: 'Several lines' }).getByRole('textbox');
  const height = async () => (await field.boundingBox())?.height;
  expect(await height()).toBe(44);
  await field.fill('One line\nand another one\nand a last one');
  await expect.poll(height).toBe(88);
  await field.fill('This line has more words than a narrow window has room for');
  await expect.poll(height).toBe(66);
  await page.setViewportSize({ width: 320, height: 780 });
  await expect.poll(height).toBe(88);
  await field.fill('One\n'.repeat(20));
  await expect.poll(height).toBe(130);
  await field.fill('');
  await expect.poll(height).toBe(44);
});
