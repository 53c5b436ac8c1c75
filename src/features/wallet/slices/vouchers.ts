import { type Action, defineOperation, isConfirmed } from '#/core/data/operation';
import { trackedPage, wholeList } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { api, type PlatformResponse, type Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import { path } from '#/core/platform/path';
import type { ApiResponse, Paginator } from '#/core/platform/records';
import { readCart } from '#/features/checkout/slices/readCart';
import {
  type Category,
  type GrabVoucherResult,
  type OfferKind,
  type OfferVoucher,
  type UserVoucher,
  type VoucherClaimRequest,
  VoucherKind,
} from '../records';
import { getMyVouchers, getQrImage, isClaimed } from './myVouchers';
import { featuredFirst, readOffer } from './readRows';

const families = { [VoucherKind.grab]: 'GRABVOUCHER', [VoucherKind.gift]: 'GIFTVOUCHER' } as const;
const lists = { [VoucherKind.grab]: 'grabVouchersList', [VoucherKind.gift]: 'giftVouchersList' } as const;

/** Replaces the response if a caller passes an unknown kind, for which the platform has no path. */
const invalidKind: PlatformResponse = {
  status: 200,
  body: { success: false, message: 'Invalid voucher type' },
};

export const setCurrentPage = (page: number): Action => ({
  type: 'SET_VOUCHERS_CURRENT_PAGE',
  payload: page,
});

/** The vouchers of one kind that a business offers. Category 0 means all categories. */
export const getVouchers = defineOperation({
  type: 'GET_VOUCHERS',
  async request(businessId: number, kind: OfferKind, token: Token, categoryId: number, page: number) {
    const family = families[kind];
    if (!family) return invalidKind;
    const all = path`/api/grabvoucher/category/voucherstypelist/${businessId}/${family}`;
    const some = path`/api/grabvoucher/category/voucherstypelist/${businessId}/${family}/${categoryId}`;
    return api.get(categoryId ? some : all, token, { page: page > 1 ? page : null });
  },
  pick({ data }: { data: Paginator<OfferVoucher> }, _businessId, type, _token, _categoryId, page) {
    const { rows, ...place } = trackedPage(data, page);
    return { ...place, type, rows: featuredFirst(rows.map(readOffer)) };
  },
  afterSuccess: ({ currentPage, nextPageUrl }) => [
    { type: 'SET_VOUCHERS_NEXT_PAGE_URL', payload: nextPageUrl },
    setCurrentPage(currentPage),
  ],
  more: (_businessId, _kind, _token, _categoryId, page) => page > 1,
});

export const getVoucherCategories = defineOperation({
  type: 'GET_VOUCHER_CATEGORY',
  request: (kind: OfferKind, appId: number | undefined, token: Token) =>
    api.get(path`/api/grabvoucher/categories/get`, token, {
      app_id: appId || AppConfig.APP_ID,
      type: families[kind],
    }),
  pick: (body: { data?: Category[] | null }) => wholeList(body.data ?? []),
  emptyText: 'There was an error when getting voucher categories',
});

/** Reads the cart of a paid voucher. An empty cart is an error, because the price is missing. */
function readPrice(cart: GrabVoucherResult['data']) {
  const rows = readCart(cart);
  if (!rows.length) throw new TypeError('The voucher has no price');
  return rows;
}

/** Gets a voucher: a free one belongs to the user at once, for others the response contains the cart. */
export const grabVoucher = defineOperation({
  type: 'GRAB_VOUCHER',
  request: (token: Token, voucherId: number) => api.get(path`/api/grabvoucher/grab/${voucherId}`, token),
  // Only paid vouchers have a cart. `type` is missing if the response was lost but `snapshot` saw a success.
  pick: (body: GrabVoucherResult): GrabVoucherResult => ({
    ...body,
    type: body.type ?? 'FREE',
    data: body.type === 'PAID' ? readPrice(body.data) : [],
  }),
  async snapshot(token) {
    const held = await getMyVouchers.ask(token);
    return held.kind === 'ok' ? held.data.rows.length : undefined;
  },
  changes: ['vouchers'],
  notice: 'alert',
});

export const claimUserVoucher = defineOperation({
  type: 'CLAIM_MINE_VOUCHER',
  request: (body: VoucherClaimRequest, token: Token) => api.post(path`/api/user-voucher/claim`, token, body),
  accept: isConfirmed,
  pick: (body: ApiResponse) => body,
  isDone: isClaimed,
  changes: ['vouchers'],
  notice: 'alert',
  emptyText: 'There was an error when retrieving the qr code',
});
/** Only the list that was requested last is set; the other two are null. */
const noList = {
  grabVouchersList: null as OfferVoucher[] | null,
  giftVouchersList: null as OfferVoucher[] | null,
  mineVouchersList: null as UserVoucher[] | null,
};

export const VouchersReducer = defineSlice({
  /** The page to load next, if `nextPageUrl` isn't null. */
  currentPage: 1,
  nextPageUrl: null as string | null,
  ...noList,
})
  .follow(
    getVouchers,
    {
      loading: 'isGetVouchersLoading',
      moreLoading: 'isGetMoreVouchersLoading',
      error: 'getVouchersError',
      moreError: 'getMoreVouchersError',
    },
    {
      start: noList,
      success({ type, rows }, state, isMore) {
        const held = isMore ? state[lists[type]] : [];
        // If the list is null, another one has been requested meanwhile, and these rows are dropped.
        return held ? { [lists[type]]: [...held, ...rows] } : {};
      },
    },
  )
  .on('SET_VOUCHERS_CURRENT_PAGE', currentPage => ({ currentPage }))
  .on('SET_VOUCHERS_NEXT_PAGE_URL', nextPageUrl => ({ nextPageUrl }))
  .follow(
    getMyVouchers,
    { loading: 'isGetVouchersLoading', error: 'getVouchersError', rows: 'mineVouchersList', empty: null },
    { start: noList },
  )
  .follow(getVoucherCategories, {
    loading: 'isGetVoucherCategoryLoading',
    error: 'voucherCategoryError',
    rows: 'voucherCategory',
    startsEmpty: true,
  })
  .follow(grabVoucher, {
    loading: 'isGrabVoucherLoading',
    error: 'grabVoucherError',
    result: 'grabVoucherSuccess',
  })
  .follow(getQrImage, {
    loading: 'isgetQrImageLoading',
    error: 'getQrImageError',
    result: 'qrImage',
    startsEmpty: true,
  })
  .follow(claimUserVoucher, {
    loading: 'isClaimVoucherLoading',
    error: 'claimVoucherError',
    result: 'claimVoucherSuccess',
    startsEmpty: true,
  });
