import { api, type Reply, type Token } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import { createReducer } from '#/core/reducer';
import type {
  MerchantPaymentInfo,
  MerchantPaymentInfoRequest,
  QrScanRequest,
  QrScanResult,
} from '../records';

const submission = {
  accept: ({ status, body }: Reply) => status === 200 && body?.success === true,
  notice: 'alert',
  emptyText: 'There was an error when retrieving the qr code',
} as const;

/** Asks the platform what a code stands for: the application reads nothing into it itself. */
export const getQrCode = defineOperation({
  type: 'GET_QR_CODE',
  request: (body: QrScanRequest, token: Token) => api.post(path`/api/app/qrscanner`, token, { ...body }),
  pick: (body: QrScanResult) => body,
  ...submission,
});

/** Has the platform price a payment. Nothing is paid yet. */
export const getMerchantPaymentInfo = defineOperation({
  type: 'GET_MERCHANT_PAYMENT_INFO',
  request: (body: MerchantPaymentInfoRequest, token: Token) =>
    api.post(path`/api/wallet/merchant/payment/info`, token, { ...body }),
  pick: ({ data: { data, checkout } }: { data: MerchantPaymentInfo }): MerchantPaymentInfo => ({
    data,
    checkout,
  }),
  ...submission,
});

/** Holds nothing: each answer goes to the screen that asked. */
export const ScannerReducer = createReducer({}, {});
