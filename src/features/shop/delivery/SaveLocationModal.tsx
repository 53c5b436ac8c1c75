import { StyleSheet, View } from 'react-native';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { Form } from '#/components/fields/Form';
import { TextField } from '#/components/fields/TextField';
import { ButtonRow } from '#/components/layout/ButtonRow';

interface Props {
  visible: boolean;
  name: string;
  onChange: (name: string) => void;
  onConfirm: () => void;
  onClose: () => void;
}

/** Asks for the name of a new address. */
export function SaveLocationModal({ visible, name, onChange, onConfirm, onClose }: Props) {
  return (
    <ModalCard visible={visible} onClose={onClose} label="Name this location" width={0.86}>
      <View style={styles.form}>
        <Form onSubmit={onConfirm} isReadyToType>
          <TextField
            label="Name this location"
            placeholder="Area Name"
            autoCorrect={false}
            value={name}
            onChangeText={onChange}
          />
        </Form>
      </View>
      <ButtonRow
        buttons={[
          { label: 'CANCEL', kind: 'outline', onPress: onClose },
          { label: 'CONFIRM', kind: 'primary', onPress: onConfirm },
        ]}
      />
    </ModalCard>
  );
}

const styles = StyleSheet.create({ form: { alignSelf: 'stretch' } });
