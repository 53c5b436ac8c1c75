import { beforeEach, expect, test, vi } from 'vitest';
import { configureStore } from '#/app/store';
import type { Dispatch } from '#/core/operation';
import { path } from '#/core/path';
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
  ['the fee', getListingFee(1716, 'token'), { data: 45 }],
  ['the towns', getTowns('token'), { obj: [row] }],
  ['what to choose from', getChoices(path`/tags`)('token'), { data: [row] }],
  ['that a listing is deleted', deleteListing(7, 'token'), {}],
])('%s needs no word of success, and a no is a no', async (_, ask, body) => {
  const { dispatch } = configureStore();
  answer = body;
  expect(await dispatch(ask)).toMatchObject({ kind: 'ok' });
  answer = { ...body, success: false, message: 'Not today' };
  expect(await dispatch(ask)).toMatchObject({ kind: 'refused', message: 'Not today' });
});

test("the marketplace of a business leaves the feed's own tabs alone", async () => {
  const { dispatch, getState } = configureStore();
  const { feed } = getState();
  answer = { success: true, data: [{ id: 3, name: 'Cars', subcategories: null }] };
  expect(await dispatch(getCategories(2101, 'token'))).toMatchObject({ kind: 'ok', data: [{ id: 3 }] });
  expect(getState().feed).toBe(feed);
});

test('an entry without its listing hides no others', async () => {
  const { dispatch } = configureStore();
  const entries = [null, { name: 'Station wagon' }].map((data, id) => ({ id, type: 'MARKETPLACE', data }));
  answer = { success: true, data: { data: entries } };
  expect(await dispatch(getListings({ app_id: 1716, category: 3 }, 1, 'token'))).toMatchObject({
    data: { rows: [{ id: 1, data: { name: 'Station wagon' } }] },
  });
});
