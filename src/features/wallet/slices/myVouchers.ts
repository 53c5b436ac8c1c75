import { api, type Token } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { wholeList } from '#/core/page';
import { path } from '#/core/path';
import { asyncFields, createReducer } from '#/core/reducer';
import type { UserVoucher } from '../records';
import { featuredFirst, readUserVoucher } from './readRows';

interface MyVouchersState {
  isGetVouchersLoading: boolean;
  mineVouchersList: UserVoucher[] | null;
  getVouchersError: string | null;
  isgetQrImageLoading: boolean;
  qrImage: string | null;
  getQrImageError: string | null;
}

const initial: MyVouchersState = {
  isGetVouchersLoading: false,
  mineVouchersList: null,
  getVouchersError: null,
  isgetQrImageLoading: false,
  qrImage: null,
  getQrImageError: null,
};

/** What the user can still redeem, anywhere. */
export const getMyVouchers = defineOperation({
  type: 'GET_MY_VOUCHERS',
  request: (token: Token) => api.get(path`/api/user-voucher/get/all/unclaimed`, token),
  pick: (body: { data: UserVoucher[] }) => wholeList(featuredFirst(body.data.map(readUserVoucher))),
});

/** The address of the code by which the business redeems a held voucher. */
export const getQrImage = defineOperation({
  type: 'GET_QR_IMAGE',
  request: (token: Token, userVoucherId: number) =>
    api.get(path`/api/user-voucher/get/qr/${userVoucherId}`, token),
  pick({ data: address }: { data: string }) {
    if (!address) throw new TypeError('The voucher has no code');
    return address;
  },
  notice: 'alert',
});

const fields = asyncFields<MyVouchersState>();

export const MyVouchersReducer = createReducer(initial, {
  ...fields(getMyVouchers, {
    loading: 'isGetVouchersLoading',
    error: 'getVouchersError',
    rows: 'mineVouchersList',
    start: { mineVouchersList: null },
  }),
  ...fields(getQrImage, {
    loading: 'isgetQrImageLoading',
    error: 'getQrImageError',
    result: 'qrImage',
    start: { qrImage: null },
  }),
});
