import { type App, expect, test } from './journey';

const LIST = '/api/gallery/shops';

/** The sample that pages through the platform's shops. */
async function openShops(app: App, count: number) {
  app.platform.state.sampleShops.length = count;
  await app.openGallery('lists');
  const sample = app.page.getByRole('region', { name: 'Shops of the platform' });
  const shop = (name: string) => sample.getByText(name, { exact: true });
  // The other samples ask the platform too, and would take a fault that is meant for this one.
  await expect(app.text('Bakery 1')).toHaveCount(3);
  await shop('Bakery 1').hover();
  const scroll = (distance: number) => app.page.mouse.wheel(0, distance);
  return { sample, shop, scroll };
}

test('a list pages to its end, past a failed page, and refreshes', async ({ app }) => {
  const { sample, shop, scroll } = await openShops(app, 50);
  app.fault({ path: LIST, status: 500, times: 1 });
  const again = sample.getByRole('button', { name: 'TRY AGAIN' });
  await expect(async () => {
    await scroll(3000);
    await expect(again).toBeVisible({ timeout: 500 });
  }).toPass();
  await again.click();
  await expect(again).toHaveCount(0);
  await expect(async () => {
    await scroll(3000);
    await expect(shop('Barber 50')).toBeInViewport({ timeout: 500 });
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

test('typing fast never shows rows of an older text', async ({ app }) => {
  const { sample, shop } = await openShops(app, 200);
  const field = sample.getByRole('searchbox');
  // The older answer comes after the newer one.
  app.fault({ path: LIST, delay: 900, times: 1 });
  await field.fill('car');
  await expect(shop('Bakery 1')).toHaveCount(0);
  await field.fill('bar');
  await expect(shop('Barber 2')).toBeVisible();
  await app.page.waitForResponse(response => response.url().includes('search=car'));
  await expect(shop('Car wash 5')).toHaveCount(0);
  await expect(shop('Barber 2')).toBeVisible();

  app.fault({ path: LIST, status: 500 });
  await field.fill('none');
  await expect(sample.getByRole('button', { name: 'TRY AGAIN' })).toBeVisible();
  await expect(sample.getByRole('listitem')).toHaveCount(0);
});

test('picked towns survive a restart, picked keywords do not', async ({ app }) => {
  await app.openGallery('pickers');
  const sample = app.page.getByRole('region', { name: 'Towns and keywords, full-screen' });
  const pick = async (opener: string, ...tags: string[]) => {
    await sample.getByRole('button', { name: opener }).click();
    await sample.getByRole('checkbox').first().waitFor();
    // Taps so quick that no list is drawn between them.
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

test('a sub-category ticks its parents, and the last one clears them', async ({ app }) => {
  await app.openGallery('pickers');
  const sample = app.page.getByRole('region', { name: 'Set Filters' });
  const category = (name: string) => sample.getByRole('checkbox', { name });
  await sample.getByRole('button', { name: 'Open Clothes' }).click();
  await category('Shoes').click();
  await expect(category('Clothes')).toBeChecked();
  await expect(category('Shop and buy')).toHaveAttribute('aria-checked', 'mixed');
  await category('Shoes').click();
  await expect(category('Clothes')).not.toBeChecked();
  await expect(category('Shop and buy')).not.toBeChecked();
});

test('every group of the gallery shows its widgets within a phone', async ({ app }) => {
  const errors: Error[] = [];
  app.page.on('pageerror', error => errors.push(error));
  await app.openGallery('');
  const groups = await app.page.getByRole('navigation').getByRole('link').allTextContents();
  expect(groups).toContain('lists');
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
