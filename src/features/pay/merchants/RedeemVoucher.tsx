import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { EmptyList } from '#/components/lists/EmptyList';

/** Stands in for the user's vouchers at a merchant. */
export function RedeemVoucher({ onClose }: { onClose: () => void }) {
  return (
    <ModalScreen visible onClose={onClose} title="Redeem Vouchers">
      <EmptyList text="Redeeming vouchers here is not built yet." />
    </ModalScreen>
  );
}
