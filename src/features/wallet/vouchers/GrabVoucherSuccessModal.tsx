// No scene opens this modal: only the gallery shows it.
import { NoticeCard } from '#/components/dialogs/NoticeCard';

export const GrabVoucherSuccessModal = ({ onClose }: { onClose: () => void }) => (
  <NoticeCard
    visible
    onClose={onClose}
    heading="Action completed successfully"
    message="VOUCHER SUCCESSFULLY GRABBED!"
  />
);
