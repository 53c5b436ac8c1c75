import { api, type Token } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { wholeList } from '#/core/page';
import { path } from '#/core/path';
import { textOf } from '#/core/read';
import type { ApiResponse, Paginator } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import type { AirtimeVoucher, VasCheckoutInfo } from '../records';
import { defineHistory, defineQuote } from './supplier';

interface AirtimeAndDataState {
  isGetAirtimeVouchersLoading: boolean;
  airtimeVouchersList: AirtimeVoucher[];
  airtimeVouchersError: string | null;
  isGetAirtimeVoucherPaymentInfoLoading: boolean;
  airtimeVoucherPaymentInfo: VasCheckoutInfo | null;
  airtimeVoucherPaymentInfoError: string | null;
  isGetAirtimePaymentInfoLoading: boolean;
  airtimePaymentInfo: VasCheckoutInfo | null;
  airtimePaymentInfoError: string | null;
  isGetAirtimeHistoryLoading: boolean;
  airtimeHistory: string[];
  getAirtimeHistoryError: string | null;
  isGetAwehPackageLoading: boolean;
  awehPackages: ApiResponse | null;
  getAwehPackageError: string | null;
  isGetAwehPackagePaymentLoading: boolean;
  awehPackagePaymentInfo: VasCheckoutInfo | null;
  awehPackagePaymentError: string | null;
}

const initial: AirtimeAndDataState = {
  isGetAirtimeVouchersLoading: false,
  airtimeVouchersList: [],
  airtimeVouchersError: null,
  isGetAirtimeVoucherPaymentInfoLoading: false,
  airtimeVoucherPaymentInfo: null,
  airtimeVoucherPaymentInfoError: null,
  isGetAirtimePaymentInfoLoading: false,
  airtimePaymentInfo: null,
  airtimePaymentInfoError: null,
  isGetAirtimeHistoryLoading: false,
  airtimeHistory: [],
  getAirtimeHistoryError: null,
  isGetAwehPackageLoading: false,
  awehPackages: null,
  getAwehPackageError: null,
  isGetAwehPackagePaymentLoading: false,
  awehPackagePaymentInfo: null,
  awehPackagePaymentError: null,
};

/** The vouchers of all operators at once. */
export const getAirtimeVouchers = defineOperation({
  type: 'GET_AIRTIME_VOUCHERS',
  request: (token: Token) => api.get(path`/api/wallet/vas/vouchers`, token),
  pick: ({ data }: { data: Paginator<AirtimeVoucher> }) =>
    wholeList(wholeList(data.data).rows.map(voucher => ({ ...voucher, desc: textOf(voucher.desc) }))),
  emptyText: 'There was an error when getting vouchers',
});

export const getAirtimeVoucherPaymentInfo = defineQuote(
  'GET_AIRTIME_VOUCHER_INFO',
  (code: string, token: Token) => api.get(path`/api/wallet/vas/voucher/${code}`, token),
);

/** Prices a top-up. Whose number gets it is said when it is paid. */
export const getAirtimePaymentInfo = defineQuote('GET_AIRTIME_PAYMENT', (amount: string, token: Token) =>
  api.get(path`/api/wallet/vas/airtime/${amount}`, token),
);

export const getAirtimeHistory = defineHistory('GET_AIRTIME_HISTORY', path`/api/wallet/vas/history/airtime`);

export const getAwehPackages = defineOperation({
  type: 'GET_AWEH_PACKAGE',
  request: (token: Token) => api.get(path`/api/wallet/vas/aweh`, token),
  pick: (body: ApiResponse) => body,
});

export const getAwehPaymentInfo = defineQuote('GET_AWEH_PACKAGE_PAYMENT', (code: string, token: Token) =>
  api.get(path`/api/wallet/vas/aweh/${code}`, token),
);

const fields = asyncFields<AirtimeAndDataState>();

export const AirtimeAndDataReducer = createReducer(initial, {
  ...fields(getAirtimeVouchers, {
    loading: 'isGetAirtimeVouchersLoading',
    rows: 'airtimeVouchersList',
    error: 'airtimeVouchersError',
    start: { airtimeVouchersList: [] },
  }),
  ...fields(getAirtimeVoucherPaymentInfo, {
    loading: 'isGetAirtimeVoucherPaymentInfoLoading',
    result: 'airtimeVoucherPaymentInfo',
    error: 'airtimeVoucherPaymentInfoError',
    start: { airtimeVoucherPaymentInfo: null },
  }),
  ...fields(getAirtimePaymentInfo, {
    loading: 'isGetAirtimePaymentInfoLoading',
    result: 'airtimePaymentInfo',
    error: 'airtimePaymentInfoError',
    start: { airtimePaymentInfo: null },
  }),
  ...fields(getAirtimeHistory, {
    loading: 'isGetAirtimeHistoryLoading',
    rows: 'airtimeHistory',
    error: 'getAirtimeHistoryError',
  }),
  ...fields(getAwehPackages, {
    loading: 'isGetAwehPackageLoading',
    result: 'awehPackages',
    error: 'getAwehPackageError',
    start: { awehPackages: null },
  }),
  ...fields(getAwehPaymentInfo, {
    loading: 'isGetAwehPackagePaymentLoading',
    result: 'awehPackagePaymentInfo',
    error: 'awehPackagePaymentError',
    start: { awehPackagePaymentInfo: null },
  }),
});
