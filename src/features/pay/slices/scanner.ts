import { defineOperation, isConfirmed } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import { path } from '#/core/platform/path';
import type { ApiResponse } from '#/core/platform/records';
import { readCart } from '#/features/checkout/slices/readCart';
import type { UserVoucher, VoucherClaimRequest } from '#/features/wallet';
import { isClaimed } from '#/features/wallet/slices/myVouchers';
import { readUserVoucher } from '#/features/wallet/slices/readRows';
import type {
  BusinessGiftRequest,
  MerchantPaymentInfo,
  MerchantPaymentInfoRequest,
  QrScanRequest,
  QrScanResult,
} from '../records';
import { readMerchant } from './readMerchant';

const submission = {
  accept: isConfirmed,
  notice: 'alert',
  emptyText: 'There was an error when retrieving the qr code',
} as const;

/** Without a product type, checkout wouldn't know how to pay. */
function readPayment({ data, checkout }: MerchantPaymentInfo): MerchantPaymentInfo {
  if (!data?.product_type) throw new TypeError('The payment names no product');
  return { data, checkout: readCart(checkout) };
}

function readCode(body: QrScanResult): QrScanResult {
  if (body.type === 'PAYMENT') return { ...body, data: readPayment(body.data) };
  return body.type === 'BUSINESS' ? { ...body, data: readMerchant(body.data) } : body;
}

/** Asks the platform what a scanned code means. The app never interprets codes itself. */
export const getQrCode = defineOperation({
  type: 'GET_QR_CODE',
  request: (body: QrScanRequest, token: Token) => api.post(path`/api/app/qrscanner`, token, body),
  pick: readCode,
  ...submission,
});

/** Asks the platform for the price of a payment. Nothing is paid yet. */
export const getMerchantPaymentInfo = defineOperation({
  type: 'GET_MERCHANT_PAYMENT_INFO',
  request: (body: MerchantPaymentInfoRequest, token: Token) =>
    api.post(path`/api/wallet/merchant/payment/info`, token, body),
  pick: ({ data }: { data: MerchantPaymentInfo }) => readPayment(data),
  ...submission,
});

/** The vouchers that the user can still redeem at a merchant. */
export const getBusinessUserVoucher = defineOperation({
  type: 'GET_BUSINESS_VOUCHER',
  request: (body: { business_id: number }, token: Token) =>
    api.post(path`/api/user-voucher/get/business/unclaimed`, token, body),
  pick: (body: { data: UserVoucher[] }) => wholeList(body.data.map(readUserVoucher)),
  ...submission,
});

export const claimUserVoucher = defineOperation({
  type: 'CLAIM_USER_VOUCHER',
  request: (body: VoucherClaimRequest, token: Token) => api.post(path`/api/user-voucher/claim`, token, body),
  pick: (body: ApiResponse) => body,
  isDone: isClaimed,
  changes: ['vouchers'],
  ...submission,
});

export const giveQuerlBusiness = defineOperation({
  type: 'GIVE_QUERL_BUSINESS',
  request: (body: BusinessGiftRequest, token: Token) =>
    api.charge(path`/api/app/querlabusiness`, token, body),
  pick: (body: ApiResponse) => body,
  changes: ['balance', 'history'],
  ...submission,
});

/** Sets the home screen to a merchant's group of tiles. */
export const setNavigationGroup = defineOperation({
  type: 'SET_SELECTED_NAVIGATION_GROUP_ID',
  request: (groupId: number, token: Token) =>
    api.post(path`/api/app/${AppConfig.APP_ID}/navigation/group/${groupId}/set`, token),
  pick: (body: { message: string; data?: object | null }) => body,
  notice: 'reason',
  changes: ['home'],
  unauthorized: 'refuse',
});

export const ScannerReducer = defineSlice({
  selectedNavigationGroupIdSuccess: null as object | null,
})
  .follow(getQrCode, { loading: 'isGetQrCodeLoading', error: 'getQrCodeError', result: 'qrCode' })
  .follow(giveQuerlBusiness, {
    loading: 'isGiveQuerlBusinessLoading',
    error: 'giveQuerlBusinessError',
    result: 'giveQuerlBusinessSuccess',
    startsEmpty: true,
  })
  .follow(getBusinessUserVoucher, {
    loading: 'isGetBusinessVoucherLoading',
    error: 'businessUserVoucherError',
    rows: 'businessUserVoucher',
    startsEmpty: true,
  })
  .follow(claimUserVoucher, {
    loading: 'isClaimUserVoucherLoading',
    error: 'claimUserVoucherError',
    result: 'claimUserVoucherSuccess',
    startsEmpty: true,
  })
  .follow(getMerchantPaymentInfo, {
    loading: 'isGetMerchantPaymentInfoLoading',
    error: 'merchantPaymentInfoError',
    result: 'merchantPaymentInfo',
    startsEmpty: true,
  })
  .follow(
    setNavigationGroup,
    { loading: 'isSetSelectedNavigationGroupIdLoading', error: 'selectedNavigationGroupIdSuccessError' },
    {
      start: { selectedNavigationGroupIdSuccess: null },
      success: ({ data = null }) => ({ selectedNavigationGroupIdSuccess: data }),
    },
  );
