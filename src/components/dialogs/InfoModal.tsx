import { Logo } from '../Logo';
import { Colors } from '../theme';
import { NoticeCard } from './NoticeCard';

interface Props {
  showModal?: boolean;
  /** Called with false to close. */
  handleModal: (show: boolean) => void;
  textHeader?: string;
  textInfo?: string;
}

export function InfoModal({ showModal = false, handleModal, textHeader, textInfo }: Props) {
  return (
    <NoticeCard
      visible={showModal}
      onClose={() => handleModal(false)}
      heading={textHeader}
      message={textInfo}
      badge={<Logo name="orvan" width={60} height={60} />}
      badgeColor={Colors.PRIMARY_COLOR}
    />
  );
}
