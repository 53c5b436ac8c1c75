import { expect, test } from './journey';

test('a map moves by mouse and keyboard, and its markers stay where they belong', async ({ app, page }) => {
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
