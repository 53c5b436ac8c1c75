import { caller } from '../local-platform/testing';
import { type App, demoUsers, expect, test } from './journey';

const type = { shop: 1, cars: 3, raffles: 9, auctions: 10 };

const card = (app: App, name: string) => app.button(`Open ${name}`);
const names = (app: App) =>
  app.page
    .getByRole('button', { name: /^Open / })
    .evaluateAll(cards => cards.map(({ ariaLabel }) => ariaLabel));

async function openMarket(app: App, kind: keyof typeof type, user: keyof typeof demoUsers = 'selma') {
  await app.startAs(user);
  await app.open('marketPlace', { selectedMarketplaceType: type[kind] });
  await app.page
    .getByRole('button', { name: /^Open / })
    .first()
    .waitFor();
}

const listing = (app: App, name: string) => {
  const found = app.platform.state.listings.find(other => other.name === name);
  if (!found) throw new Error(`There is no listing ${name}`);
  return found;
};

test('cars can be filtered by sub-tab, town, tag and text, and removing a filter shows the others again', async ({
  app,
}) => {
  await app.startAs('selma');
  await app.button('Market place').click();
  await app.dialog('Choose an option').getByRole('button', { name: 'Cars' }).click();
  const [car, bakkie] = [card(app, 'Small car for the town'), card(app, 'Double cab bakkie')];
  await car.waitFor();

  await app.tab('Bakkies').click();
  await expect(bakkie).toBeVisible();
  await expect(car).toBeHidden();
  await app.tab('All').click();
  await car.waitFor();

  await app.button('Location: LOCATION').click();
  await app.dialog('Towns').getByRole('button', { name: 'Rundu' }).click();
  await expect(car).toBeHidden();
  await bakkie.waitFor();
  await app.button('Location: Rundu').click();
  await app.button('DONE').click();
  await car.waitFor();

  await app.button('FILTERS').click();
  await app.button('ADD KEYWORD TAGS').click();
  await app.page.keyboard.type('4x4');
  await app.page.getByRole('checkbox', { name: '4x4' }).click();
  await app.button('DONE').click();
  await app.button('FILTER RESULTS').click();
  await expect(car).toBeHidden();
  await bakkie.waitFor();
  await app.button('Remove 4x4').click();
  await car.waitFor();

  await app.button('Search').click();
  await app.page.getByPlaceholder('Search...').pressSequentially('winch');
  await expect(car).toBeHidden();
  await bakkie.waitFor();
  await app.button('End the search').click();
  await car.waitFor();

  await expect(async () => {
    await app.page.mouse.move(200, 400);
    await app.page.mouse.wheel(0, 900);
    expect(await names(app)).toContain('Open Single cab bakkie, must go this week');
  }).toPass({ intervals: [60] });
});

test('photos and a video of a listing open, and Back returns from its chat to the listings', async ({
  app,
}) => {
  await openMarket(app, 'cars');
  // The third file is a video. Every eighth listing accepts no chat, and the first one isn't public yet.
  const shown = app.platform.state.listings.find(
    ({ group, media, id }) => group === 'CAR' && media.length > 2 && id % 8 !== 0 && id > 7001,
  );
  await card(app, shown?.name ?? '').click();
  await app.button('Photo 1 of 3').or(app.button('Photo 1 of 4')).click();
  await app.dialog('Gallery').getByRole('img', { name: 'Picture' }).first().waitFor();
  await app.button('Close').click();
  await app.page.getByRole('button', { name: /^Video 3/ }).click();
  await expect(app.page.locator('video')).toHaveJSProperty('paused', false);
  await app.button('Close').click();

  const begun = app.platform.state.conversations.length;
  await app.button('Chat').click();
  await app.field('Message').fill('Is it still there?');
  await app.button('Send').dblclick();
  await expect(app.scene('chat')).toContainText('Is it still there?');
  expect(app.platform.state.conversations.length).toBe(begun + 1);
  await app.back();
  await expect(card(app, shown?.name ?? '')).toBeVisible();
});

test.describe('on a device in the time zone of Mauritius', () => {
  test.use({ timezoneId: 'Indian/Mauritius' });

  test('a bid is placed once and becomes the highest one, and the auction ends on time', async ({ app }) => {
    const { name, minimumBid } = listing(app, 'Painting of the desert');
    listing(app, name).endsAt = Math.ceil(Date.now() / 1000) * 1000 + 3_600_000;
    await openMarket(app, 'auctions');
    await expect(app.scene('marketPlace')).toContainText(/TIME(59m:|1h)/);
    await card(app, name).click();
    await app.button('Bid').click();
    await app.field('YOUR BID').fill(String(minimumBid - 1));
    await app.button('PLACE BID').click();
    await app.text(/greater than or equal to minimum bid \(1,200\.00\)/).waitFor();
    await app.field('YOUR BID').fill('1650,50');
    await app.button('PLACE BID').evaluate((button: HTMLElement) => {
      for (let tap = 0; tap < 10; tap += 1) button.click();
    });
    await app.button('OK').click();
    await expect(app.dialog(name)).toContainText('N$1,650.50');
    const bids = app.platform.state.requests.filter(({ path }) => path === '/api/listing/bid');
    expect(bids).toHaveLength(1);

    const page = app.dialog(name);
    await expect(page).toContainText(/TIME LEFT\d+m/);
    await app.page.clock.fastForward(3_600_000);
    await expect(page).toContainText('TIME LEFTPRICE');
    await expect(app.button('Bid')).toBeDisabled();
    await app.back();
    await expect(app.scene('marketPlace')).toContainText(/AuctionRaffle.*Painting of the desertTIME(?!\d)/);
  });
});

test("after a lost response the highest bid is checked first, so that the user doesn't bid twice", async ({
  app,
}) => {
  const { id, name } = listing(app, 'Station wagon');
  await app.startAs('selma');
  await app.open('marketPlace', { selectedMarketplaceType: 3 });
  await card(app, name).click();
  await app.button('Bid').click();
  await app.field('YOUR BID').fill('150000');
  app.fault({ path: '/api/listing/bid', after: true, times: 1 });
  app.fault({ path: `/api/marketplace/listing/${id}`, status: 500, times: 1 });
  await app.button('PLACE BID').click();
  await app.button('OK').click();
  await expect(app.dialog('Place your bid')).toContainText("The highest bid couldn't be loaded.");
  await expect(app.field('YOUR BID')).toHaveValue('150000');
  await app.button('PLACE BID').click();
  await expect(app.text(/highest bid now has your amount/)).toBeVisible();
  await app.button('OK').click();
  await expect(app.dialog(name)).toContainText('N$150,000.00');
  const bids = app.platform.state.requests.filter(({ path }) => path === '/api/listing/bid');
  expect(bids).toHaveLength(1);

  // Somebody else has placed a higher bid in the meantime.
  listing(app, name).currentBid = 170_000;
  await app.button('Bid').click();
  await expect(app.dialog('Place your bid')).toContainText('170,000.00');
  await app.field('YOUR BID').fill('160000');
  await app.button('PLACE BID').click();
  await app.button('OK').click();
  await expect(app.dialog(name)).toContainText('N$170,000.00');
});

test('raffle tickets are paid with coins, and no more can be bought than are left', async ({ app }) => {
  const raffle = listing(app, 'Weekend at the sea for two');
  const { left, price } = raffle;
  raffle.total = 1_000_000;
  await openMarket(app, 'raffles');
  const tickets = app.text(`${left}/1000000 Tickets left`);
  expect(await tickets.evaluate(line => line.scrollWidth - line.clientWidth)).toBe(0);
  await card(app, raffle.name).click();
  await app.button('Buy').waitFor();
  const read = app.page.waitForResponse(`**/api/marketplace/listing/${raffle.id}`);
  await app.button('Buy').click();
  await read;
  // Somebody else buys a ticket in the meantime.
  raffle.left -= 1;
  await app.field('TICKETS').fill(String(left));
  await app.button('DONE').click();
  await app.button('OK').click();
  await expect(app.field('TICKETS')).toHaveValue('');
  await expect(app.dialog('Input Quantity')).toContainText(`${raffle.left}/1000000 Tickets left`);
  await app.field('TICKETS').fill('3');
  await app.button('DONE').click();
  await app.payWithCoins();
  await expect(app.text((1234.5 - 3 * price).toFixed(2).replace(/^1/, '1,'))).toBeVisible();
  expect(raffle.left).toBe(left - 4);
});

test('a product only counts as sold once it is paid', async ({ app }) => {
  const product = listing(app, 'Phone with two cameras');
  product.price = 100;
  await openMarket(app, 'shop');
  await card(app, product.name).click();
  await app.button('Buy').click();
  await expect(app.scene('checkout')).toContainText(product.name);
  await app.back();
  expect(product.left).toBe(product.total);
  await card(app, product.name).click();
  await app.button('Buy').click();
  await app.payWithCoins();
  await expect(app.text('1,134.50')).toBeVisible();
  expect(product.left).toBe(product.total - 1);
});

test('favourites are kept even if a response is lost, and a listing that failed to load can be loaded again', async ({
  app,
}) => {
  const [first, second] = ['Small car for the town', 'Station wagon'];
  await openMarket(app, 'cars');
  await app.button(`Add ${first} to my favourites`).click();
  await app.button(`Remove ${first} from my favourites`).waitFor();
  app.fault({ path: '/api/marketplace/listing/favourite', after: true, times: 1 });
  await app.button(`Add ${second} to my favourites`).click();
  await app.button(`Remove ${second} from my favourites`).waitFor();
  await expect(app.text('Something went wrong')).toHaveCount(0);
  await app.open('marketPlace', { selectedMarketplaceType: type.cars });
  const again = app.scene('marketPlace');
  for (const name of [first, second])
    await again.getByRole('button', { name: `Remove ${name} from my favourites` }).waitFor();

  await card(app, first).click();
  await app
    .dialog(first)
    .getByText('Every service in the book', { exact: false })
    .or(app.text(/One owner/))
    .waitFor();
  await app.back();
  app.fault({ path: `/api/marketplace/listing/${listing(app, second).id}`, drop: true, times: 1 });
  await card(app, second).click();
  await app.button('OK').click();
  await expect(app.dialog(second)).not.toContainText('One owner');
  await app.button('TRY AGAIN').click();
  await expect(app.dialog(second)).toContainText('two bicycles');
});

test('others find a listing once its fee is paid, and its owner can delete it', async ({ app }) => {
  const own = listing(app, 'Bakkie of my grandfather');
  const { selma, johannes, frieda } = demoUsers;
  const { securityPins } = app.platform.state;
  const pin = securityPins.get(selma.id);
  if (pin) securityPins.set(johannes.id, pin);
  const searchAsFrieda = async () => {
    const user = await caller(app.platform).signIn(frieda);
    const { body } = await user.post('/api/marketplacefeed/search', { app_id: 1716, search: own.name });
    return body.data.data.length;
  };
  await openMarket(app, 'cars', 'johannes');
  expect(await searchAsFrieda()).toBe(0);
  await card(app, own.name).click();
  await app.button('PAY FOR LISTING').click();
  await app.payWithCoins();
  expect(await searchAsFrieda()).toBe(1);

  await app.open('marketPlace', { selectedMarketplaceType: type.cars });
  await card(app, own.name).click();
  await app.button('Delete').click();
  await app.button('Yes').click();
  await app.text('Listing successfully deleted').waitFor();
  await expect(card(app, own.name)).toBeHidden();
});
