import { type ReactElement, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Country, { type Country as CountryData } from '#/core/formats/country';
import { phoneNumberLength } from '#/core/forms/checks';
import { CountryPicker, Flag } from '../CountryPicker';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { Colors, CommonStyles } from '../theme';
import { Field } from './Field';
import { readPhoneNumber } from './readPhoneNumber';
import { TextInput, type TextInputProps } from './TextInput';

export interface Phone {
  /** The two-letter country code. The flag needs it, as several countries share a dial code. */
  iso2: string;
  /** With the "+", for example "+264". */
  dialCode: string;
  /** Digits, without the dial code. */
  number: string;
}

export interface PhoneFieldProps
  extends Omit<TextInputProps, 'value' | 'onChange' | 'onChangeText' | 'maxLength' | 'style'> {
  phone: Phone;
  onChange: (phone: Phone) => void;
  /** Keeps a leading zero. By default it is dropped, as numbers after a dial code have none. */
  keepsZero?: boolean;
  /** Draws the scene's own text field, so that the number looks like the other fields. */
  renderField?: (input: TextInputProps) => ReactElement;
  codeStyle?: StyleProp<ViewStyle>;
  codeColor?: string;
  /** Shown above the field. */
  label?: string;
  /** Why the number can't be sent. */
  problem?: string;
}

const drawField = (field: TextInputProps) => <TextInput {...field} style={CommonStyles.textInputStyle} />;

/** The country of a number that was pasted with another dial code than the chosen one. */
function otherCountryIn(text: string, { dialCode, number }: Phone): CountryData | undefined {
  const whole = text.replace(/[^\d+]/g, '');
  // If the user types a "+" in front of a number, its first digits needn't be a dial code.
  if (!whole.startsWith('+') || whole.startsWith(dialCode) || text === `+${number}`) return;
  return Country.getAll().find(country => !country.priority && whole.startsWith(`+${country.dialCode}`));
}

/** The field for every phone number: a dial code to choose and a number to type. */
export function PhoneField({
  phone,
  onChange,
  keepsZero,
  renderField = drawField,
  codeStyle,
  codeColor = Colors.BLACK,
  label,
  problem,
  ...input
}: PhoneFieldProps) {
  const [isChoosing, setChoosing] = useState(false);
  const { iso2, dialCode, number } = phone;
  /** The text may contain the dial code of the country, also if that is chosen after pasting a number. */
  const enter = (text: string, country?: CountryData) => {
    const code = country ? `+${country.dialCode}` : dialCode;
    const rules = { dialCode: code, keepsZero, maxLength: phoneNumberLength(code), previous: number };
    onChange({ iso2: country?.iso2 ?? iso2, dialCode: code, number: readPhoneNumber(text, rules) });
  };
  return (
    <Field label={label} problem={problem}>
      <View style={styles.row}>
        <Touchable
          aria-label={`Dial code ${dialCode}`}
          onPress={() => setChoosing(true)}
          style={[styles.code, codeStyle]}
        >
          <Flag code={iso2} size={30} />
          <Text style={[styles.dialCode, { color: codeColor }]}>{dialCode}</Text>
        </Touchable>
        <View style={styles.number}>
          {renderField({
            'aria-label': 'Phone number',
            keyboardType: 'number-pad',
            autoComplete: 'tel-national',
            autoCorrect: false,
            returnKeyType: 'done',
            ...input,
            value: number,
            onChangeText: text => enter(text, otherCountryIn(text, phone)),
          })}
        </View>
      </View>
      <CountryPicker
        close={isChoosing}
        selectCountry={country => {
          setChoosing(false);
          enter(number, country);
        }}
        onClose={() => setChoosing(false)}
      />
    </Field>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  code: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  dialCode: { fontSize: 16 },
  number: { flex: 1, minWidth: 0 },
});
