// No scene opens this modal: only the gallery shows it.
import LayoutDashboard from 'lucide-react-native/icons/layout-dashboard';
import { NoticeCard } from '#/components/dialogs/NoticeCard';
import { Colors } from '#/components/theme';
import type { BusinessTheme } from '#/core/platform/records';

interface Props {
  showCustomHomeIntroModal: boolean;
  setShowCustomHomeIntroModal: (isShown: false) => void;
  business: BusinessTheme;
}

/** Tells users that they can choose what their home screen shows. */
export function CustomHomeIntroModal({
  showCustomHomeIntroModal,
  setShowCustomHomeIntroModal,
  business,
}: Props) {
  const close = () => setShowCustomHomeIntroModal(false);
  return (
    <NoticeCard
      visible={showCustomHomeIntroModal}
      onClose={close}
      badge={<LayoutDashboard size={44} color={Colors.WHITE} />}
      badgeColor={business.color_main_hex}
      heading="Introducing custom Home layouts"
      message="You can now change your Home Screen's layout. Just tap the Switch button, try it. You can also edit it from the Menu list."
      emphasis="heading"
      buttons={[{ label: "LET'S GO", kind: 'primary', onPress: close }]}
    />
  );
}
