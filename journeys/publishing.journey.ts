import { join } from 'node:path';
import { caller } from '../local-platform/testing';
import { type App, demoUsers, expect, picture, test } from './journey';

/** A real video, because the browser reads its width and height. */
const clip = join(__dirname, '../local-platform/media/clip.mp4');

const listings = (app: App, name: string) =>
  app.platform.state.listings.filter(listing => listing.name === name);

async function openForm(app: App, user: keyof typeof demoUsers, kind: number) {
  await app.startAs(user);
  await app.open('marketPlace', { selectedMarketplaceType: kind });
  await app.button('Create a listing').click();
}

/** Chooses entries from the lists of these fields, by label. */
async function choose(app: App, choices: Record<string, string>) {
  for (const [label, name] of Object.entries(choices)) {
    await app.button(new RegExp(`^${label}, `)).click();
    await app.dialog(label).getByRole('button', { name, exact: true }).click();
  }
}

async function fill(app: App, entries: Record<string, string>) {
  for (const [name, value] of Object.entries(entries)) await app.field(name).fill(value);
}

async function addFile(app: App, button: string, file: typeof picture | string) {
  const chooser = app.page.waitForEvent('filechooser');
  await app.button(button).click();
  await (await chooser).setFiles(file);
}

/** Photos stay in preparation until the returned function is called. */
async function holdPhotos(app: App) {
  await app.page.addInitScript(() => {
    const { toBlob } = HTMLCanvasElement.prototype;
    const held: (() => void)[] = [];
    let isHeld = true;
    HTMLCanvasElement.prototype.toBlob = function (...args) {
      if (isHeld) held.push(() => toBlob.apply(this, args));
      else toBlob.apply(this, args);
    };
    Object.assign(window, {
      releasePhotos() {
        isHeld = false;
        for (const release of held) release();
      },
    });
  });
  return () => app.page.evaluate(() => (window as unknown as { releasePhotos(): void }).releasePhotos());
}

const payButton = (app: App) => app.button('PAY N$ 30 to LIST MY AD');

const flat = {
  'NAME YOUR PROPERTY': 'Flat above the bakery',
  'GIVE A SHORT DESCRIPTION': 'It smells of bread from four o’clock.',
  'PROPERTY SIZE (in m2)': '90',
  'FLOOR SIZE (in m2)': '72',
  Bedrooms: '2',
  Bathrooms: '1',
  Garages: '0',
};

async function describeFlat(app: App) {
  await choose(app, {
    'PROPERTY TYPE': 'Flats',
    TYPE: 'Penthouse',
    'ADD TOWN': 'Windhoek',
    'ADD SUBURB': 'Eros',
  });
  await fill(app, flat);
}

test('a flat is listed with photos and a video after a failed attempt, and others see it once its fee is paid', async ({
  app,
}) => {
  const { selma, johannes, frieda } = demoUsers;
  const { securityPins } = app.platform.state;
  // Johannes has no PIN yet, so he gets the same as Selma.
  securityPins.set(johannes.id, securityPins.get(selma.id) as never);
  const [name] = Object.values(flat) as [string];
  const searchAsFrieda = async () => {
    const user = await caller(app.platform).signIn(frieda);
    const { body } = await user.post('/api/marketplacefeed/search', { app_id: 1716, search: name });
    return body.data.data;
  };
  await openForm(app, 'johannes', 2);
  await describeFlat(app);
  await addFile(app, 'Add photos', picture);
  await expect(app.page.getByRole('img', { name: 'Photo 1' })).toBeVisible();
  await addFile(app, 'Add photos', picture);
  await expect(app.page.getByRole('img', { name: 'Photo 2' })).toBeVisible();
  await addFile(app, 'Add a video', clip);
  await expect(app.page.getByRole('img', { name: 'Video 1' })).toBeVisible();
  await expect(payButton(app)).toBeDisabled();
  await app.field('WHAT IS YOUR PRICE?').pressSequentially('125050');
  await expect(app.field('WHAT IS YOUR PRICE?')).toHaveValue('1,250.50');

  app.fault({ path: '/api/marketplace/listing/property/add', drop: true, delay: 3000, times: 1 });
  await payButton(app).click();
  await expect(app.text('Posting...')).toBeVisible();
  // The listing comes back to its form, even if an option was tapped there meanwhile.
  await app.button('Create a listing').click();
  await app.page.getByRole('radio', { name: 'FOR RENT' }).click();
  await app.back();
  await app.button('OK').click();
  await app.button('Create a listing').click();
  await expect(app.page.getByRole('img', { name: /^Photo/ })).toHaveCount(2);
  await payButton(app).dblclick();
  await expect(app.scene('checkout')).toContainText(name);
  expect(listings(app, name)).toHaveLength(1);
  expect(await searchAsFrieda()).toHaveLength(0);

  await app.back();
  await expect(app.text(/tap PAY FOR LISTING/)).toBeVisible();
  await app.button('OK').click();
  await app.button(`Open ${name}`).click();
  await app.button('PAY FOR LISTING').click();
  await app.payWithCoins();
  await app.open('marketPlace', { selectedMarketplaceType: 2 });
  await app.button(`Open ${name}`).click();
  await expect(app.dialog(name)).toContainText('It smells of bread');
  await expect(app.button('PAY FOR LISTING')).toHaveCount(0);
  const [found] = await searchAsFrieda();
  expect(found.data).toMatchObject({
    retailPrice: '1,250.50',
    locationAsString: 'Eros',
    typeData: { bedrooms: 2, bathrooms: 1, garages: 0, forSale: 1 },
    media: [{ type: 'IMAGE' }, { type: 'IMAGE' }, { type: 'VIDEO' }],
  });
});

test("a user who has left the marketplace is told about the listing fee, and checkout doesn't open", async ({
  app,
}) => {
  await openForm(app, 'johannes', 2);
  await describeFlat(app);
  await fill(app, { 'WHAT IS YOUR PRICE?': '100' });
  app.fault({ path: '/api/marketplace/listing/property/add', delay: 1500, times: 1 });
  await payButton(app).click();
  await expect(app.text('Posting...')).toBeVisible();
  // During the upload the browser asks before it closes the page.
  const question = app.page.waitForEvent('dialog');
  await app.page.close({ runBeforeUnload: true });
  await (await question).dismiss();
  await app.back();
  await app.open('marketPlace', { selectedMarketplaceType: 1 });
  await expect(app.text('Posting...')).toBeVisible();
  await app.page.clock.fastForward(1500);
  await expect(app.text(/tap PAY FOR LISTING/)).toBeVisible();
  await expect(app.scene('checkout')).toHaveCount(0);
});

test('if the fee of a listing fails to load, the user is told how to pay it later', async ({ app }) => {
  await openForm(app, 'johannes', 2);
  await describeFlat(app);
  await fill(app, { 'WHAT IS YOUR PRICE?': '100' });
  app.fault({ path: '/api/marketplace/listing/v2/add/pay/*', status: 500, times: 1 });
  await payButton(app).click();
  await app.button('OK').click();
  await expect(app.text(/tap PAY FOR LISTING/)).toBeVisible();
});

test('a business lists for free, and choices that failed to load can be loaded again', async ({ app }) => {
  app.fault({ path: '/api/marketplace/listing/categoryandtags/5', status: 500, times: 1 });
  await openForm(app, 'frieda', 1);
  await app.button('OK').click();
  await app.button('TRY AGAIN').click();
  app.fault({ path: '/api/marketplace/listing/tags/*', delay: 3000, times: 1 });
  await choose(app, { CATEGORY: 'Furniture' });
  await app.button(/^ADD TAGS, /).click();
  await app.dialog('ADD TAGS').getByRole('progressbar').waitFor();
  await app.page.getByRole('checkbox', { name: 'handmade' }).click();
  await app.back();
  await choose(app, { 'ADD TOWN': 'Windhoek', 'ADD SUBURB': 'Eros' });
  await choose(app, { 'ADD TOWN': 'Outjo' });
  await expect(app.button(/^ADD SUBURB/)).toHaveCount(0);
  await fill(app, {
    'NAME THIS LISTING': 'Old oven',
    'GIVE A SHORT DESCRIPTION': 'Still warm.',
    'WHAT IS YOUR PRICE?': '90000',
  });
  await app.button(/Change$/).click();
  await app.page.getByRole('radio', { name: 'Bakery am Markt' }).click();
  await app.button('Submit FREE Premium Listing').click();
  await app.text('Your listing is in the marketplace.').waitFor();
  await app.button('OK').click();
  await app.button('Open Old oven').waitFor();
  const [oven] = listings(app, 'Old oven');
  expect(oven).toMatchObject({ isPending: false, price: 900, town: 513, business: { business_id: 2101 } });
  await app.button('Create a listing').click();
  await expect(app.field('NAME THIS LISTING')).toHaveValue('');
});

test('the draft of a listing is kept until it is published, including a photo that is still being prepared', async ({
  app,
}) => {
  const release = await holdPhotos(app);
  await openForm(app, 'selma', 1);
  await choose(app, { CATEGORY: 'Furniture', 'ADD TOWN': 'Outjo' });
  await fill(app, {
    'NAME THIS LISTING': 'Rocking chair',
    'GIVE A SHORT DESCRIPTION': 'Hardly rocks.',
    'WHAT IS YOUR PRICE?': '45000',
  });
  await addFile(app, 'Add photos', picture);
  await expect(app.button('PREPARING YOUR PHOTOS...')).toBeDisabled();
  // The video is ready long before the photo.
  await addFile(app, 'Add a video', clip);
  await expect(app.page.getByRole('img', { name: 'Video 1' })).toBeVisible();
  await addFile(app, 'Add a video', clip);
  await app.button('Remove Video 2').click();
  await app.back();
  await app.back();

  await release();
  await app.open('marketPlace', { selectedMarketplaceType: 1 });
  await app.button('Create a listing').click();
  await expect(app.field('NAME THIS LISTING')).toHaveValue('Rocking chair');
  await app.button('Submit FREE Premium Listing').click();
  await app.text('Your listing is in the marketplace.').waitFor();
  await app.button('OK').click();
  expect(listings(app, 'Rocking chair')[0]?.media).toMatchObject([{ type: 'IMAGE' }, { type: 'VIDEO' }]);

  await app.button('Create a listing').click();
  await expect(app.field('NAME THIS LISTING')).toHaveValue('');
  await expect(app.button(/^Remove/)).toHaveCount(0);
});

test('a make without models needs no model, and the submit button returns when the keyboard closes', async ({
  app,
  page,
}) => {
  await openForm(app, 'selma', 3);
  await choose(app, { 'CAR MAKE': 'Built at home', 'MODEL TYPE': 'Trailer', 'ADD TOWN': 'Rundu' });
  await expect(app.text('There is nothing to choose from')).toBeVisible();
  await app.page.getByRole('radio', { name: 'PARTS & ACCESSORIES' }).click();
  const submit = app.button('Submit FREE Premium Listing');
  await app.field('NAME THIS LISTING').focus();
  await page.setViewportSize({ width: 390, height: 440 });
  await expect(submit).toHaveCount(0);
  // Typing takes a while, in which the application checks again whether the keyboard is open.
  await page.clock.fastForward(1000);
  await fill(app, {
    'NAME THIS LISTING': 'Donkey cart',
    'GIVE A SHORT DESCRIPTION': 'One axle.',
    'YEAR REGISTERED': '2020',
    'WHAT IS YOUR PRICE?': '450000',
  });
  await page.setViewportSize({ width: 390, height: 780 });
  await submit.click();
  await app.text('Your listing is in the marketplace.').waitFor();
  expect(listings(app, 'Donkey cart')).toHaveLength(1);
});

test('changing the make clears the model, and parts need neither mileage nor engine', async ({ app }) => {
  await openForm(app, 'selma', 3);
  await app.button(/^CAR MODEL, /).click();
  await app.text('Please choose CAR MAKE first').waitFor();
  await choose(app, {
    'CAR MAKE': 'Toyota',
    'CAR MODEL': 'Hilux',
    'MODEL TYPE': 'Bakkie',
    'ADD TOWN': 'Rundu',
  });
  await fill(app, {
    'NAME THIS LISTING': 'Canopy',
    'GIVE A SHORT DESCRIPTION': 'White.',
    'YEAR REGISTERED': '2020',
    'WHAT IS YOUR PRICE?': '450000',
  });
  const submit = app.button('Submit FREE Premium Listing');
  await expect(submit).toBeDisabled();
  await app.page.getByRole('radio', { name: 'PARTS & ACCESSORIES' }).click();
  await expect(submit).toBeEnabled();
  await choose(app, { 'CAR MAKE': 'Ford' });
  await expect(submit).toBeDisabled();
  await choose(app, { 'CAR MODEL': 'Ranger' });
  await submit.click();
  await app.text('Your listing is in the marketplace.').waitFor();
  expect(listings(app, 'Canopy')[0]).toMatchObject({ isPending: false, poster: { id: demoUsers.selma.id } });
});

test('a raffle needs a duration, a limit and accepted terms, and then sells tickets', async ({ app }) => {
  await openForm(app, 'johannes', 9);
  await choose(app, { 'RAFFLE CATEGORY': 'Home', 'ADD TOWN': 'Outjo' });
  await fill(app, {
    'NAME YOUR RAFFLE': 'A quilt',
    'GIVE A DESCRIPTION': 'Sewn by four aunts.',
    'TICKET PRICE': '1000',
    'RAFFLE DURATION (in days)': '40',
    'SET THE LIMIT': '80',
  });
  const next = app.button('NEXT');
  await expect(next).toBeDisabled();
  await fill(app, { 'RAFFLE DURATION (in days)': '30', 'SET THE LIMIT': '' });
  await expect(next).toBeDisabled();
  await fill(app, { 'SET THE LIMIT': '80' });
  await next.click();
  const accept = app.field("TYPE 'I ACCEPT' TO CONTINUE");
  await accept.fill('i accept');
  await app.back();
  await next.click();
  await expect(accept).toHaveValue('i accept');
  await app.back();
  await app.back();
  // What was entered is still there after closing the form, but the terms have to be accepted again.
  await app.button('Create a listing').click();
  await next.click();
  await expect(accept).toHaveValue('');
  await accept.fill('i accept ');
  await app.button('CONTINUE').dblclick();
  await app.text('Your listing is in the marketplace.').waitFor();
  const [quilt, ...others] = listings(app, 'A quilt');
  expect(others).toEqual([]);
  const user = await caller(app.platform).signIn(demoUsers.selma);
  const { body } = await user.get(`/api/marketplace/listing/v3/raffle/buy/${quilt?.id}/1716/10/2`);
  expect(body.data.checkout.at(-1)).toMatchObject({ type: 'TOTAL', amount: 20 });
});
