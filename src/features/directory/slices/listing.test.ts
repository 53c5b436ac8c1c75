import { expect, test, vi } from 'vitest';
import { configureStore } from '#/app/store';
import { getCategoryListing, updateFavorite } from './listing';
import { getAdditionalBusinessDetail } from './listingDetails';
import { getItineraryList } from './myItinerary';

const { dispatch, getState } = configureStore();
const answer = (body: object) =>
  vi.stubGlobal('fetch', async () => Response.json({ success: true, ...body }));
const isOn = () => getState().listing.hearts[7]?.isOn;

const bakery = { id: 7, name: 'Bakery' };
const treeWith = (business: object) => ({
  obj: [{ id: 1, all_children: [{ id: 2, all_children: [{ id: 3, all_children: null, business }] }] }],
});

test('the latest response decides whether a business is a favourite, at any depth of the category tree', async () => {
  answer(treeWith({ ...bakery, favorite: 0 }));
  await dispatch(getCategoryListing(1, null));
  expect(isOn()).toBe(false);
  answer({});
  await dispatch(updateFavorite(7, false, null));
  expect(isOn()).toBe(true);

  // Another device removes the favourite, and later adds it again.
  answer({ data: [] });
  await dispatch(getItineraryList(null));
  expect(isOn()).toBe(false);
  answer(treeWith({ ...bakery, favorite: '1' }));
  await dispatch(getCategoryListing(1, null));
  expect(isOn()).toBe(true);
  answer(treeWith(bakery));
  await dispatch(getCategoryListing(1, null));
  expect(isOn()).toBe(true);
});

test('a product without a name and a price is listed with the others', async () => {
  answer({ products: [{ id: 1, name: 'Loaf', amount: '15.50' }, { id: 2 }] });
  expect(await dispatch(getAdditionalBusinessDetail(7, null))).toMatchObject({
    data: {
      products: [
        { name: 'Loaf', amount: 15.5 },
        { name: '', amount: null },
      ],
    },
  });
});
