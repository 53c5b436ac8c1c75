import { beforeEach, expect, test, vi } from 'vitest';
import { configureStore } from '#/app/store';
import type { OfferKind } from '../records';
import { getMyVouchers } from './myVouchers';
import { getVoucherCategories, getVouchers, grabVoucher } from './vouchers';

const answers: object[] = [];
const asked: string[] = [];

beforeEach(() => {
  answers.length = 0;
  asked.length = 0;
  vi.stubGlobal('fetch', async (url: string) => {
    const { pathname, search } = new URL(url);
    asked.push(pathname + search);
    return Response.json(answers.shift() ?? { success: true, data: { data: [], next_page_url: null } });
  });
});

const LIST = '/api/grabvoucher/category/voucherstypelist';

test.each<[OfferKind, number, number, string]>([
  [1, 0, 1, `${LIST}/1716/GRABVOUCHER`],
  [2, 7, 3, `${LIST}/1716/GIFTVOUCHER/7?page=3`],
])(
  'requests kind %d, category %d and page %d from the right address',
  async (kind, category, page, address) => {
    await configureStore().dispatch(getVouchers(1716, kind, null, category, page));
    expect(asked).toEqual([address]);
  },
);

test('an unknown kind of voucher is refused without a request', async () => {
  const outcome = await configureStore().dispatch(getVouchers(1716, 4 as OfferKind, null, 0, 1));
  expect(outcome).toMatchObject({ kind: 'refused', message: 'Invalid voucher type' });
  expect(asked).toEqual([]);
});

test('each kind has its own categories', async () => {
  const { dispatch } = configureStore();
  await dispatch(getVoucherCategories(1, undefined, null));
  await dispatch(getVoucherCategories(2, 2101, null));
  expect(asked.map(address => address.split('?')[1])).toEqual([
    'app_id=1716&type=GRABVOUCHER',
    'app_id=2101&type=GIFTVOUCHER',
  ]);
});

const page = (names: Record<string, unknown>, next_page_url: string | null) => ({
  success: true,
  data: { data: Object.entries(names).map(([name, is_feature]) => ({ name, is_feature })), next_page_url },
});

test('featured vouchers come first on each page, and loading another list empties this one', async () => {
  const { dispatch, getState } = configureStore();
  const names = () => getState().vouchers.grabVouchersList?.map(({ name }) => name);
  answers.push(page({ A: 0, B: 1, C: null, D: '1' }, '/next'), page({ E: 0, F: 1 }, null));
  await dispatch(getVouchers(1716, 1, null, 0, 1));
  await dispatch(getVouchers(1716, 1, null, 0, 2));
  expect(names()).toEqual(['B', 'D', 'A', 'C', 'F', 'E']);
  expect(getState().vouchers).toMatchObject({ currentPage: 2, nextPageUrl: null });

  answers.push({ success: true, data: [{ id: 1, name: null, value_nad: '150', discount: 10 }] });
  await dispatch(getMyVouchers(null));
  expect(getState()).toMatchObject({
    vouchers: { grabVouchersList: null, mineVouchersList: [{ name: '', value_nad: 150 }] },
    myVouchers: { mineVouchersList: [{ id: 1 }] },
  });
});

const item = { type: 'ITEM', name: 'Kite', amount: '52.00' };

test.each([
  [
    'a free voucher, whatever data comes with it: no cart',
    { type: 'FREE', data: { id: 7 } },
    { kind: 'ok', data: { data: [] } },
  ],
  [
    'a paid voucher with a cart: the cart',
    { type: 'PAID', data: [item] },
    { kind: 'ok', data: { data: [{ ...item, amount: 52 }] } },
  ],
  ['a paid voucher without a cart: a failure', { type: 'PAID', data: null }, { kind: 'failed' }],
  ['a paid voucher with an empty cart: a failure', { type: 'PAID', data: [] }, { kind: 'failed' }],
  [
    'a paid voucher without a price: a failure',
    { type: 'PAID', data: [{ type: 'ITEM' }] },
    { kind: 'failed' },
  ],
])('the result of grabbing %s', async (_, answer, outcome) => {
  const held = { success: true, data: [] };
  answers.push(held, { success: true, message: 'Yours', ...answer });
  expect(await configureStore().dispatch(grabVoucher(null, 7))).toMatchObject(outcome);
});

test("a response with an amount that isn't a number is a failure", async () => {
  answers.push({ success: true, data: [{ id: 1, name: 'Kite', value_nad: 'a lot' }] });
  expect(await configureStore().dispatch(getMyVouchers(null))).toMatchObject({ kind: 'failed' });
});
