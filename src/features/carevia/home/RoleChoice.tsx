import X from 'lucide-react-native/icons/x';
import { StyleSheet } from 'react-native';
import { Button } from '#/components/Button';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { IconButton } from '#/components/IconButton';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { useApp } from '#/core/appContext';
import { notify } from '#/core/notify';
import { router } from '#/core/router';
import type { Role } from '../records';

const QUESTION =
  'Please Choose between I am a Professional Consultant or Carevia - below please state.  Kindly note that you can not change this once selected';

export function RoleChoice({ onChoose }: { onChoose: (role: Role) => void }) {
  const { color_main_hex } = useApp().business;
  const choose = async (role: Role) => {
    if (await notify.confirm('Are you sure?', 'This action cannot be undone')) onChoose(role);
  };
  return (
    <ModalCard visible onClose={router.pop} label="Choose your role" width={0.85}>
      <IconButton
        icon={X}
        label="Close"
        color={Colors.WHITE}
        onPress={router.pop}
        style={[styles.close, { backgroundColor: color_main_hex }]}
      />
      <Text style={styles.question}>{QUESTION}</Text>
      <Button label="Customer" kind="primary" onPress={() => choose('patient')} style={styles.role} />
      <Button label="Consultant" kind="outline" onPress={() => choose('doctor')} style={styles.role} />
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  close: { alignSelf: 'flex-end', borderRadius: 22 },
  question: { marginVertical: 16, fontSize: 15, lineHeight: 22, textAlign: 'center' },
  role: { alignSelf: 'stretch', marginBottom: 10 },
});
