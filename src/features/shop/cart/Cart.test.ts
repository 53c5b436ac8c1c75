import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Outcome } from '#/core/data/operation';
import { notices } from '#/core/notices/notify';
import type { CartLine, CatalogueProduct, ShopCart } from '../records';
import { readProduct } from '../slices/readRecords';
import { Cart, quantityOf } from './Cart';
import { type Order, orderOf } from './order';

const bread = readProduct({ id: 8, name: 'Bread' } as CatalogueProduct);
const cake = { ...bread, id: 9, name: 'Cake' };
const burger = { ...bread, id: 10, name: 'Burger', additional_options: true };

const failed: Outcome<never> = { kind: 'failed', message: 'No answer' };
const unsent: Outcome<never> = { kind: 'refused', message: 'Not sent', status: 0 };

/** A stand-in for the platform's cart. It always works, but the connection to it can fail. */
function till() {
  let held: CartLine[] = [];
  let lastKey = 0;
  const faults = { put: 0, read: 0, isOffline: false };
  /** What the next responses wait for. */
  const delays: Promise<unknown>[] = [];
  const writeDelays: Promise<unknown>[] = [];
  const sent: number[] = [];
  const soon = () => new Promise(resolve => setTimeout(resolve));
  const cart = new Cart({
    async read(): Promise<Outcome<ShopCart>> {
      await soon();
      if (faults.isOffline || faults.read-- > 0) return failed;
      const item_count = held.reduce((sum, { quantity }) => sum + quantity, 0);
      const data = { cart: held, total: item_count, item_count };
      await delays.shift();
      return { kind: 'ok', data };
    },
    async put({ product, quantity, instruction }: Order, key = `line ${++lastKey}`) {
      await soon();
      if (faults.isOffline) return unsent;
      const line = { key, product_id: product.id, name: product.name, quantity, instruction };
      const others = held.filter(other => other.key !== key);
      held = quantity ? [...others, { ...line, variants: [], modifiers: [] }] : others;
      sent.push(quantity);
      await writeDelays.shift();
      return faults.put-- > 0 ? failed : { kind: 'ok', data: null };
    },
    async remove(key) {
      held = held.filter(line => line.key !== key);
      return { kind: 'ok', data: null };
    },
    async clear() {
      held = [];
      return { kind: 'ok', data: null };
    },
  });
  return { cart, faults, delays, writeDelays, sent, held: () => held };
}

let shop: ReturnType<typeof till>;
afterEach(() => {
  vi.useRealTimers();
  notices.set({ dialogs: [] });
});
beforeEach(async () => {
  shop = till();
  await shop.cart.read();
});

const order = (product: CatalogueProduct): Order => ({ ...orderOf(product, []), quantity: 1 });
const quantities = () => shop.held().map(({ name, quantity }) => [name, quantity]);
const agrees = () => expect(shop.cart.get().cart).toEqual(shop.held());

test('quick taps on several products are all counted, and sent in few requests', async () => {
  await Promise.all([bread, cake].map(product => shop.cart.createSender()(order(product))));
  const taps = Array.from({ length: 10 }, () => shop.cart.addOne(bread));
  await Promise.all([...taps, shop.cart.addOne(cake)]);
  expect(quantities()).toEqual([
    ['Bread', 11],
    ['Cake', 2],
  ]);
  expect(shop.sent.length).toBeLessThan(6);
  expect(shop.cart.get().changes).toEqual([]);
  agrees();
});

test('an order is in the cart once, although its response was lost', async () => {
  shop.faults.put = 1;
  expect(await shop.cart.createSender()(order(burger))).toBe(true);
  expect(quantities()).toEqual([['Burger', 1]]);
  agrees();
});

test('if the response to a tap is lost, a message says that the product is in the cart', async () => {
  shop.faults.put = 1;
  await shop.cart.addOne(bread);
  expect(quantities()).toEqual([['Bread', 1]]);
  expect(notices.get().toast?.text).toBe('It is in your cart.');
});

test('the success of the next change does not hide that a tap has failed', async () => {
  await shop.cart.createSender()(order(bread));
  shop.faults.isOffline = true;
  const tap = shop.cart.addOne(bread);
  const next = shop.cart.createSender()(order(cake));
  await tap;
  shop.faults.isOffline = false;
  expect(await next).toBe(true);
  expect(notices.get().dialogs).toMatchObject([{ message: 'Your last changes may be missing.' }]);
});

test('without a connection the cart stays visible', async () => {
  await shop.cart.addOne(bread);
  shop.faults.isOffline = true;
  await shop.cart.addOne(bread);
  expect(await shop.cart.createSender()(order(burger))).toBe(false);
  expect(shop.cart.get()).toMatchObject({ status: 'ready', item_count: 1 });
  agrees();
});

test("a retry doesn't add a second line, but a new order does", async () => {
  shop.faults.put = 1;
  shop.faults.read = 1;
  const send = shop.cart.createSender();
  expect(await send(order(burger))).toBe(false);
  expect(await send({ ...order(burger), quantity: 2 })).toBe(true);
  expect(quantities()).toEqual([['Burger', 2]]);
  expect(await shop.cart.createSender()(order(burger))).toBe(true);
  expect(shop.held()).toHaveLength(2);
  agrees();
});

test("an order from before the cart was loaded is added to the product's existing line", async () => {
  await shop.cart.createSender()({ ...order(bread), quantity: 3, instruction: 'No nuts, allergy' });
  const unseen = order(bread);
  shop.faults.put = 1;
  const send = shop.cart.createSender();
  await send(unseen);
  expect(await send(unseen)).toBe(true);
  expect(quantities()).toEqual([['Bread', 4]]);
  expect(shop.held()).toMatchObject([{ instruction: 'No nuts, allergy' }]);
  await shop.cart.createSender()({ ...unseen, instruction: 'Sliced' });
  expect(shop.held()).toMatchObject([{ instruction: 'Sliced' }]);
});

test('a line with quantity 0 is removed, even if the response is lost', async () => {
  await shop.cart.createSender()(order(burger));
  const [line] = shop.held();
  const nothing = { ...order(burger), key: line?.key, quantity: 0 };
  shop.faults.put = 1;
  expect(await shop.cart.createSender()(nothing)).toBe(true);
  expect(notices.get().toast?.text).toMatch(/^Done/);
  expect(await shop.cart.createSender()(nothing)).toBe(true);
  expect(shop.sent).toEqual([1, 0]);
  agrees();
});

test("nothing is ordered while the cart can't be read, and a failed read doesn't empty it", async () => {
  await shop.cart.createSender()(order(bread));
  shop.faults.read = 2;
  await shop.cart.read();
  expect(shop.cart.get().cart).toHaveLength(1);
  await shop.cart.addOne(bread);
  expect(quantities()).toEqual([['Bread', 1]]);
});

test("checkout can't continue with a cart that may be out of date", async () => {
  await shop.cart.createSender()(order(bread));
  const [line] = shop.held();
  shop.faults.read = 2;
  expect(await shop.cart.remove(line?.key ?? '')).toBe(true);
  expect(shop.cart.get().status).toBe('failed');
  expect(await shop.cart.read()).toBeNull();
  expect(await shop.cart.read()).toEqual([]);
  agrees();
});

const hang = () => new Promise(resolve => setTimeout(resolve, 200_000));

test('a new visit shows the cart at once although a read of the last visit hangs, also when that ends', async () => {
  vi.useFakeTimers();
  shop.delays.push(hang());
  shop.cart.read();
  await vi.advanceTimersByTimeAsync(100);
  shop.cart.open();
  shop.cart.createSender()(order(bread));
  await vi.advanceTimersByTimeAsync(100);
  expect(shop.cart.get().status).toBe('ready');
  await vi.advanceTimersByTimeAsync(200_000);
  expect(quantities()).toEqual([['Bread', 1]]);
  agrees();
});

test.each([
  ['one change hangs', 'writeDelays', 1, ['Bread', 'Burger'], 'Your last changes may be missing.'],
  ['one read hangs', 'delays', 1, ['Bread', 'Cake', 'Burger'], undefined],
  ['all reads hang', 'delays', 2, ['Bread', 'Burger'], 'Your last changes may be missing.'],
] as const)(
  'if %s during a visit, the next one has a working cart after 15 seconds',
  async (_, delays, count, names, told) => {
    vi.useFakeTimers();
    for (let number = 0; number < count; number += 1) shop[delays].push(hang());
    shop.cart.createSender()(order(bread));
    await vi.advanceTimersByTimeAsync(100);
    shop.cart.createSender()(order(cake));
    shop.cart.open();
    await vi.advanceTimersByTimeAsync(5000);
    // The user leaves and returns once more, but has already waited for five seconds.
    shop.cart.open();
    await vi.advanceTimersByTimeAsync(10_100);
    expect(shop.cart.get().status).toBe('ready');
    shop.cart.createSender()(order(burger));
    await vi.advanceTimersByTimeAsync(100);
    agrees();
    expect(notices.get().dialogs[0]?.message).toBe(told);
    await vi.advanceTimersByTimeAsync(200_000);
    expect(shop.held().map(({ name }) => name)).toEqual(names);
    agrees();
  },
);

test('on a slow connection the next visit waits until all changes of the last one are sent', async () => {
  vi.useFakeTimers();
  const names = ['Bread', 'Cake', 'Pie', 'Roll'];
  for (const name of names) {
    shop.writeDelays.push(new Promise(resolve => setTimeout(resolve, 6000 * (shop.writeDelays.length + 1))));
    shop.cart.createSender()(order({ ...bread, id: names.indexOf(name), name }));
  }
  shop.cart.open();
  await vi.advanceTimersByTimeAsync(25_000);
  expect(shop.held().map(({ name }) => name)).toEqual(names);
  expect(notices.get().dialogs).toEqual([]);
  agrees();
});

test("a tap isn't sent twice if it was made while the taps of the last visit were being sent", async () => {
  for (const product of [bread, cake]) await shop.cart.createSender()(order(product));
  vi.useFakeTimers();
  const seconds = (time: number) => new Promise(resolve => setTimeout(resolve, time * 1000));
  shop.writeDelays.push(seconds(1), seconds(2), hang());
  shop.cart.addOne(bread);
  await vi.advanceTimersByTimeAsync(100);
  shop.cart.addOne(cake);
  shop.cart.addOne(bread);
  shop.cart.open();
  await vi.advanceTimersByTimeAsync(1500);
  shop.cart.addOne(bread);
  await vi.advanceTimersByTimeAsync(300_000);
  expect(Object.fromEntries(quantities())).toEqual({ Bread: 4, Cake: 2 });
});

test('a cart that takes longer than 15 seconds to load is shown when it arrives', async () => {
  vi.useFakeTimers();
  shop.delays.push(hang());
  shop.cart.read();
  await vi.advanceTimersByTimeAsync(16_000);
  expect(shop.cart.get().status).toBe('failed');
  expect(notices.get().toast?.text).toBe('Something went wrong');
  await vi.advanceTimersByTimeAsync(200_000);
  expect(shop.cart.get().status).toBe('ready');
});

test('a tap that is still being sent at the next visit is not shown without the rest of the cart', async () => {
  await shop.cart.createSender()({ ...order(bread), quantity: 2 });
  const tap = shop.cart.addOne(bread);
  const shown = () => quantityOf(shop.cart.get(), bread);
  expect(shown()).toBe(3);
  const opening = shop.cart.open();
  expect(shown()).toBe(0);
  await Promise.all([tap, opening]);
  expect(shown()).toBe(3);
});

test('at most 1000 pieces of a product can be ordered', async () => {
  await shop.cart.createSender()({ ...order(bread), quantity: 1000 });
  await shop.cart.addOne(bread);
  expect(quantities()).toEqual([['Bread', 1000]]);
  expect(notices.get().dialogs).toMatchObject([{ message: 'Product limit has been reached.' }]);
});
