import type { Route } from '@playwright/test';
import { demoUsers } from '../local-platform/demoUsers';
import { type App, expect, stopClock, test } from './journey';

const { selma } = demoUsers;
const businesses = '**/api/ecommerce/v2/businesses?**';

const shopNamed = ({ platform }: App, name: string) => {
  const shop = platform.state.shops.find(known => known.name.startsWith(name));
  if (!shop) throw new Error(`There is no ${name}`);
  return shop;
};
const cartAt = (app: App, name: string) =>
  app.platform.state.carts.find(({ business_id }) => business_id === shopNamed(app, name).id)?.items ?? [];

async function openShop(app: App, name: string) {
  await app.startAs('selma');
  await app.open('shopProduct', { selectedBusinessId: shopNamed(app, name).id });
  await app.button(/^Add /).first().waitFor();
}

/** Adds a product without options, which isn't in the cart yet. */
async function order(app: App, product: string, shelf?: string) {
  if (shelf) await app.tab(shelf).click();
  await app.button(`Add ${product}`).click();
  await app.button(`More ${product}`).click();
  await app.button('ADD TO CART').click();
  await expect(app.dialog('Customise Your Order')).toHaveCount(0);
}

test('shops can be filtered by town, tag and category, also on the second page', async ({ app, page }) => {
  await page.addInitScript(() => {
    localStorage.setItem('selectedLocation', '[{"id":1,"name":"Aranos"}]');
  });
  await app.startAs('selma');
  await app.open('shop', { selectedShopMainMenu: 'STORE' });
  await expect(page.getByText('VelmoStore')).toBeVisible();
  await app.button('Location: Aranos').click();
  // Aranos was chosen in another scene and has no shops.
  await page.getByRole('checkbox', { name: 'Aranos' }).click();
  await page.getByRole('checkbox', { name: 'Windhoek' }).click();
  await page.getByRole('checkbox', { name: 'Swakopmund' }).click();
  await app.button('DONE').click();
  await app.button('FILTERS').click();
  await app.button('ADD KEYWORD TAGS').click();
  await page.getByRole('checkbox', { name: 'Family' }).click();
  await page.getByRole('checkbox', { name: 'Repairs' }).click();
  await app.button('DONE').click();
  await app.button('FILTER RESULTS').click();

  const { shops } = app.platform.state;
  const expected = shops.filter(
    ({ type, town, velmo_tags }) =>
      type === 'STORE' &&
      /Windhoek|Swakopmund/.test(town.name) &&
      velmo_tags?.some(({ tag_name }) => /Family|Repairs/.test(tag_name)),
  );
  expect(expected.length).toBeGreaterThan(10);
  const last = page.getByText(expected.at(-1)?.name ?? '');
  await expect(async () => {
    await app
      .button(/to my favourites$/)
      .last()
      .scrollIntoViewIfNeeded();
    await expect(last).toBeVisible({ timeout: 100 });
  }).toPass();
  // When the user returns from a shop, the list is where it was.
  const open = expected.findLast(({ closed }) => !closed)?.name ?? '';
  await app.button(open).click();
  await app.scene('shopProduct').getByRole('button', { name: 'Back' }).click();
  await expect(app.button(open)).toBeInViewport();

  await app.tab('Cars').click();
  await expect(app.button(/Bicycles/)).toHaveCount(0);
  await expect(app.button(/Car Wash|Garage|Fuel Station/).first()).toBeVisible();
});

test('fast typing shows the results of the last text, and removing a favourite updates the list', async ({
  app,
  page,
}) => {
  await app.startAs('selma');
  await app.open('shop', { selectedShopMainMenu: 'EATS' });
  await app.button('Add Bakery am Markt to my favourites').click();
  await app.button('Remove Bakery am Markt from my favourites').waitFor();
  await app.button('My favourites').click();
  await app
    .dialog('My Favourites')
    .getByRole('button', { name: /^Remove/ })
    .click();
  await expect(app.text('No favorite shop found')).toBeVisible();
  await app.back();
  await expect(app.button('Add Bakery am Markt to my favourites')).toBeVisible();

  await app.button('Search').click();
  const late = new Promise<Route>(resolve => page.route(businesses, resolve, { times: 1 }));
  await page.getByPlaceholder('Search').fill('ba');
  const held = await late;
  await page.getByPlaceholder('Search').fill('kudu');
  await app.dialog('Search').getByRole('button', { name: /^Kudu/ }).first().waitFor();
  await held.continue();
  await expect(app.dialog('Search').getByRole('button', { name: 'Bakery am Markt' })).toHaveCount(0);
});

test('the heart of a shop shows what is stored, even after a lost response or a change on another device', async ({
  app,
}) => {
  const { favoriteShops } = app.platform.state;
  const bakery = shopNamed(app, 'Bakery am Markt').id;
  favoriteShops.set(selma.id, new Set([bakery]));
  await app.startAs('selma');
  await app.open('shop', { selectedShopMainMenu: 'EATS' });
  const [addHeart, removeHeart] = [
    app.button('Add Bakery am Markt to my favourites'),
    app.button('Remove Bakery am Markt from my favourites'),
  ];
  // The response is lost and the real state can't be loaded, so the next tap loads it before any change.
  app.fault({ path: '/api/ecommerce/business/favourite', after: true, times: 1 });
  app.fault({ path: '/api/ecommerce/businesses/favourited', status: 500, times: 1 });
  await removeHeart.click();
  await expect(app.text('Something went wrong')).toBeVisible();
  await removeHeart.click();
  await expect(addHeart).toBeVisible();
  expect([...(favoriteShops.get(selma.id) ?? [])]).toEqual([]);

  favoriteShops.set(selma.id, new Set([bakery]));
  await app.button('Bakery am Markt').click();
  await expect(app.scene('shopProduct')).toBeVisible();
  await app.back();
  await expect(removeHeart).toBeVisible();
});

test('a burger is ordered with options, changed in the cart, and paid for collection', async ({
  app,
  page,
}) => {
  await openShop(app, 'Kudu Grill');
  const added = new Promise<Route>(resolve => page.route('**/cart/add', resolve, { times: 1 }));
  await app.tab('Drinks').click();
  await app.button('Add Cola').click();
  await app.button('More Cola').click();
  await app.button('ADD TO CART').click();
  const cola = await added;
  await app.back();
  await app.tab('Burgers').click();
  // A tap on the text opens the product too.
  await page.getByRole('listitem', { name: 'Cheese burger' }).click();
  // The late response for the cola doesn't close the burger.
  await cola.continue();
  await expect(app.text('It is in your cart.')).toBeVisible();
  await app.button('ADD TO CART').click();
  await expect(app.text('Please select: Your patty')).toBeVisible();
  await app.button('OK').click();
  await page.getByRole('radio', { name: /^Kudu/ }).click();
  await app.text('Make it a meal').click();
  await app.button('More Bacon').click();
  await app.button('More Bacon').click();
  await page.getByRole('checkbox', { name: /^Mushroom/ }).click();
  await app.button('ADD TO CART').click();
  // 79 + 25 + 35 + 2 x 18.50 + 15, and 18 for the cola.
  await expect(app.text('Total cost: N$ 209')).toBeVisible();

  await app.button('SHOW CART').click();
  await app
    .dialog('Your Cart')
    .getByRole('button', { name: /^Cheese burger/ })
    .click();
  await expect(page.getByRole('radio', { name: /^Kudu/ })).toBeChecked();
  await expect(page.getByRole('switch', { name: 'Make it a meal' })).toBeChecked();
  await expect(page.getByRole('checkbox', { name: /^Mushroom/ })).toBeChecked();
  await expect(page.getByRole('group', { name: 'Bacon' })).toHaveText('2');
  await app.button('Less Bacon').click();
  await app.button('UPDATE CART').click();
  await expect(app.text('Total cost: N$ 190.5')).toBeVisible();

  const collect = async () => {
    await app.button('CONTINUE').click();
    await page.getByRole('radio', { name: 'Self Collection' }).click();
    await app.button('CONTINUE TO CHECKOUT').click();
    await expect(app.scene('checkout')).toContainText('Cheese burger');
  };
  await collect();
  await app.back();
  await expect(app.text('Total items: 2')).toBeVisible();
  await collect();
  await app.payWithCoins();
  await expect(app.text('1,044.00')).toBeVisible();
  expect(cartAt(app, 'Kudu Grill')).toEqual([]);
});

test('the cart always shows what the platform has stored, even after a lost response', async ({
  app,
  page,
}) => {
  await openShop(app, 'Bakery am Markt');
  const quantities = () => cartAt(app, 'Bakery am Markt').map(({ quantity }) => quantity);
  await order(app, 'Baguette');
  for (let tap = 0; tap < 10; tap += 1) await app.button('Add Baguette').click();
  await expect(app.text('Total items: 11')).toBeVisible();
  expect(quantities()).toEqual([11]);
  // A tap on the number reaches the product below it.
  await page.getByLabel('11 in your cart').click();
  await app.dialog('Customise Your Order').waitFor();
  await app.back();

  const open = () =>
    page
      .getByRole('listitem', { name: 'Baguette' })
      .getByRole('button', { name: /^Baguette/ })
      .click();
  await open();
  await app.button('More Baguette').click();
  await app.field('Special instructions').fill('No nuts');
  await app.back();
  await open();
  await expect(app.field('Special instructions')).toHaveValue('');
  await app.back();
  await expect(page.getByLabel('11 in your cart')).toBeVisible();

  app.fault({
    path: `/api/ecommerce/${shopNamed(app, 'Bakery am Markt').id}/cart/add`,
    after: true,
    drop: true,
    times: 1,
  });
  await order(app, 'Rye bread');
  await expect(app.text('Total items: 12')).toBeVisible();
  expect(quantities()).toEqual([11, 1]);

  const nothingSent = app.text(/^There is no connection, so nothing was sent/);
  await page.context().setOffline(true);
  await app.button('Add Baguette').click();
  await expect(nothingSent).toBeVisible();
  await expect(app.text('Total items: 12')).toBeVisible();
  await app.button('CONTINUE').click();
  await expect(app.text("Your cart can't be shown.")).toBeVisible();
  await page.context().setOffline(false);
  await expect(app.text('Total items: 12')).toBeVisible();

  await app.button('SHOW CART').click();
  let removals = 0;
  page.on('request', request => {
    removals += Number(request.url().endsWith('/remove'));
  });
  const remove = app.button('Remove Baguette');
  await remove.click({ trial: true });
  const { x, y } = (await remove.boundingBox()) ?? { x: 0, y: 0 };
  await stopClock(page);
  await page.mouse.click(x + 20, y + 20);
  await expect(remove).toHaveCount(0);
  // The next line has moved under the finger.
  await page.mouse.click(x + 20, y + 20);
  await page.clock.resume();
  await app.button('CLEAR MY CART').click();
  await expect(app.dialog('Your Cart').getByRole('button', { name: 'CONTINUE' })).toBeDisabled();
  expect(quantities()).toEqual([]);
  expect(removals).toBe(1);
});

test('a user can go back while a change of the cart hangs, and is told after the return', async ({ app }) => {
  await openShop(app, 'Kudu Grill');
  await order(app, 'Cola', 'Drinks');
  await app.tab('All').click();
  await app.holdBack('**/cart/**');
  // Scrolling moves the title, so wait until nothing moves: otherwise the click may miss the button.
  await app.button('Add Cola').scrollIntoViewIfNeeded();
  await app.button('Add Cola').click();
  // Scrolling up shows the title with the Back button, and scrolling down hides it.
  let distance = 300;
  await expect(async () => {
    distance = -distance;
    await app.page.mouse.wheel(0, distance);
    await expect(app.button('Back')).not.toBeInViewport({ timeout: 1000 });
  }).toPass();
  await app.button('CONTINUE').click();
  await expect(app.page.getByRole('progressbar', { name: 'Loading' })).toBeVisible();
  await app.button('Back').click();
  await expect(app.scene('shopProduct')).toHaveCount(0);
  await app.open('shopProduct', { selectedBusinessId: shopNamed(app, 'Kudu Grill').id });
  await expect(app.text('Loading your cart...')).toBeVisible();
  await app.page.clock.runFor(15_000);
  await expect(app.text('Your last changes may be missing.')).toBeVisible();
});

test('a change of the cart on another device is shown before paying', async ({ app, page }) => {
  await openShop(app, 'Kudu Grill');
  await order(app, 'Cola', 'Drinks');
  await app.button('CONTINUE').click();
  await page.getByRole('radio', { name: 'Self Collection' }).click();
  for (const item of cartAt(app, 'Kudu Grill')) item.quantity = 12;
  await app.button('CONTINUE TO CHECKOUT').click();
  const cart = app.dialog('Your Cart');
  await expect(cart.getByRole('button', { name: /^Cola/ })).toContainText('12x');
  await expect(cart).toContainText('Delivery cost:FREE');
  await expect(app.scene('checkout')).toHaveCount(0);
  await cart.getByRole('button', { name: 'CONTINUE TO CHECKOUT' }).click();
  await expect(app.scene('checkout')).toContainText('12 x Cola');
});

test('an order can be delivered to a new address that was chosen on the map', async ({ app, page }) => {
  await openShop(app, 'Kudu Grill');
  await order(app, 'Spare ribs', 'From the fire');
  await app.button('CONTINUE').click();
  const next = app.button('CONTINUE TO CHECKOUT');
  const expectMessage = async (text: string | RegExp) => {
    await expect(app.text(text)).toBeVisible();
    await app.button('OK').click();
  };
  await next.click();
  await expectMessage('Please select delivery Option');
  await page.getByRole('radio', { name: 'Delivery', exact: true }).click();
  await next.click();
  await expectMessage('Please select delivery area');
  await app.button(/DELIVERY AREA/).click();
  await app.button(/^Eros/).click();
  await next.click();
  await expectMessage(/^Please set your delivery address/);

  await app.button('CHOOSE ON MAP').click();
  await expectMessage('Please input your address first');
  await app.field('Apt, Unit, House #, Street name').fill('Behind the old mill');
  await app.field('Suburb').fill('Eros');
  await app.field('Town').fill('Windhoek');
  app.fault({ path: '/maps/api/geocode/json', status: 500, times: 1 });
  await app.button('CHOOSE ON MAP').click();
  await app.button('TRY AGAIN').waitFor();
  // The failed search isn't repeated when the connection returns, because it would move the map.
  await page.context().setOffline(true);
  await expect(app.text('No Internet Connection')).toBeVisible();
  await page.context().setOffline(false);
  await expect(app.text('No Internet Connection')).toBeHidden();
  await app.button('TRY AGAIN').click();
  await app.button('Show where I am').click();
  await expect(app.text('Location permission denied')).toBeVisible();
  const map = app.dialog('Pin Address').locator('.leaflet-container');
  await map.focus();
  await page.keyboard.press('ArrowUp');
  await expect(app.button('USE THIS LOCATION')).toBeDisabled();
  await app.back();
  await expect(app.button('SAVE THIS ADDRESS')).toHaveCount(0);
  const pin = async () => {
    await app.button('CHOOSE ON MAP').click();
    await map.focus();
    // Zoom in step by step until the map shows the streets.
    await expect(async () => {
      await page.keyboard.press('=');
      await expect(app.button('USE THIS LOCATION')).toBeEnabled({ timeout: 300 });
    }).toPass();
    await app.button('USE THIS LOCATION').click();
  };
  await pin();
  await expect(app.button('SAVE THIS ADDRESS')).toBeVisible();
  await app.field('Apt, Unit, House #, Street name').fill('Behind the new mill');
  await expect(app.button('SAVE THIS ADDRESS')).toHaveCount(0);
  await pin();

  await app.field('ADD A MESSAGE').fill('Ring twice');
  await app.back();
  await app.button('CONTINUE').click();
  await next.click();
  const name = app.dialog('Name this location');
  await name.getByRole('textbox').fill('Mill');
  // The address is saved, but neither the response nor the list of addresses arrives.
  app.fault({ path: '/api/ecommerce/useraddress/save', after: true, times: 1 });
  app.fault({ path: '/api/ecommerce/v2/deliveryinfo', status: 500, times: 1 });
  await app.button('CONFIRM').click();
  await expect(app.text('Something went wrong')).toBeVisible();
  await next.click();
  await app.button('CONFIRM').click();
  await expect(page.getByRole('radio', { name: /^Mill/ })).toBeChecked();
  await expect(app.field('ADD A MESSAGE')).toHaveValue('Ring twice');
  await expect(app.text('Delivery cost: N$ 37.5')).toBeVisible();
  await app.button('ADD NEW ADDRESS').click();
  await app.back();
  await app.button('CONTINUE').click();
  await page.getByRole('radio', { name: /^Mill/ }).click();
  await next.click();
  await expect(app.scene('checkout')).toContainText('Delivery to Mill');
  await app.payWithCoins();
  await expect(app.text('1,052.00')).toBeVisible();
  expect(app.platform.state.deliveryAddresses).toMatchObject([
    { user_id: selma.id, line_1: 'Behind the new mill' },
  ]);
});

test("each shop has its own cart, a shop without products says so, and a closed one can't be opened", async ({
  app,
  page,
}) => {
  await openShop(app, 'Kudu Grill');
  await order(app, 'Cola', 'Drinks');
  await app.open('shopProduct', { selectedBusinessId: shopNamed(app, 'Craft Centre').id });
  await expect(app.text('No products found')).toBeVisible();
  await expect(app.scene('shopProduct').getByText(/Your cart is empty/)).toBeVisible();

  await app.button('More').click();
  await app.button('Chat').click();
  await app.scene('chat').waitFor();
  await app.back();
  await app.back();
  await expect(app.text('Total items: 1')).toBeVisible();
  await app.back();

  await app.tab('Pay').click();
  await app.button('MERCHANTS').click();
  await page.getByRole('listitem', { name: 'Bakery am Markt' }).getByRole('button').click();
  await app.button('Shop').click();
  await expect(app.button('Add Baguette')).toBeVisible();
  await expect(app.scene('shopProduct').getByRole('heading', { name: 'Bakery am Markt' })).toBeVisible();

  await app.open('shop', { selectedShopMainMenu: 'EATS' });
  const closed = app.platform.state.shops.find(shop => shop.closed && shop.type === 'EATS');
  await expect(app.button(`${closed?.name}. Opens at ${closed?.opens_at}`)).toBeDisabled();
});
