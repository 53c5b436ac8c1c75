import Delete from 'lucide-react-native/icons/delete';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { ButtonRow } from '#/components/layout/ButtonRow';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { isPin, PIN_LENGTH } from './pin';

interface Props {
  isPaying: boolean;
  /** Resolves when the payment has ended; the typed PIN is then cleared. */
  onPay: (pin: string) => Promise<void>;
  onClose: () => void;
}

/** Asks for the PIN on its own keypad, because a system keyboard might learn what is typed. */
export function InputSecurityPin({ isPaying, onPay, onClose }: Props) {
  const [pin, setPin] = useState('');
  const canPay = isPin(pin) && !isPaying;
  const pay = async () => {
    await onPay(pin);
    setPin('');
  };
  const erase = () => setPin(current => current.slice(0, -1));
  const handleKey = (key: string) => {
    if (/^\d$/.test(key)) setPin(add(key));
    else if (key === 'Backspace' || key === 'Delete') erase();
    else if (key === 'Enter' && canPay) pay();
  };
  return (
    <ModalCard visible onClose={onClose} label="Security pin" onKey={handleKey} width={0.9}>
      <Text style={styles.label}>Enter your security pin</Text>
      <View role="status" aria-live="polite" aria-label={`${pin.length} digits entered`} style={styles.box}>
        <Text style={styles.mask}>{[...pin].fill('*').join(' ')}</Text>
      </View>
      <View style={styles.keys}>
        {[...'123456789'].map(digit => (
          <Key key={digit} label={digit} onPress={() => setPin(add(digit))} />
        ))}
        <Key label="CLEAR" onPress={() => setPin('')} />
        <Key label="0" onPress={() => setPin(add('0'))} />
        <Key label="Delete" onPress={erase}>
          <Delete size={26} color={Colors.BLACK} />
        </Key>
      </View>
      <ButtonRow
        buttons={[
          { label: 'CANCEL', kind: 'outline', disabled: isPaying, onPress: onClose },
          { label: 'PAY', kind: 'primary', disabled: !isPin(pin), busy: isPaying, onPress: pay },
        ]}
      />
    </ModalCard>
  );
}

const add = (digit: string) => (pin: string) => (pin + digit).slice(0, PIN_LENGTH);

function Key({ label, onPress, children }: { label: string; onPress: () => void; children?: ReactNode }) {
  return (
    <Touchable aria-label={label} onPress={onPress} style={styles.key}>
      {children ?? <Text style={label.length > 1 ? styles.word : styles.digit}>{label}</Text>}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  label: { fontSize: 16, marginBottom: 12 },
  box: {
    alignSelf: 'stretch',
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: 10,
    borderColor: Colors.PRIMARY_COLOR,
  },
  mask: { ...CommonStyles.heeboBold, fontSize: 24, lineHeight: 34 },
  keys: { alignSelf: 'stretch', flexDirection: 'row', flexWrap: 'wrap', marginTop: 12 },
  key: { width: '33.33%', height: 60, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
  digit: { ...CommonStyles.heeboMedium, fontSize: 24 },
  word: { ...CommonStyles.heeboMedium, fontSize: 14 },
});
