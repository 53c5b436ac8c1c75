import { NoticeCard } from './NoticeCard';

interface Props {
  showSuccessModal: boolean;
  /** Called with false to close. */
  handleShowSuccessModal: (show: boolean) => void;
}

export function RedeemSuccessModal({ showSuccessModal, handleShowSuccessModal }: Props) {
  return (
    <NoticeCard
      visible={showSuccessModal}
      onClose={() => handleShowSuccessModal(false)}
      heading="Success!"
      message="YOUR VOUCHER HAS BEEN REDEEMED!"
    />
  );
}
