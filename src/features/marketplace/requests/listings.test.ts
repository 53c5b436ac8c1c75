import { beforeEach, expect, test, vi } from 'vitest';
import { configureStore } from '#/app/store';
import type { Dispatch } from '#/core/data/operation';
import { path } from '#/core/platform/path';
import { deleteListing } from '../slices/marketPlace';
import {
  getCategories,
  getChoices,
  getListingDetail,
  getListingFee,
  getListings,
  getTowns,
} from './listings';

let answer: unknown;

beforeEach(() => {
  vi.stubGlobal('fetch', async () => Response.json(answer));
});

const row = { id: 7, name: 'Outjo' };

test.each<[what: string, ask: (dispatch: Dispatch) => Promise<unknown>, body: object]>([
  ['a listing', getListingDetail(7, 'token'), { data: row }],
  ['the listing fee', getListingFee(1716, 'token'), { data: 45 }],
  ['the towns', getTowns('token'), { obj: [row] }],
  ['the options of a field', getChoices(path`/tags`)('token'), { data: [row] }],
  ['deleting a listing', deleteListing(7, 'token'), {}],
])("%s: `success` isn't required, but `success: false` is a refusal", async (_, ask, body) => {
  const { dispatch } = configureStore();
  answer = body;
  expect(await dispatch(ask)).toMatchObject({ kind: 'ok' });
  answer = { ...body, success: false, message: 'Not today' };
  expect(await dispatch(ask)).toMatchObject({ kind: 'refused', message: 'Not today' });
});

test("loading the categories of a business's marketplace doesn't change the tabs of the feed", async () => {
  const { dispatch, getState } = configureStore();
  const { feed } = getState();
  answer = { success: true, data: [{ id: 3, name: 'Cars', subcategories: null }] };
  expect(await dispatch(getCategories(2101, 'token'))).toMatchObject({ kind: 'ok', data: [{ id: 3 }] });
  expect(getState().feed).toBe(feed);
});

test('an entry without a listing is skipped, and the others are shown', async () => {
  const { dispatch } = configureStore();
  const entries = [null, { name: 'Station wagon' }].map((data, id) => ({ id, type: 'MARKETPLACE', data }));
  answer = { success: true, data: { data: entries } };
  expect(await dispatch(getListings({ app_id: 1716, category: 3 }, 1, 'token'))).toMatchObject({
    data: { rows: [{ id: 1, data: { name: 'Station wagon' } }] },
  });
});
