import { StyleSheet } from 'react-native';
import { Form } from '../fields/Form';
import { TextInput } from '../fields/TextInput';
import { ButtonRow } from '../layout/ButtonRow';
import { Text } from '../Text';
import { CommonStyles } from '../theme';
import { Loader } from '../waiting/Loader';
import { ModalCard } from './ModalCard';

interface Props {
  visible: boolean;
  /** For screen readers. */
  label: string;
  title: string;
  placeholder: string;
  code: string;
  onChange: (code: string) => void;
  onRedeem: () => void;
  isRedeeming: boolean;
  /** False disables "REDEEM", for example while the code is empty. */
  canRedeem?: boolean;
  onClose: () => void;
}

/** Asks for a code to redeem. */
export function CodeCard({
  visible,
  label,
  title,
  placeholder,
  code,
  onChange,
  onRedeem,
  isRedeeming,
  canRedeem = true,
  onClose,
}: Props) {
  return (
    <ModalCard visible={visible} onClose={onClose} label={label} width={0.8}>
      <Text style={styles.title}>{title}</Text>
      <Form onSubmit={() => canRedeem && onRedeem()} isReadyToType>
        <TextInput
          aria-label="Code"
          placeholder={placeholder}
          value={code}
          onChangeText={onChange}
          autoCapitalize="none"
          autoCorrect={false}
          style={CommonStyles.textInputStyle}
        />
      </Form>
      {isRedeeming ? (
        <Loader />
      ) : (
        <ButtonRow
          buttons={[
            { label: 'CANCEL', kind: 'outline', onPress: onClose },
            { label: 'REDEEM', kind: 'primary', disabled: !canRedeem, onPress: onRedeem },
          ]}
        />
      )}
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  title: { fontSize: 16, marginBottom: 12 },
});
