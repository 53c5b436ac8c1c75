import Coins from 'lucide-react-native/icons/coins';
import { ScrollView, StyleSheet } from 'react-native';
import { AmountField } from '#/components/fields/AmountField';
import { Form } from '#/components/fields/Form';
import { FooterButton } from '#/components/layout/FooterButton';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/appContext';
import { removeNonNumber } from '#/core/checks';
import { notify } from '#/core/notify';
import { useForm } from '#/core/useForm';
import { NumberField } from '../kit/NumberField';
import type { useQuote } from '../kit/useQuote';
import { getAirtimeHistory, getAirtimePaymentInfo } from '../slices/airtimeAndData';
import { Provider } from './Provider';
import { checkTopUp, totalWithVat } from './topUp';

interface Props {
  askPrice: ReturnType<typeof useQuote>[0];
}

/** Tops up any phone with any amount. */
export function BuyAirtime({ askPrice }: Props) {
  const { token, business } = useApp();
  const form = useForm({ phoneNumber: '', amount: '' }, { check: checkTopUp });
  const { phoneNumber, amount } = form.values;
  const digitsOf = (key: 'phoneNumber' | 'amount') => ({
    ...form.field(key),
    onChangeText: (text: string) => form.set(key)(removeNonNumber(text)),
  });
  const sum = { color: business.color_main_hex, icon: Coins };

  const buy = async () => {
    if (!form.isReady()) return notify.alert('Error', form.problem());
    const isPriced = await askPrice(getAirtimePaymentInfo(amount, token), ({ checkout, data }) => ({
      title: 'Airtime Topup',
      productType: 'airtimetopup',
      product: data,
      phoneNumber,
      cart: checkout,
    }));
    if (isPriced) form.clear();
  };
  return (
    <>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.form}>
        <Provider />
        <Form onSubmit={buy}>
          <NumberField
            label="Enter a phone number"
            note={`YOUR NUMBER IS ${phoneNumber}`}
            placeholder="Phone number"
            getHistory={getAirtimeHistory}
            {...digitsOf('phoneNumber')}
          />
          <AmountField
            label="Enter an amount"
            placeholder="0"
            inputMode="numeric"
            {...sum}
            {...digitsOf('amount')}
          />
        </Form>
        <Text style={styles.note}>This is the amount you'll receive, excluding 15% VAT.</Text>
        <AmountField label="Total (with 15% VAT)" placeholder="0.00" value={totalWithVat(amount)} {...sum} />
      </ScrollView>
      <FooterButton label="BUY" onPress={buy} />
    </>
  );
}

const styles = StyleSheet.create({
  form: { ...CommonStyles.column, padding: 20, gap: 20 },
  note: { marginTop: -12, fontSize: 13, color: Colors.GREY_3 },
});
