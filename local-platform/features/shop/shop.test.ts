/*
 * Runs the shop from search to payment as a signed-in user: filtering shops, filling a cart with
 * options, refusing bad orders, paying and delivering. The helpers at the top share one grill that
 * is open and one set of choices for its first burger, so the expected amount of 392 for two
 * burgers comes back in several tests. Each test starts with a fresh platform and a new sign-in.
 */
import { beforeEach, expect, test } from 'vitest';
import type { CartLine, CatalogueProduct } from '#/features/shop/records';
import { demoPin, demoUsers } from '../../demoUsers';
import { Platform } from '../../platform';
import { caller } from '../../testing';
import { features } from '..';

const platform = new Platform(features);
let selma: Awaited<ReturnType<ReturnType<typeof caller>['signIn']>>;

// The reset has to come first, so that Selma signs in to the state that the test will use.
beforeEach(async () => {
  platform.reset();
  selma = await caller(platform).signIn(demoUsers.selma);
});

/**
 * Read while the module loads, before any reset, so the state must be seeded as soon as the
 * platform is built. Only the id of the grill is kept, and it has to mean the same shop after each
 * reset.
 */
const isOpen = platform.state.shops.filter(({ closed }) => !closed);
const grill = isOpen.find(({ category }) => category.description === 'Grills')?.id as number;

/**
 * Posts when there is a body, even an empty object, and otherwise gets.
 */
const ask = async (path: string, body?: object) => {
  const response = await (body ? selma.post(path, body) : selma.get(path));
  return response.body;
};
const readCart = () => ask(`/api/ecommerce/${grill}/cart`);

/**
 * Without filters the first product is the first one on the first shelf of a grill, the cheese
 * burger at 79.
 */
async function burger(): Promise<CatalogueProduct> {
  const { data } = await ask('/api/ecommerce/v2/products', { business_id: grill, category: '', search: '' });
  return data.data[0];
}

/**
 * Option 12 is the kudu patty, 21 the meal, 32 the bacon, and 41 and 42 are two sauces. The sauces
 * carry no quantity, because a CHECKBOX option counts once.
 */
const choices = {
  variants: [
    { id: 1, selected_option_id: 12 },
    { id: 2, selected_option_id: 21 },
  ],
  modifiers: [
    { id: 3, selected_options: [{ id: 32, quantity: 2 }] },
    { id: 4, selected_options: [{ id: 41 }, { id: 42 }] },
  ],
};

/**
 * The item is spread last, so a test can replace the quantity, the choices or even the product.
 */
const add = async (item: object = {}) =>
  ask(`/api/ecommerce/${grill}/cart/add`, {
    product_id: (await burger()).id,
    quantity: 2,
    ...choices,
    ...item,
  });

test.each(['EATS', 'STORE'])('%s has three pages, with open and closed shops', async shop_type => {
  const { data } = await ask('/api/ecommerce/v2/businesses?page=3', { shop_type });
  expect(data.data).toHaveLength(10);
  expect(new Set(data.data.map(({ closed }: { closed: boolean }) => closed)).size).toBe(2);
});

test('the price of a burger includes its options, and the cart keeps them', async () => {
  await add();
  const cart = await readCart();
  // 79 for the burger, 25 for the patty, 35 for the meal, 2 x 18.50 for bacon, 20 for sauces; times two.
  expect(cart).toMatchObject({ total: 392, item_count: 2, cart: [{ quantity: 2, amount: 392 }] });
  const [line] = cart.cart as CartLine[];
  expect(line?.modifiers).toMatchObject(choices.modifiers);
  // The whole line goes back, including its name and amount, which the server doesn't read.
  // Quantity 0 removes it.
  await ask(`/api/ecommerce/${grill}/cart/item/${line?.key}/update`, { ...line, quantity: 0 });
  expect(await readCart()).toMatchObject({ total: 0, item_count: 0, cart: [] });
});

// Option 51 is a coffee size, no product has the id 1, and a burger can't be ordered without a
// patty.
test.each([
  ['an option of another product', { variants: [{ id: 1, selected_option_id: 51 }] }],
  ['an unknown product', { product_id: 1 }],
  ['no choice where one is needed', { variants: [] }],
  ['half a burger', { quantity: 0.5 }],
])('refuses an order with %s', async (_, item) => {
  expect(await add(item)).toMatchObject({ success: false, message: expect.any(String) });
  expect(await readCart()).toMatchObject({ item_count: 0 });
});

test('refuses an order at a closed shop', async () => {
  const closed = platform.state.shops.find(known => known.closed);
  // The empty body doesn't matter: the shop is checked before the item is read.
  const response = await ask(`/api/ecommerce/${closed?.id}/cart/add`, {});
  expect(response.message).toMatch(/is closed/);
});

test('a payment removes only the paid items from the cart', async () => {
  await add();
  const info = { business_id: grill, delivery_type: 'COLLECT', products: [] };
  const { data, checkout } = await ask('/api/ecommerce/v2/cartinfo', info);
  expect(checkout.at(-1)).toMatchObject({ type: 'TOTAL', amount: 392 });
  // Added after the quote and before the payment, so this line isn't among the paid ones and must
  // be the one item left.
  await add({ quantity: 1 });
  const { accounts } = (await ask('/api/wallet/payment/methods')).data;
  const payment = { method: 'account', account_id: accounts[0].id, pin: demoPin };
  const paid = await ask('/api/wallet/3ds/pay', { payment, amount: 392, products: [data] });
  expect(paid).toMatchObject({ success: true });
  expect(await readCart()).toMatchObject({ item_count: 1 });
});

test('delivers only to an address of the same user, and charges the fee of its area', async () => {
  await add();
  const { data: offer } = await ask('/api/ecommerce/v2/deliveryinfo', { business_id: grill, amount: 392 });
  const [route] = offer.delivery_routes;
  const { data: home } = await ask('/api/ecommerce/useraddress/save', {
    nickname: 'Home',
    line_1: '12 Acacia Street',
    line_2: 'Eros',
    line_3: 'Windhoek',
    latitude: -22.56,
    longitude: 17.06,
    location_id: route.location_id,
  });
  const delivery = {
    business_id: grill,
    delivery_type: 'DELIVERY',
    location_id: route.location_id,
    user_address_id: home.id,
  };
  const { checkout } = await ask('/api/ecommerce/v2/cartinfo', delivery);
  // The first route costs 25, so the total here is 417.
  expect(checkout.at(-1).amount).toBe(392 + route.amount);
  const anil = await caller(platform).signIn(demoUsers.anil);
  // Anil needs something in his own cart. Otherwise the request would fail because the cart is
  // empty, and not because the address belongs to Selma.
  await anil.post(`/api/ecommerce/${grill}/cart/add`, {
    product_id: (await burger()).id,
    quantity: 1,
    ...choices,
  });
  expect((await anil.post('/api/ecommerce/v2/cartinfo', delivery)).body.success).toBe(false);
});
