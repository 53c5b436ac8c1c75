import { HeldVouchers } from '../vouchers/HeldVouchers';

/** The wallet's vouchers. */
export default function MyVouchersContainer() {
  return <HeldVouchers place="wallet" />;
}
