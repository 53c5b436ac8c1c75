import { type App, expect, test } from './journey';

// All other journeys run with reduced motion.
test.use({ contextOptions: { reducedMotion: 'no-preference' } });

/** The element whose opacity is 0 as long as the previous scene is still shown. */
const sceneLayer = (app: App, key: string) => app.page.locator(`[id^="${key}-"]`);

test('a scene only appears once its code and its font are loaded, and the previous one stays until then', async ({
  app,
  page,
}) => {
  await app.start();
  await expect(app.text('With us you are Number One')).toBeVisible();
  const letCode = await app.holdBack('**/SignupContainer*.js');
  const letFonts = await app.holdBack('**/*.woff2');
  await app.button('JOIN ORVAN').click();
  await expect(sceneLayer(app, 'signup')).toHaveCSS('opacity', '0');
  await expect(app.text('With us you are Number One')).toBeVisible();
  await expect(page.getByRole('progressbar', { name: 'Loading' })).toHaveCSS('opacity', '1');
  letCode();
  await page.getByPlaceholder('Surname').waitFor();
  await expect(sceneLayer(app, 'signup')).toHaveCSS('opacity', '0');
  letFonts();
  await expect(sceneLayer(app, 'signup')).toHaveCSS('opacity', '1');
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  await expect(app.text('With us you are Number One')).toBeHidden();

  await app.button('Back').click();
  await expect(page.getByPlaceholder('Surname')).toHaveCount(0);
  await app.button('JOIN ORVAN').click();
  await page.getByPlaceholder('Surname').fill('x');
});

test('a dialog that is opened again while it closes starts empty', async ({ app, page }) => {
  await app.start();
  await app.open('login');
  const countries = page.getByRole('dialog');
  const openCountries = () => app.button(/^Dial code/).click();
  await openCountries();
  await page.getByRole('searchbox').fill('nami');
  await countries.getByText('Namibia').click();
  await expect(app.button('Dial code +264')).toBeVisible();
  await openCountries();
  await expect(page.getByRole('searchbox').last()).toHaveValue('');
  await app.back();
  await expect(countries).toHaveCount(0);
  await expect(app.button(/^Dial code/)).toBeFocused();
  await expect(app.scene('login')).toBeVisible();
});
