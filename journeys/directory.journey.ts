import { type App, demoUsers, expect, test } from './journey';

const card = (app: App, name: string | RegExp) => app.page.getByRole('listitem', { name });
const coffeeBar = 'Welwitschia Coffee Bar, Walvis Bay';
const bakery = 'Lighthouse Bakery, Walvis Bay';
const grill = 'Marula Grill & Take-away, Swakopmund';

async function toListing(app: App) {
  await app.open('navigateMenu');
  await app.button('Swakopmund & the coast').click();
  await app.button('Food & drink').click();
  await expect(card(app, coffeeBar)).toBeVisible();
}

async function toggleTag(app: App, bar: string, tag: string) {
  await app.button(bar).click();
  await app.page.getByRole('checkbox', { name: tag, exact: true }).click();
  await app.back();
}

test('businesses can be filtered by tag, town and name, and added to the itinerary', async ({ app }) => {
  await app.startAs('selma');
  await toListing(app);
  await app.button(`Add ${coffeeBar} to my itinerary`).click();
  await expect(app.button(`Remove ${coffeeBar} from my itinerary`)).toBeVisible();

  await toggleTag(app, 'Keyword tags', 'Cakes');
  await expect(card(app, bakery)).toBeVisible();
  await expect(card(app, coffeeBar)).toBeHidden();
  await toggleTag(app, 'Location tags', 'Swakopmund');
  await expect(app.text('No listing found')).toBeVisible();
  await toggleTag(app, 'Cakes', 'Cakes');
  await expect(card(app, grill)).toBeVisible();
  await expect(card(app, coffeeBar)).toBeHidden();
  await toggleTag(app, 'Swakopmund', 'Swakopmund');
  await expect(card(app, coffeeBar)).toBeVisible();
  await app.button('Search').click();
  await app.page.getByPlaceholder('Search...').fill('GRILL');
  await expect(card(app, coffeeBar)).toBeHidden();
  await app.button('End the search').click();

  await app.tab('Take home').click();
  await expect(app.tab('Meat & fish')).toBeVisible();
  await app.tab('Eat in').click();
  await expect(app.button(`Remove ${coffeeBar} from my itinerary`)).toBeVisible();

  await app.start();
  await toListing(app);
  await expect(app.button(`Remove ${coffeeBar} from my itinerary`)).toBeVisible();
  await app.open('myItinerary');
  const itinerary = app.scene('myItinerary');
  // The heart is removed, but neither the response nor the list arrives. A second tap must not add it again.
  const { favorites } = app.platform.state;
  const given = new Set(favorites.get(demoUsers.selma.id));
  const remove = itinerary.getByRole('button', { name: `Remove ${coffeeBar} from my itinerary` });
  await expect(remove).toBeVisible();
  app.fault({ method: 'POST', path: '/api/voduzuduziz/business/favorite/*', after: true, times: 1 });
  app.fault({ path: '/api/voduzuduziz/business/favorite/list', status: 500 });
  await remove.click();
  await expect(app.text('Something went wrong')).toBeVisible();
  await expect(remove).toBeEnabled();
  app.platform.state.faults.length = 0;
  await remove.click();
  await expect(itinerary.getByText('No itinerary found')).toBeVisible();

  // Another device adds the business again.
  favorites.set(demoUsers.selma.id, given);
  await toListing(app);
  await expect(app.button(`Remove ${coffeeBar} from my itinerary`)).toBeVisible();
});

test("a heart that is still being saved can't be tapped again after a change of tab", async ({
  app,
  page,
}) => {
  await app.startAs('selma');
  await toListing(app);
  const toggle = '/api/voduzuduziz/business/favorite/*';
  app.fault({ method: 'POST', path: toggle, delay: 3000 });
  const responsePromise = page.waitForResponse(/toggle/);
  await app.button(`Add ${coffeeBar} to my itinerary`).click();
  await app.tab('Take home').click();
  await app.tab('Eat in').click();
  await expect(app.button(`Add ${coffeeBar} to my itinerary`)).toBeDisabled();
  await responsePromise;
  await expect(app.button(`Remove ${coffeeBar} from my itinerary`)).toBeVisible();
  expect(app.platform.state.requests.filter(({ path }) => path.endsWith('/toggle'))).toHaveLength(1);
});

test("the map shows the route from the user's position to a business, or says that there is none", async ({
  app,
  page,
}) => {
  await page.context().grantPermissions(['geolocation']);
  await page.context().setGeolocation({ latitude: -22.68, longitude: 14.53 });
  await app.startAs('selma');
  await toListing(app);
  const askTheWay = async () => {
    await app.button(coffeeBar).press('Enter');
    await app.dialog(coffeeBar).getByRole('button', { name: 'Get Direction' }).click();
  };
  await app.button('Show the map').click();
  await askTheWay();
  await expect(page.locator('.leaflet-overlay-pane path')).toBeVisible();
  await app.button('Close the route').click();
  await expect(app.button(grill)).toBeVisible();

  await askTheWay();
  await expect(app.button('Close the route')).toBeVisible();
  await app.back();
  await expect(app.button(grill)).toBeVisible();
  await app.back();

  // The list keeps its scroll position and its search.
  await app.button('Search').click();
  const search = page.getByPlaceholder('Search...');
  await search.fill('a');
  const last = card(app, bakery);
  await last.scrollIntoViewIfNeeded();
  const place = await last.boundingBox();
  await app.button('Show the map').click();
  await app.button('Show the list').waitFor();
  await app.back();
  await expect(search).not.toBeFocused();
  expect(await last.boundingBox()).toEqual(place);
  await search.clear();

  // After a change of tab the map shows all businesses of the new tab, even if it showed only one before.
  await app.button(`${coffeeBar} on the map`).click();
  await expect(app.button(grill)).toBeHidden();
  await app.tab('Take home').click();
  await expect(app.button(coffeeBar)).toBeHidden();
  await app.tab('Eat in').click();
  await expect(app.button(grill)).toBeVisible();

  // Without the permission the route starts at the default location, which is in the desert.
  await app.refuseLocation();
  await askTheWay();
  await expect(page.getByRole('alertdialog')).toContainText('Direction is not available.');
  await app.button('OK').click();
  await app.button('Close the route').click();
  await app.button(coffeeBar).press('Enter');
  await app.button('View').click();
  await expect(app.scene('listingDetails')).toContainText('Beans from our own roaster');
});

test('a user writes to a business twice, and can buy no more products than it has', async ({ app }) => {
  await app.startAs('selma');
  await toListing(app);
  for (const text of ['Are you open?', 'And tomorrow?']) {
    await app.button(`Message to ${coffeeBar}`).click();
    await app.dialog(`Message to ${coffeeBar}`).getByRole('textbox').fill(text);
    await app.button('Send').click();
    await expect(app.scene('chat')).toContainText(text);
    await app.back();
  }

  const toProducts = async () => {
    await app.button(coffeeBar).click();
    await app.tab('Products').click();
  };
  await toProducts();
  for (const name of ['Loyalty', 'Experiences']) await app.tab(name).click();
  await app.button('Play Video').click();
  await expect(app.page.locator('video')).toHaveCount(2);
  await app.back();
  await app.tab('Menu').click();
  // The third page has the same picture as the first, but the fourth is still the last one.
  await app.button('Page 4 of the menu').click();
  await expect(app.button('Previous')).toBeVisible();
  await expect(app.button('Next')).toHaveCount(0);
  await app.back();
  await app.tab('Products').click();
  await expect(app.button('CONTINUE TO CHECKOUT')).toBeDisabled();
  const reads = app.platform.state.requests.filter(({ path }) => path.includes('getadditionaldetail'));
  expect(reads).toHaveLength(1);
  await app.button('More Flat white').click();
  await app.button('More Cappuccino').click();
  await app.button('More Cappuccino').click();
  await app.button('CONTINUE TO CHECKOUT').dblclick();
  await expect(app.scene('checkout')).toContainText('N$ 100.00');
  await app.payWithCoins();
  await expect(app.scene('main')).toContainText('1,134.50');

  await toListing(app);
  await toProducts();
  await app.button('More Flat white').click();
  await app.button('More Flat white').click();
  await expect(app.page.getByRole('alertdialog')).toContainText('Product limit has been reached.');
});

test('a voucher is grabbed, another one is bought as a gift, and an operator is removed from the list', async ({
  app,
}) => {
  await app.startAs('selma');
  await toListing(app);
  await app.button(coffeeBar).click();
  await app.tab('Grab Vouchers').click();
  // The next tab can be pressed without scrolling the bar by hand.
  await expect(app.tab('Gift Vouchers')).toBeInViewport({ ratio: 0.5 });
  await app.button('Your tenth flat white').click();
  await app.button('GRAB THIS VOUCHER').click();
  await expect(app.page.getByRole('alertdialog')).toContainText('is yours');
  await app.button('OK').click();

  await app.tab('Gift Vouchers').click();
  await app.button('Ten coffees').click();
  await app.button('GIFT THIS VOUCHER').click();
  await app.page.getByPlaceholder('Select Contacts or Add Phone Number').fill('0811234567');
  await app.page.getByPlaceholder('Description').fill('For your mornings');
  await app.button('NEXT').click();
  await expect(app.scene('checkout')).toContainText('Ten coffees');
  await app.payWithCoins();
  expect(app.platform.state.outbox[0]?.text).toContain('For your mornings');

  await app.open('myOperator');
  await app.button('Kalahari Tours').click();
  const operator = app.scene('operatorWebView');
  await expect(operator.frameLocator('iframe').getByText('Tell us where')).toBeVisible();
  await app.button('Remove Kalahari Tours').click();
  await expect(app.scene('myOperator')).toContainText('Namib Balloons');
  await expect(app.scene('myOperator')).not.toContainText('Kalahari Tours');
});
