import { defineOperation } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { textOf } from '#/core/platform/read';
import type { ApiResponse, Paginator } from '#/core/platform/records';
import type { AirtimeVoucher } from '../records';
import { defineHistory, defineQuote } from './supplier';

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

/** Requests the price of a top-up. The phone number is only sent with the payment. */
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

export const AirtimeAndDataReducer = defineSlice()
  .follow(getAirtimeVouchers, {
    loading: 'isGetAirtimeVouchersLoading',
    error: 'airtimeVouchersError',
    rows: 'airtimeVouchersList',
    startsEmpty: true,
  })
  .follow(getAirtimeVoucherPaymentInfo, {
    loading: 'isGetAirtimeVoucherPaymentInfoLoading',
    error: 'airtimeVoucherPaymentInfoError',
    result: 'airtimeVoucherPaymentInfo',
    startsEmpty: true,
  })
  .follow(getAirtimePaymentInfo, {
    loading: 'isGetAirtimePaymentInfoLoading',
    error: 'airtimePaymentInfoError',
    result: 'airtimePaymentInfo',
    startsEmpty: true,
  })
  .follow(getAirtimeHistory, {
    loading: 'isGetAirtimeHistoryLoading',
    error: 'getAirtimeHistoryError',
    rows: 'airtimeHistory',
  })
  .follow(getAwehPackages, {
    loading: 'isGetAwehPackageLoading',
    error: 'getAwehPackageError',
    result: 'awehPackages',
    startsEmpty: true,
  })
  .follow(getAwehPaymentInfo, {
    loading: 'isGetAwehPackagePaymentLoading',
    error: 'awehPackagePaymentError',
    result: 'awehPackagePaymentInfo',
    startsEmpty: true,
  });
