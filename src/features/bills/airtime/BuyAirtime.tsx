import Coins from 'lucide-react-native/icons/coins';
import { ScrollView, StyleSheet } from 'react-native';
import { AmountField } from '#/components/fields/AmountField';
import { Form } from '#/components/fields/Form';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { removeNonNumber } from '#/core/forms/checks';
import { useApp } from '#/core/user/appContext';
import { NumberField } from '../kit/NumberField';
import { getAirtimeHistory } from '../slices/airtimeAndData';
import { Provider } from './Provider';
import { totalWithVat } from './topUp';
import type { useTopUp } from './useTopUp';

/** The form that tops up any phone number with any amount. */
export function BuyAirtime({ form, buy }: ReturnType<typeof useTopUp>) {
  const { business } = useApp();
  const { phoneNumber, amount, provider } = form.values;
  const digits = (key: 'phoneNumber' | 'amount') => ({
    ...form.field(key),
    onChangeText: (text: string) => form.set(key)(removeNonNumber(text)),
  });
  const sum = { color: business.color_main_hex, icon: Coins };
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.form}>
      <Form onSubmit={buy}>
        <Provider provider={provider} onChange={form.set('provider')} />
        <NumberField
          label="Enter a phone number"
          note={`YOUR NUMBER IS ${phoneNumber}`}
          placeholder="Phone number"
          getHistory={getAirtimeHistory}
          {...digits('phoneNumber')}
        />
        <AmountField
          label="Enter an amount"
          placeholder="0"
          inputMode="numeric"
          {...sum}
          {...digits('amount')}
        />
        <Text style={styles.note}>This is the amount you'll receive, excluding 15% VAT.</Text>
        <AmountField label="Total (with 15% VAT)" placeholder="0.00" value={totalWithVat(amount)} {...sum} />
      </Form>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  form: { padding: 20, gap: 20 },
  note: { marginTop: -12, fontSize: 13, color: Colors.GREY_3 },
});
