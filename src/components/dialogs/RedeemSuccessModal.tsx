import { NoticeCard } from './NoticeCard';

interface Props {
  showSuccessModal: boolean;
  /** The name of the voucher. */
  name?: string;
  /** Called with false to close. */
  handleShowSuccessModal: (show: boolean) => void;
}

export function RedeemSuccessModal({ showSuccessModal, name, handleShowSuccessModal }: Props) {
  return (
    <NoticeCard
      visible={showSuccessModal}
      onClose={() => handleShowSuccessModal(false)}
      heading="Success!"
      subject={name}
      message="YOUR VOUCHER HAS BEEN REDEEMED!"
    />
  );
}
