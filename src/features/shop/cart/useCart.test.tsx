import { act, create } from 'react-test-renderer';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Dispatch } from '#/core/data/operation';
import { notices } from '#/core/notices/notify';
import { api, NoResponse, type PlatformResponse } from '#/core/platform/api';
import type { Account } from '#/core/platform/records';
import { app } from '#/core/user/app';
import { signOut, startSession } from '#/core/user/session';
import type { CatalogueProduct } from '../records';
import { readProduct } from '../slices/readRecords';
import { orderOf } from './order';
import { cartOf, useCart } from './useCart';

vi.mock('#/core/storage/deviceStorage', () => ({
  device: { read: async () => null, write: async () => {}, remove: async () => {} },
}));
vi.mock('#/core/data/store', () => ({ useDispatch: () => dispatch }));

const dispatch = ((action: unknown) => typeof action === 'function' && action(dispatch)) as Dispatch;
const burger = readProduct({ id: 2, name: 'Burger', additional_options: true } as CatalogueProduct);
const signIn = (id: number) => startSession({ account: { id } as Account, token: `token ${id}` });
const soon = () => new Promise(resolve => setTimeout(resolve, 20));

const done = { status: 200, body: { success: true, cart: [], total: 5, item_count: 1 } };
let shop = 0;
afterEach(() => {
  vi.useRealTimers();
});
beforeEach(async () => {
  shop += 1;
  vi.spyOn(api, 'get').mockImplementation(async (_, token) =>
    token && token !== app.get().token ? { status: 401 } : done,
  );
  vi.spyOn(api, 'post').mockResolvedValue(done);
  await signIn(1);
});

const frames: string[] = [];
function Shop() {
  frames.push(useCart(shop)[1].status);
  return null;
}

test('the first frame of a visit does not show the cart of the last one', async () => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.spyOn(console, 'error').mockReturnValue();
  for (const _visit of [1, 2]) {
    frames.splice(0);
    await act(async () => {
      create(<Shop />);
      await soon();
    });
    expect([frames[0], frames.at(-1)]).toEqual(['loading', 'ready']);
  }
});

test('a late response after a sign-out does not end the session of the next user', async () => {
  const orders: ((response: PlatformResponse) => void)[] = [];
  const cart = cartOf(shop, dispatch, 'token 1');
  await cart.open();
  vi.spyOn(api, 'post').mockImplementation(async ({ text }) =>
    text.endsWith('/add') ? new Promise(resolve => orders.push(resolve)) : done,
  );
  for (const send of [cart.createSender(), cart.createSender()]) send(orderOf(burger, []));
  await soon();
  await signOut();
  await signIn(2);
  orders[0]?.(done);
  await soon();
  expect(notices.get().toast).toBeNull();
  expect(app.get().token).toBe('token 2');
  expect(orders).toHaveLength(1);
});

test('if the cart is slow to load, the next user gets no error about it', async () => {
  vi.useFakeTimers();
  vi.spyOn(api, 'get').mockReturnValue(new Promise(() => {}));
  cartOf(shop, dispatch, 'token 1').open();
  await vi.advanceTimersByTimeAsync(10_000);
  await signOut();
  await signIn(2);
  await vi.advanceTimersByTimeAsync(6000);
  expect(notices.get().toast).toBeNull();
});

test('a shop shows its cart although that of another shop was read at the same time', async () => {
  const visited = [shop, shop + 0.5].map(id => cartOf(id, dispatch, 'token 1'));
  await Promise.all(visited.map(cart => cart.open()));
  expect(visited.map(cart => cart.get().status)).toEqual(['ready', 'ready']);
});

test('if the cart was read again, the user gets no error about the earlier read', async () => {
  let fail = () => {};
  vi.spyOn(api, 'get').mockImplementationOnce(
    () =>
      new Promise((_, reject) => {
        fail = () => reject(new NoResponse());
      }),
  );
  const cart = cartOf(shop, dispatch, 'token 1');
  cart.open();
  await soon();
  await cart.open();
  fail();
  await soon();
  expect(notices.get().toast).toBeNull();
  expect(cart.get()).toMatchObject({ status: 'ready', item_count: 1 });
});
