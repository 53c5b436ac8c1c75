import { defineOperation } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { sameId } from '#/core/platform/read';
import type { UserVoucher, VoucherClaimRequest } from '../records';
import { featuredFirst, readUserVoucher } from './readRows';

/** All vouchers that the user can still redeem, of any business. */
export const getMyVouchers = defineOperation({
  type: 'GET_MY_VOUCHERS',
  request: (token: Token) => api.get(path`/api/user-voucher/get/all/unclaimed`, token),
  pick: (body: { data: UserVoucher[] }) => wholeList(featuredFirst(body.data.map(readUserVoucher))),
});

/** Whether a voucher has been redeemed: then the platform no longer lists it. */
export const isClaimed =
  ({ user_voucher_id }: VoucherClaimRequest, token: Token) =>
  async (): Promise<boolean> => {
    const held = await getMyVouchers.ask(token);
    return held.kind === 'ok' && !held.data.rows.some(({ id }) => sameId(id, user_voucher_id));
  };

/** The URL of the QR code that the business scans to redeem a voucher. */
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

export const MyVouchersReducer = defineSlice()
  .follow(getMyVouchers, {
    loading: 'isGetVouchersLoading',
    error: 'getVouchersError',
    rows: 'mineVouchersList',
    empty: null,
    startsEmpty: true,
  })
  .follow(getQrImage, {
    loading: 'isgetQrImageLoading',
    error: 'getQrImageError',
    result: 'qrImage',
    startsEmpty: true,
  });
