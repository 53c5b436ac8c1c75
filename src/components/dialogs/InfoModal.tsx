import { Logo } from '../Logo';
import { Colors } from '../theme';
import { NoticeCard } from './NoticeCard';

interface Props {
  showModal?: boolean;
  /** Called with false to close. */
  handleModal: (show: boolean) => void;
  /** What "DONE" does, if it does more than close. */
  onDone?: () => void;
  textHeader?: string;
  textInfo?: string;
}

export function InfoModal({ showModal = false, handleModal, onDone, textHeader, textInfo }: Props) {
  return (
    <NoticeCard
      visible={showModal}
      onClose={() => handleModal(false)}
      onDone={onDone}
      heading={textHeader}
      message={textInfo}
      badge={<Logo name="orvan" width={60} height={60} />}
      badgeColor={Colors.PRIMARY_COLOR}
    />
  );
}
