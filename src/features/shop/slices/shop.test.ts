import { expect, test, vi } from 'vitest';
import { configureStore } from '#/app/store';
import { fetchFavourite, getFavoriteBusinesses } from './shop';
import { getCartList, getProductList, getSingleShop } from './shopProduct';

const { dispatch } = configureStore();
const answer = (body: object) => vi.stubGlobal('fetch', async () => Response.json(body));

test.each([
  [true, false, true],
  [0, true, false],
  ['1', false, true],
  [undefined, true, false],
  ['Added to your favourites', false, true],
  [{ id: 55 }, false, true],
])('after the response %j, a heart that was %s is %s', async (data, was, is) => {
  answer({ success: true, data });
  expect(await dispatch(fetchFavourite(7, was, null))).toMatchObject({ data: { isFavourite: is } });
});

test('the latest response decides about a heart, except one that was requested before the heart was changed', async () => {
  const { dispatch, getState } = configureStore();
  const isOn = () => getState().shop.hearts[7]?.isOn;
  const bakery = (favourited: boolean) => ({ success: true, data: { id: 7, name: 'Bakery', favourited } });
  answer(bakery(false));
  await dispatch(getSingleShop(7, null));
  let arrive = (_: Response) => {};
  vi.stubGlobal(
    'fetch',
    () =>
      new Promise<Response>(resolve => {
        arrive = resolve;
      }),
  );
  const late = dispatch(getSingleShop(7, null));
  const arriveLate = arrive;
  answer({ success: true, data: true });
  await dispatch(fetchFavourite(7, false, null));
  arriveLate(Response.json(bakery(false)));
  await late;
  expect(isOn()).toBe(true);

  // Another device has removed the favourite.
  answer({ success: true, data: [] });
  await dispatch(getFavoriteBusinesses(null));
  expect(isOn()).toBe(false);
  answer(bakery(true));
  await dispatch(getSingleShop(7, null));
  expect(isOn()).toBe(true);
});

test.each([
  [30.299999999999997, 30.3],
  ['190.50', '190.50'],
  [0, null],
  [undefined, null],
])('a total of %j is read as %j', async (total, shown) => {
  answer({ cart: [], total, item_count: '0' });
  const outcome = await dispatch(getCartList(7, null));
  expect(outcome).toMatchObject({ kind: 'ok', data: { total: shown, item_count: 0 } });
});

test('reads a business with only a few fields', async () => {
  const closed = { day_of_the_week: 7, open_at: null, close_at: null };
  answer({
    data: {
      id: 7,
      name: 'Bakery',
      primary_contact_number: { value: 61225500 },
      business_operating_hours: [closed],
    },
  });
  const outcome = await dispatch(getSingleShop(7, null));
  expect(outcome).toMatchObject({
    data: {
      velmo_tags: [],
      primary_contact_number: { value: '61225500' },
      business_operating_hours: [{ open_at: '' }],
    },
  });
  expect(outcome).not.toHaveProperty('data.favourited');
});

test("products are sorted by rank, and otherwise keep the platform's order", async () => {
  const ranks = { Bread: 0, Cake: '1', Roll: null, Pie: 3, Bun: true, Tart: '2' };
  const products = Object.entries(ranks).map(([name, is_feature], id) => ({ id, name, is_feature }));
  answer({ success: true, data: { data: products } });
  const outcome = await dispatch(getProductList({ business_id: 7, category: '', search: '' }, 1, null));
  const names = outcome.kind === 'ok' && outcome.data.rows.map(({ name }) => name);
  expect(names).toEqual(['Pie', 'Tart', 'Cake', 'Bun', 'Bread', 'Roll']);
});
