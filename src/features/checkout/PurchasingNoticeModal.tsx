// No scene opens this: only the gallery shows it.
import { NoticeCard } from '#/components/dialogs/NoticeCard';

interface Props {
  onConfirm: () => void;
  onClose: () => void;
}

/** Asks before coins are spent. */
export function PurchasingNoticeModal({ onConfirm, onClose }: Props) {
  const confirm = () => {
    onClose();
    onConfirm();
  };
  return (
    <NoticeCard
      visible
      onClose={onClose}
      heading="PURCHASING NOTICE"
      message="You are about to use your Querl$ rewards to complete this purchase. Do you want to continue?"
      emphasis="heading"
      buttons={[
        { label: 'CANCEL', kind: 'outline', onPress: onClose },
        { label: 'CONFIRM', kind: 'primary', onPress: confirm },
      ]}
    />
  );
}
