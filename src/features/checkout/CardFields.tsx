import type { ComponentProps } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { SwitchRow } from '#/components/fields/SwitchRow';
import { TextField } from '#/components/fields/TextField';
import type { Form } from '#/core/forms/useForm';
import type { NewCard } from './records';

const digits = { keyboardType: 'numeric', autoCorrect: false } as const;

type Input = Omit<ComponentProps<typeof TextField>, 'value'>;

const inputs: Record<keyof NewCard, Input> = {
  cardNumber: {
    label: 'CARD NUMBER',
    placeholder: 'e.g 1111 2222 3333 4444',
    autoComplete: 'cc-number',
    ...digits,
  },
  expiryMonth: {
    label: 'EXPIRY MONTH',
    placeholder: 'e.g 01',
    maxLength: 2,
    autoComplete: 'cc-exp-month',
    ...digits,
  },
  expiryYear: {
    label: 'EXPIRY YEAR',
    placeholder: 'e.g 2020',
    maxLength: 4,
    autoComplete: 'cc-exp-year',
    ...digits,
  },
  cvv: {
    label: 'CVV',
    placeholder: 'e.g 123',
    maxLength: 3,
    isCode: true,
    autoComplete: 'cc-csc',
    ...digits,
  },
  cardHolderName: {
    label: 'CARD NAME',
    placeholder: 'e.g Maria Shipanga',
    // Android has no autofill type for the cardholder's name, so it gets the general one.
    autoComplete: Platform.OS === 'android' ? 'name' : 'cc-name',
    isName: true,
  },
  businessName: { label: 'BUSINESS NAME', placeholder: 'e.g Business name', isName: true },
  businessAddress: {
    label: 'BUSINESS ADDRESS / PO BOX',
    placeholder: 'P.O Box 1234, Swakopmund',
    isName: true,
  },
};

interface Props {
  form: Form<NewCard>;
  isBusinessCard: boolean;
  onBusinessCard: (isOn: boolean) => void;
}

export function CardFields({ form, isBusinessCard, onBusinessCard }: Props) {
  const field = (name: keyof NewCard, style?: object) => (
    <TextField {...inputs[name]} {...form.field(name)} style={style} />
  );
  return (
    <>
      {field('cardNumber')}
      <View style={styles.row}>
        {field('expiryMonth', { flex: 12 })}
        {field('expiryYear', { flex: 11 })}
        {field('cvv', { flex: 10 })}
      </View>
      {field('cardHolderName')}
      <SwitchRow label="Is this a Business Card?" value={isBusinessCard} onChange={onBusinessCard} />
      {isBusinessCard && (
        <>
          {field('businessName')}
          {field('businessAddress')}
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
});
