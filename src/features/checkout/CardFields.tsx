import { type ComponentProps, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Switch } from '#/components/fields/Switch';
import { TextField } from '#/components/fields/TextField';
import type { TextInputRef } from '#/components/fields/TextInput';
import { Text } from '#/components/Text';
import type { Form } from '#/core/useForm';
import type { NewCard } from './records';

type Field = keyof NewCard;

/** As the return key goes through them. */
const order: Field[] = [
  'cardNumber',
  'expiryMonth',
  'expiryYear',
  'cvv',
  'cardHolderName',
  'businessName',
  'businessAddress',
];

const numeric = { keyboardType: 'numeric', autoCorrect: false } as const;
const named = { autoCapitalize: 'words', autoCorrect: false } as const;

interface Props {
  form: Form<NewCard>;
  isBusinessCard: boolean;
  onBusinessCard: (isOn: boolean) => void;
}

export function CardFields({ form: { values, set }, isBusinessCard, onBusinessCard }: Props) {
  const inputs = useRef<Partial<Record<Field, TextInputRef | null>>>({});

  const field = (
    name: Field,
    label: string,
    placeholder: string,
    input: Partial<ComponentProps<typeof TextField>>,
  ) => (
    <TextField
      ref={element => {
        inputs.current[name] = element;
      }}
      label={label}
      placeholder={placeholder}
      value={values[name]}
      onChangeText={set(name)}
      submitBehavior="submit"
      onSubmitEditing={() => inputs.current[order[order.indexOf(name) + 1] ?? name]?.focus()}
      {...input}
    />
  );
  const short = { ...numeric, style: styles.third };

  return (
    <>
      {field('cardNumber', 'CARD NUMBER', 'e.g 1111 2222 3333 4444', {
        ...numeric,
        autoComplete: 'cc-number',
      })}
      <View style={styles.row}>
        {field('expiryMonth', 'EXPIRY MONTH', 'e.g 01', {
          ...short,
          maxLength: 2,
          autoComplete: 'cc-exp-month',
        })}
        {field('expiryYear', 'EXPIRY YEAR', 'e.g 2020', {
          ...short,
          maxLength: 4,
          autoComplete: 'cc-exp-year',
        })}
        {field('cvv', 'CVV', 'e.g 123', { ...short, maxLength: 3, isCode: true, autoComplete: 'cc-csc' })}
      </View>
      {field('cardHolderName', 'CARD NAME', 'e.g Maria Shipanga', { ...named, autoComplete: 'cc-name' })}
      <View style={styles.question}>
        <Text style={styles.text}>Is this a Business Card?</Text>
        <Switch label="Is this a Business Card?" value={isBusinessCard} onChange={onBusinessCard} />
      </View>
      {isBusinessCard && (
        <>
          {field('businessName', 'BUSINESS NAME', 'e.g Business name', named)}
          {field('businessAddress', 'BUSINESS ADDRESS / PO BOX', 'P.O Box 1234, Swakopmund', named)}
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 12 },
  third: { flex: 1, minWidth: 0 },
  question: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  text: { fontSize: 15 },
});
