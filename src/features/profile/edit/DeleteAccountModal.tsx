import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { NoticeCard } from '#/components/dialogs/NoticeCard';
import { Colors } from '#/components/theme';

interface Props {
  showDeleteAccountModal: boolean;
  /** Called with false to close. */
  handleDeleteModal: (show: boolean) => void;
  handleDeleteAction: () => void;
}

export function DeleteAccountModal({ showDeleteAccountModal, handleDeleteModal, handleDeleteAction }: Props) {
  const close = () => handleDeleteModal(false);
  return (
    <NoticeCard
      visible={showDeleteAccountModal}
      onClose={close}
      heading="WHOA THERE VELMO!"
      message="Are you sure you want to delete your account? You can't get your account back afterwards."
      emphasis="heading"
      badge={<TriangleAlert size={44} color={Colors.WHITE} />}
      badgeColor={Colors.PRIMARY_COLOR}
      buttons={[
        { label: 'CANCEL', kind: 'outline', onPress: close },
        { label: 'DELETE', onPress: handleDeleteAction },
      ]}
    />
  );
}
