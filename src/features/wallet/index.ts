export { LIST_GROUND } from './CoverCard';
export { CoverDialog, Description } from './CoverDialog';
export type {
  ExclusiveReward,
  GrabVoucherResult,
  OfferVoucher,
  UserVoucher,
  VoucherClaimRequest,
} from './records';
export { getQrImage } from './slices/myVouchers';
export { grabVoucher } from './slices/vouchers';
export { MineVoucherCard } from './vouchers/MineVoucherCard';
export { Band, PriceBand } from './vouchers/PriceBand';
export { validity } from './vouchers/rules';
export { useHeldVoucher } from './vouchers/useHeldVoucher';
export { useNameSearch } from './vouchers/useNameSearch';
export { VoucherCard } from './vouchers/VoucherCard';
