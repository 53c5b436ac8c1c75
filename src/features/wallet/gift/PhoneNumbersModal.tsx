import { StyleSheet, View } from 'react-native';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { ListRow } from '#/components/lists/ListRow';
import type { PhoneContact } from '#/device/contacts';

interface Props {
  phoneNumbers: PhoneContact['phoneNumbers'];
  onPick: (number: string) => void;
}

/** Asks which of a contact's numbers gets the voucher. The dialog closes only when a number is chosen. */
export function PhoneNumbersModal({ phoneNumbers, onPick }: Props) {
  return (
    <ModalCard visible onClose={() => {}} label="Phone numbers" width={0.8}>
      <View style={styles.numbers}>
        {phoneNumbers.map(({ label, number }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a contact may have the same number twice
          <ListRow key={index} title={number} detail={label} onPress={() => onPick(number)} />
        ))}
      </View>
    </ModalCard>
  );
}

const styles = StyleSheet.create({ numbers: { alignSelf: 'stretch' } });
