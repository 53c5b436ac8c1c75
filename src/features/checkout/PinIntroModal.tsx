import LockKeyhole from 'lucide-react-native/icons/lock-keyhole';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { router } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';

/** For users without a payment PIN: explains it and opens the scene to create one. */
export function PinIntroModal({ onClose }: { onClose: () => void }) {
  const { business } = useApp();
  const create = () => {
    onClose();
    router.open('paymentSecurity');
  };
  return (
    <ModalCard visible onClose={onClose} label="BETTER SECURITY" width={0.85}>
      <View style={[styles.picture, { borderColor: business.color_main_hex }]}>
        <LockKeyhole size={44} color={business.color_main_hex} strokeWidth={1.5} />
        <Text style={styles.stars}>* * * *</Text>
      </View>
      <Text role="heading" style={styles.title}>
        BETTER SECURITY
      </Text>
      <Text style={styles.text}>
        Hey there velmo! We're making the RadadAvi and all your purchases more secure.
      </Text>
      <Text style={styles.text}>
        {'You no longer need to remember a bunch of different CVV numbers for all your cards.\n'}
        Instead we're locking your cards behind a secure vault with just one secure pin code that you control.
      </Text>
      <Text style={[styles.text, styles.onward]}>
        Tap the button below to get started in just two easy steps.
      </Text>
      <Button label="CREATE MY SECURE PIN" kind="primary" onPress={create} style={styles.create} />
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  picture: {
    width: 120,
    height: 120,
    borderWidth: 3,
    borderRadius: 60,
    alignItems: 'center',
    justifyContent: 'center',
  },
  stars: { ...CommonStyles.heeboBold, fontSize: 20, lineHeight: 24 },
  title: { ...CommonStyles.heeboBold, fontSize: 20, marginTop: 12 },
  text: { fontSize: 14, lineHeight: 20, marginTop: 10, textAlign: 'center' },
  onward: { ...CommonStyles.heeboMedium, color: Colors.ACCENT_DARK },
  create: { alignSelf: 'stretch', marginTop: 16 },
});
