import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { IconButton } from '#/components/IconButton';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { Loader } from '#/components/waiting/Loader';
import { router } from '#/core/navigation/router';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import type { Role } from '../records';

const QUESTION =
  'Please Choose between I am a Professional Consultant or Carevia - below please state.  Kindly note that you can not change this once selected';

interface Props {
  isBusy: boolean;
  onChoose: (role: Role) => void;
}

export function RoleChoice({ isBusy, onChoose }: Props) {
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
      <View style={styles.roles}>
        {isBusy ? (
          <Loader />
        ) : (
          <>
            <Button label="Customer" kind="primary" onPress={() => choose('patient')} />
            <Button label="Consultant" kind="outline" onPress={() => choose('doctor')} />
          </>
        )}
      </View>
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  close: { alignSelf: 'flex-end', borderRadius: 22 },
  question: { marginVertical: 16, fontSize: 15, lineHeight: 22, textAlign: 'center' },
  /** Keeps the height of the two buttons while the loader replaces them. */
  roles: { alignSelf: 'stretch', minHeight: 98, justifyContent: 'center', gap: 10 },
});
