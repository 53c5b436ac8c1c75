import type { Locator } from '@playwright/test';
import type { CabPickupRequest } from '../src/features/enquiries/records';
import { type App, expect, test } from './journey';

const sent = (app: App, part: string) =>
  app.platform.state.requests.filter(({ method, path }) => method === 'POST' && path.includes(part));
const alert = (app: App) => app.page.getByRole('alertdialog');

async function pick(app: App, field: RegExp, entry: string) {
  await app.button(field).click();
  await app.page.getByRole('checkbox', { name: entry, exact: true }).click();
  await app.back();
}

/** Names of the businesses in the first category. */
const shops = /Markt|Tours|Centre|Mall|Hardware|Coffee|Wash|Grill/;

test('a brochure can be found by town and name, and opens at its cover', async ({ app }) => {
  await app.startAs('selma');
  await app.open('brochures', {});
  const covers = app.scene('brochures').getByRole('button', { name: shops });
  await expect(covers).toHaveCount(8);
  // Covers have different shapes and are shown completely.
  await expect(covers.first().locator('img')).toHaveCSS('object-fit', 'contain');
  await pick(app, /^Location tags$/, 'Windhoek');
  const inTown = await covers.count();
  expect(inTown).toBeLessThan(8);
  await pick(app, /^Windhoek$/, 'Windhoek');
  await expect(covers).toHaveCount(8);

  await app.button('Search').click();
  const name = (await covers.nth(1).getAttribute('aria-label')) ?? '';
  await app.page.getByPlaceholder('Search...').fill(name.toUpperCase());
  await expect(covers).toHaveCount(1);
  await covers.click();
  const viewer = app.dialog('Gallery');
  await expect(viewer.getByRole('img', { name: 'Picture' }).first()).toBeVisible();
  await app.back();
  await expect(viewer).toBeHidden();
});

test('selecting all businesses includes those that are still loading', async ({ app, page }) => {
  const next = /allbusinesses\/get\?page=2/;
  const arrive = await app.holdBack(next);
  const requestPromise = page.waitForRequest(next);
  await app.startAs('selma');
  await app.open('selectBusinesses', { selectedBusinesses: [], location_id: [], listing_cats: [], tags: [] });
  const businesses = app.scene('selectBusinesses').getByRole('checkbox');
  await businesses.last().scrollIntoViewIfNeeded();
  await requestPromise;
  const count = await businesses.count();
  await businesses.first().click();
  await expect(businesses.last()).toBeChecked();
  arrive();
  await expect(businesses.nth(count)).toBeChecked();
});

test('a quote request reaches businesses that were selected on two pages, and they answer', async ({
  app,
}) => {
  await app.startAs('selma');
  await app.open('quoteBidVelmo', {});
  await app.button('Submit').click();
  await expect(alert(app)).toContainText('Please select at least one of the Category, Town or Keyword');
  await app.button('OK').click();

  await pick(app, /^SELECT TOWN/, 'Windhoek');
  await app.button(/^TO DATE/).click();
  await app.page.locator('input[type=date]').fill('2027-03-05');
  await app.button('Confirm').click();
  // The form keeps the town and the date even if no text was entered.
  await app.back();
  await app.open('quoteBidVelmo', {});
  await expect(app.button(/^TO DATE/)).toContainText('Fri, 05 March, 2027');
  await app.button(/^SELECT BUSINESS/).click();
  const picker = app.scene('selectBusinesses');
  const businesses = picker.getByRole('checkbox', { name: /, Windhoek/ });
  const names = [await businesses.first().innerText()];
  const all = picker.getByRole('checkbox', { name: 'Select all businesses' });
  // On a slow machine the next page may arrive at any time with businesses that aren't selected yet.
  await expect(async () => {
    await all.click();
    await expect(picker).toContainText(/\d+ businesses selected/, { timeout: 1000 });
  }).toPass();
  await expect(async () => {
    await all.click();
    await expect(picker).toContainText('None selected', { timeout: 1000 });
  }).toPass();
  await businesses.first().click();
  await expect(async () => {
    await businesses.last().scrollIntoViewIfNeeded();
    expect(await businesses.count()).toBeGreaterThan(13);
  }).toPass();
  names.push(await businesses.nth(13).innerText());
  await picker.getByRole('checkbox', { name: names[1], exact: true }).click();
  // The phone's back button keeps the selection too.
  await app.back();
  await expect(app.button(/^SELECT BUSINESS/)).toContainText(names.join(', '));

  await app.field('NAME YOUR REQUEST').fill('Forty rolls');
  await app.field('ADD A MESSAGE').fill('For Friday');
  app.fault({ path: '/api/bidquote/create', status: 422, times: 1 });
  await app.button('Submit').click();
  await app.button('OK').click();
  await app.back();
  await app.open('quoteBidVelmo', {});
  await expect(app.button(/^SELECT BUSINESS/)).toContainText(names.join(', '));
  await expect(app.field('NAME YOUR REQUEST')).toHaveValue('Forty rolls');
  await app.button('Submit').click();
  await expect(app.text('Action completed successfully')).toBeVisible();
  const answers = app.platform.state.conversations.filter(({ messages }) =>
    messages[0]?.message.includes('Forty rolls'),
  );
  expect(answers.map(({ name }) => name).sort()).toEqual(names.sort());
});

test('a bid needs an amount, and from the page of a business it goes only to that business', async ({
  app,
}) => {
  await app.startAs('selma');
  await app.open('listing', { ecosystemId: 1100 });
  await app.button('Lighthouse Bakery, Walvis Bay').click();
  await app.button('Bid/Quote').click();
  await app.page.getByRole('radio', { name: 'Bid', exact: true }).click();
  await app.field('YOUR BUDGET').fill('abc');
  await app.button('Submit').click();
  await expect(alert(app)).toContainText('Please input your budget of quote request');
  await app.button('OK').click();
  await app.field('YOUR BUDGET').fill('250');
  await app.button(/^TO DATE/).click();
  await app.page.locator('input[type=date]').fill('2027-03-05');
  await app.button('Confirm').click();
  await app.button('Submit').click();
  await expect(app.text('Action completed successfully')).toBeVisible();
  await app.button('DONE').click();
  // The dates stay for another request, but not for the next visit.
  await expect(app.button(/^TO DATE/)).toContainText('Fri, 05 March, 2027');
  await app.back();
  await app.button('Bid/Quote').click();
  for (const date of [/^FROM DATE/, /^TO DATE/]) await expect(app.button(date)).toContainText('Select');
  const answered = app.platform.state.conversations.filter(({ messages }) =>
    messages[0]?.message.includes('for 250.00'),
  );
  expect(answered.map(({ name }) => name)).toEqual(['Lighthouse Bakery, Walvis Bay']);
});

const orders = (app: App): CabPickupRequest[] => app.platform.state.cabs;

test("a cab is ordered once to the device's position, or to a searched place if that is unknown", async ({
  app,
  page,
}) => {
  await page.context().grantPermissions(['geolocation']);
  await page.context().setGeolocation({ latitude: -22.5609, longitude: 17.0658 });
  await app.startAs('selma');
  await app.open('cabVelmo', {});
  const search = page.getByPlaceholder('Where are you Going? Search Here!');
  await search.pressSequentially('stadium windhoek');
  // The keyboard leaves little room for the map, and closes when a place is chosen.
  const { width = 0, height = 0 } = page.viewportSize() ?? {};
  await page.setViewportSize({ width, height: 440 });
  await app.button(/^Stadium, Windhoek/).click();
  await expect(app.text('YOUR DESTINATION')).toBeVisible();
  await page.setViewportSize({ width, height });
  const markers = app.scene('cabVelmo').locator('.leaflet-marker-icon');
  const down = async (marker: Locator) => (await marker.boundingBox())?.y ?? 0;
  await expect
    .poll(async () => Math.abs((await down(markers.first())) - (await down(markers.last()))))
    .toBeGreaterThan(100);
  await app.button('REQUEST CAB').click({ clickCount: 10 });
  await expect(alert(app)).toContainText('Your cab is on its way.');
  await app.button('OK').click();
  await expect(search).toBeVisible();
  expect(sent(app, 'cab/pickup')).toHaveLength(1);
  expect(orders(app)[0]?.pickup_latitude).toBeCloseTo(-22.5609, 3);

  await app.back();
  await app.refuseLocation();
  await app.open('cabVelmo', {});
  await search.fill('airport windhoek');
  await app.button(/^Airport, Windhoek/).click();
  await page.getByPlaceholder('Where do we pick you up?').fill('open market windhoek');
  await app.button(/^Open Market, Windhoek/).click();
  await app.button('Change your destination').click();
  await search.fill('railway windhoek');
  await app.button(/^Railway Station, Windhoek/).click();
  await app.button('REQUEST CAB').click();
  await expect(alert(app)).toContainText('Your cab is on its way.');
  expect(orders(app)[0]?.source).toContain('Open Market');
  expect(orders(app)[0]?.destination).toContain('Railway Station');
});

test('no second cab can be ordered by coming back while the first one is being ordered', async ({
  app,
  page,
}) => {
  await page.context().grantPermissions(['geolocation']);
  await page.context().setGeolocation({ latitude: -22.5609, longitude: 17.0658 });
  await app.startAs('selma');
  await app.open('cabVelmo', {});
  await page.getByPlaceholder('Where are you Going? Search Here!').fill('stadium windhoek');
  await app.button(/^Stadium, Windhoek/).click();
  app.fault({ path: '/api/app/cab/pickup', delay: 3000 });
  const requestPromise = page.waitForRequest(/cab\/pickup/);
  await app.button('REQUEST CAB').click();
  await requestPromise;
  // The first "back" returns to the search, the second one leaves the scene.
  await app.back();
  await app.back();
  await app.open('cabVelmo', {});
  await expect(app.scene('cabVelmo').getByRole('progressbar')).toBeVisible();
  // The progress overlay covers the close button of the scene, so a Back button appears.
  await expect(app.scene('cabVelmo').getByRole('button', { name: 'Back' })).toBeVisible();
  await expect(alert(app)).toContainText('Your cab is on its way.');
  await app.button('OK').click();
  await expect(app.scene('cabVelmo').getByRole('progressbar')).toBeHidden();
});

test("the device's position doesn't replace a place that the user is searching for", async ({
  app,
  page,
}) => {
  await page.context().grantPermissions(['geolocation']);
  await page.context().setGeolocation({ latitude: -22.5609, longitude: 17.0658 });
  await app.startAs('selma');
  const found = page.waitForResponse(/geocode/);
  app.fault({ path: '/maps/api/geocode/json', delay: 4000 });
  await app.open('cabVelmo', {});
  await page.getByPlaceholder('Where are you Going? Search Here!').fill('airport windhoek');
  await app.button(/^Airport, Windhoek/).click();
  const search = page.getByPlaceholder('Where do we pick you up?');
  await search.fill('open market windhoek');
  await found;
  await page.waitForTimeout(300);
  await expect(search).toBeVisible();
  await app.button(/^Open Market, Windhoek/).click();
  await expect(app.scene('cabVelmo')).toContainText(/YOUR LOCATION.*Open Market/);
});
