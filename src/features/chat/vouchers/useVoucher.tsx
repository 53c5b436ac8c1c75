import { notify } from '#/core/notices/notify';
import { useGrab } from '#/features/wallet/widgets';
import type { ChatVoucher } from '../records';
import { VoucherModal } from './VoucherModal';

/** Opens a voucher from a message. The scene calls `open` and renders `modal`. */
export function useVoucher() {
  const { voucher, open, grab, isGrabbing } = useGrab<ChatVoucher>({
    tell: (_title, message) => notify.toast(message),
  });
  const modal = voucher && (
    <VoucherModal voucher={voucher} isBusy={isGrabbing} onGrab={grab} onClose={() => open(null)} />
  );
  return { open, isGrabbing, modal };
}
