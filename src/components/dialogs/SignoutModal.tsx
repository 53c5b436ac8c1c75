import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { Colors } from '../theme';
import { NoticeCard } from './NoticeCard';

interface Props {
  showSignoutModal?: boolean;
  /** Called with false to stay signed in. */
  handleSignoutModal: (show: boolean) => void;
  handleLogout: () => void;
}

export function SignoutModal({ showSignoutModal = false, handleSignoutModal, handleLogout }: Props) {
  const stay = () => handleSignoutModal(false);
  return (
    <NoticeCard
      visible={showSignoutModal}
      onClose={stay}
      heading="SIGN OUT NOTICE"
      message="You are about to sign out of your account. Do you really want to go?"
      emphasis="heading"
      badge={<TriangleAlert size={44} color={Colors.BLACK} />}
      buttons={[
        { label: 'CANCEL', kind: 'outline', onPress: stay },
        { label: 'SIGN ME OUT', onPress: handleLogout },
      ]}
    />
  );
}
