import { StyleSheet } from 'react-native';
import { PremiumShield } from '#/components/artwork/PremiumShield';
import { Button } from '#/components/Button';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { Logo } from '#/components/Logo';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { router } from '#/core/navigation/router';

interface Props {
  showForPremiumUserModal: boolean;
  /** Called with false to close. */
  handleShowForPremiumUserModal: (show: boolean) => void;
  textInfo: string;
}

/** For users without access to the SOS, with a button to the subscriptions. */
export function SosPremiumUserInfoModal({
  showForPremiumUserModal,
  handleShowForPremiumUserModal,
  textInfo,
}: Props) {
  const close = () => handleShowForPremiumUserModal(false);
  const upgrade = () => {
    close();
    router.open('subscriptions');
  };
  return (
    <ModalCard
      visible={showForPremiumUserModal}
      label={textInfo || 'Premium'}
      onClose={close}
      width={0.8}
      badge={<Logo name="velmo" width={44} height={48} />}
    >
      <Text style={styles.text}>{textInfo}</Text>
      <Text style={[styles.text, styles.warning]}>
        The SOS button can't alert anybody yet. If you need help now, call somebody.
      </Text>
      <Button label="UPGRADE TO PREMIUM" kind="accent" icon={PremiumShield} onPress={upgrade} />
      <Button label="CLOSE" kind="plain" onPress={close} style={styles.close} />
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  text: { marginBottom: 20, fontSize: 16, lineHeight: 23, textAlign: 'center' },
  warning: CommonStyles.heeboBold,
  close: { marginTop: 8 },
});
