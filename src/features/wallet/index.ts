export type {
  ExclusiveReward,
  GrabVoucherResult,
  LoyaltyCard,
  OfferVoucher,
  UserVoucher,
  VoucherClaimRequest,
} from './records';
export { VoucherKind } from './records';
