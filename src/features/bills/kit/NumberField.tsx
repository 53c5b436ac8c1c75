import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { type Ref, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Field } from '#/components/fields/Field';
import { TextInput, type TextInputRef } from '#/components/fields/TextInput';
import { IconButton } from '#/components/IconButton';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { AccountHistoryModal, type GetHistory } from './AccountHistoryModal';

interface Props {
  label: string;
  placeholder: string;
  value: string;
  onChangeText: (number: string) => void;
  getHistory: GetHistory;
  /** A text above the number. */
  note?: string;
  /** The validation message to show. */
  problem?: string;
  ref?: Ref<TextInputRef>;
}

/** A field for a number, with a list of those that the user has paid for before. */
export function NumberField({
  label,
  placeholder,
  value,
  onChangeText,
  getHistory,
  note,
  problem,
  ref,
}: Props) {
  const [isChoosing, setChoosing] = useState(false);
  const pick = (number: string) => {
    onChangeText(number);
    setChoosing(false);
  };
  return (
    <Field label={label} problem={problem}>
      {note && <Text style={styles.note}>{note}</Text>}
      <View>
        <TextInput
          ref={ref}
          placeholder={placeholder}
          value={value}
          onChangeText={onChangeText}
          inputMode="numeric"
          autoCapitalize="none"
          autoCorrect={false}
          style={[CommonStyles.textInputStyle, styles.input]}
        />
        <IconButton
          icon={ChevronDown}
          label="Recently used numbers"
          onPress={() => setChoosing(true)}
          style={styles.arrow}
        />
      </View>
      {isChoosing && (
        <AccountHistoryModal getHistory={getHistory} onPick={pick} onClose={() => setChoosing(false)} />
      )}
    </Field>
  );
}

const styles = StyleSheet.create({
  note: { fontSize: 13, color: Colors.GREY_3 },
  input: { height: 52, paddingRight: 52, fontSize: 20 },
  arrow: { position: 'absolute', right: 4, top: 4 },
});
