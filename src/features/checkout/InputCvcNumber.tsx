// No scene opens this: only the gallery shows it.
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { Form } from '#/components/fields/Form';
import { TextInput, type TextInputRef } from '#/components/fields/TextInput';
import { ButtonRow } from '#/components/layout/ButtonRow';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { useForm } from '#/core/forms/useForm';

interface Props {
  isPaying: boolean;
  /** Resolves when the payment has ended; the typed digits are then cleared. */
  onPay: (cvv: string) => Promise<void>;
  onClose: () => void;
}

const digits = ['cvv1', 'cvv2', 'cvv3'] as const;

/** Asks for the CVV of a card, one digit per field. */
export function InputCvcNumber({ isPaying, onPay, onClose }: Props) {
  const { values, set, clear } = useForm({ cvv1: '', cvv2: '', cvv3: '' });
  const inputs = useRef<(TextInputRef | null)[]>([]);
  const cvv = digits.map(digit => values[digit]).join('');

  const isComplete = cvv.length === digits.length;
  const pay = async () => {
    if (!isComplete || isPaying) return;
    await onPay(cvv);
    clear();
  };
  return (
    <ModalCard visible onClose={onClose} label="CVV" width={0.85}>
      <Text style={styles.question}>Please enter your CVV to confirm the purchase</Text>
      <Form onSubmit={pay} isReadyToType>
        <View style={styles.digits}>
          {digits.map((digit, index) => (
            <TextInput
              key={digit}
              ref={element => {
                inputs.current[index] = element;
              }}
              aria-label={`Digit ${index + 1}`}
              value={values[digit]}
              onChangeText={text => {
                set(digit)(text);
                if (text) inputs.current[index + 1]?.focus();
              }}
              maxLength={1}
              keyboardType="numeric"
              autoComplete="off"
              isCode
              style={styles.digit}
            />
          ))}
        </View>
      </Form>
      <ButtonRow
        buttons={[
          { label: 'CANCEL', kind: 'outline', disabled: isPaying, onPress: onClose },
          {
            label: 'CONFIRM',
            kind: 'primary',
            disabled: !isComplete,
            busy: isPaying,
            onPress: pay,
          },
        ]}
      />
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  question: { fontSize: 16, textAlign: 'center' },
  digits: { flexDirection: 'row', gap: 12, marginTop: 16 },
  digit: {
    width: 48,
    height: 52,
    borderWidth: 1.5,
    borderRadius: 10,
    borderColor: Colors.PRIMARY_COLOR,
    fontSize: 24,
    textAlign: 'center',
  },
});
