import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { StyleSheet } from 'react-native';
import { Button } from './Button';
import { NoticeCard } from './NoticeCard';
import { Colors } from './theme';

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
      buttons={
        <>
          <Button label="CANCEL" kind="outline" onPress={stay} style={styles.button} />
          <Button label="SIGN ME OUT" onPress={handleLogout} style={styles.button} />
        </>
      }
    />
  );
}

const styles = StyleSheet.create({ button: { flex: 1, paddingHorizontal: 4 } });
