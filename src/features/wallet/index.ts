export { LIST_GROUND } from './CoverCard';
export type { ExclusiveReward, OfferVoucher, UserVoucher, VoucherClaimRequest } from './records';
export { getQrImage } from './slices/myVouchers';
export { MineVoucherCard } from './vouchers/MineVoucherCard';
export { useHeldVoucher } from './vouchers/useHeldVoucher';
export { useNameSearch } from './vouchers/useNameSearch';
export { VoucherCard } from './vouchers/VoucherCard';
