import { api, type Reply, type Token } from '#/core/api';
import { AppConfig } from '#/core/config';
import { type Action, defineOperation } from '#/core/operation';
import { trackedPage, wholeList } from '#/core/page';
import { path } from '#/core/path';
import type { ApiResponse, Paginator } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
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
import { getMyVouchers, getQrImage } from './myVouchers';
import { featuredFirst, readOffer } from './readRows';

interface VouchersState {
  /** The page to ask for next, if there is an address for it. */
  currentPage: number;
  nextPageUrl: string | null;
  isGetVouchersLoading: boolean;
  isGetMoreVouchersLoading: boolean;
  /** Of the three lists only the one that was asked for last is there. */
  grabVouchersList: OfferVoucher[] | null;
  giftVouchersList: OfferVoucher[] | null;
  mineVouchersList: UserVoucher[] | null;
  getVouchersError: string | null;
  getMoreVouchersError: string | null;
  isGetVoucherCategoryLoading: boolean;
  voucherCategory: Category[];
  voucherCategoryError: string | null;
  isGrabVoucherLoading: boolean;
  grabVoucherSuccess: GrabVoucherResult | null;
  grabVoucherError: string | null;
  isgetQrImageLoading: boolean;
  qrImage: string | null;
  getQrImageError: string | null;
  isClaimVoucherLoading: boolean;
  claimVoucherSuccess: ApiResponse | null;
  claimVoucherError: string | null;
}

const initial: VouchersState = {
  currentPage: 1,
  nextPageUrl: null,
  isGetVouchersLoading: false,
  isGetMoreVouchersLoading: false,
  grabVouchersList: null,
  giftVouchersList: null,
  mineVouchersList: null,
  getVouchersError: null,
  getMoreVouchersError: null,
  isGetVoucherCategoryLoading: false,
  voucherCategory: [],
  voucherCategoryError: null,
  isGrabVoucherLoading: false,
  grabVoucherSuccess: null,
  grabVoucherError: null,
  isgetQrImageLoading: false,
  qrImage: null,
  getQrImageError: null,
  isClaimVoucherLoading: false,
  claimVoucherSuccess: null,
  claimVoucherError: null,
};

const families = { [VoucherKind.grab]: 'GRABVOUCHER', [VoucherKind.gift]: 'GIFTVOUCHER' } as const;
const lists = { [VoucherKind.grab]: 'grabVouchersList', [VoucherKind.gift]: 'giftVouchersList' } as const;

/** No path leads to other kinds, which callers from outside may name. */
const invalidKind: Reply = { status: 200, body: { success: false, message: 'Invalid voucher type' } };

export const setCurrentPage = (page: number): Action => ({
  type: 'SET_VOUCHERS_CURRENT_PAGE',
  payload: page,
});

/** What a business offers, of one kind. Category 0 stands for all. */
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
  also: ({ currentPage, nextPageUrl }) => [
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
  pick: (body: { data: Category[] }) => wholeList(body.data),
  emptyText: 'There was an error when getting voucher categories',
});

/** What is to be paid. Without a row there is nothing to pay for. */
function readPrice(cart: GrabVoucherResult['data']) {
  const rows = readCart(cart);
  if (!rows.length) throw new TypeError('The voucher has no price');
  return rows;
}

/** A free voucher is the user's at once; any other is priced. */
export const grabVoucher = defineOperation({
  type: 'GRAB_VOUCHER',
  request: (token: Token, voucherId: number) => api.get(path`/api/grabvoucher/grab/${voucherId}`, token),
  // What comes with a free one is no cart.
  pick: (body: GrabVoucherResult): GrabVoucherResult => ({
    ...body,
    data: body.type === 'PAID' ? readPrice(body.data) : [],
  }),
  changes: ['vouchers'],
  notice: 'alert',
});

export const claimUserVoucher = defineOperation({
  type: 'CLAIM_MINE_VOUCHER',
  request: (body: VoucherClaimRequest, token: Token) =>
    api.post(path`/api/user-voucher/claim`, token, { ...body }),
  accept: ({ status, body }) => status === 200 && body?.success === true,
  pick: (body: ApiResponse) => body,
  changes: ['vouchers'],
  notice: 'alert',
  emptyText: 'There was an error when retrieving the qr code',
});

const fields = asyncFields<VouchersState>();
const noList = { grabVouchersList: null, giftVouchersList: null, mineVouchersList: null };

export const VouchersReducer = createReducer(initial, {
  ...fields(getVouchers, {
    loading: 'isGetVouchersLoading',
    error: 'getVouchersError',
    start: noList,
    success: ({ type, rows }) => ({ [lists[type]]: rows }),
  }),
  [getVouchers.moreTypes.start]: state => ({
    ...state,
    isGetMoreVouchersLoading: true,
    getMoreVouchersError: null,
  }),
  [getVouchers.moreTypes.success]: (state, { type, rows }: { type: OfferKind; rows: OfferVoucher[] }) => {
    const held = state[lists[type]];
    // A newer list has begun where there is none.
    return { ...state, isGetMoreVouchersLoading: false, ...(held && { [lists[type]]: [...held, ...rows] }) };
  },
  [getVouchers.moreTypes.error]: (state, getMoreVouchersError) => ({
    ...state,
    isGetMoreVouchersLoading: false,
    getMoreVouchersError,
  }),
  SET_VOUCHERS_CURRENT_PAGE: (state, currentPage) => ({ ...state, currentPage }),
  SET_VOUCHERS_NEXT_PAGE_URL: (state, nextPageUrl) => ({ ...state, nextPageUrl }),
  ...fields(getMyVouchers, {
    loading: 'isGetVouchersLoading',
    error: 'getVouchersError',
    rows: 'mineVouchersList',
    start: noList,
  }),
  ...fields(getVoucherCategories, {
    loading: 'isGetVoucherCategoryLoading',
    error: 'voucherCategoryError',
    rows: 'voucherCategory',
    start: { voucherCategory: [] },
  }),
  ...fields(grabVoucher, {
    loading: 'isGrabVoucherLoading',
    error: 'grabVoucherError',
    result: 'grabVoucherSuccess',
  }),
  ...fields(getQrImage, {
    loading: 'isgetQrImageLoading',
    error: 'getQrImageError',
    result: 'qrImage',
    start: { qrImage: null },
  }),
  ...fields(claimUserVoucher, {
    loading: 'isClaimVoucherLoading',
    error: 'claimVoucherError',
    result: 'claimVoucherSuccess',
    start: { claimVoucherSuccess: null },
  }),
});
