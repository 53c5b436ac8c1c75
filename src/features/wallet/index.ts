export type { ExclusiveReward, OfferVoucher, UserVoucher, VoucherClaimRequest } from './records';
export { getQrImage } from './slices/myVouchers';
export { MineVoucherCard } from './vouchers/MineVoucherCard';
export { VoucherCard } from './vouchers/VoucherCard';
