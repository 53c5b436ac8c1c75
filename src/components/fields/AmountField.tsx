import { StyleSheet, View } from 'react-native';
import { Field } from '#/components/fields/Field';
import { TextInput } from '#/components/fields/TextInput';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/appContext';

interface Props {
  label: string;
  value: string;
  onChangeText: (text: string) => void;
  color: string;
}

/** A sum in the user's currency. */
export function AmountField({ label, value, onChangeText, color }: Props) {
  const { selectedCountry } = useApp();
  return (
    <Field label={label}>
      <View style={[styles.box, { borderColor: color }]}>
        <View style={[styles.currency, { backgroundColor: color }]}>
          <Text style={styles.symbol}>{selectedCountry?.currency_symbol}</Text>
        </View>
        <TextInput
          aria-label={label}
          placeholder="None"
          value={value}
          onChangeText={onChangeText}
          inputMode="decimal"
          returnKeyType="done"
          style={styles.input}
        />
      </View>
    </Field>
  );
}

const styles = StyleSheet.create({
  box: { height: 52, flexDirection: 'row', alignItems: 'center', borderWidth: 1.5, borderRadius: 10 },
  currency: {
    alignSelf: 'stretch',
    minWidth: 56,
    paddingHorizontal: 14,
    borderTopLeftRadius: 8,
    borderBottomLeftRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
  },
  symbol: { ...CommonStyles.heeboMedium, fontSize: 16, color: Colors.WHITE },
  input: { flex: 1, minWidth: 0, height: '100%', paddingHorizontal: 14, fontSize: 20 },
});
