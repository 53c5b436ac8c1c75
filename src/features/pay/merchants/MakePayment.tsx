import { ScrollView, StyleSheet, View } from 'react-native';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { AmountField } from '#/components/fields/AmountField';
import { Switch } from '#/components/fields/Switch';
import { TextField } from '#/components/fields/TextField';
import { FooterButton } from '#/components/layout/FooterButton';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useApp } from '#/core/appContext';
import { isOn } from '#/core/read';
import { useDispatch } from '#/core/store';
import { useForm } from '#/core/useForm';
import { useStillHere } from '#/core/useStillHere';
import { useSubmit } from '#/core/useSubmit';
import type { MerchantDetail } from '../records';
import { getMerchantPaymentInfo } from '../slices/scanner';
import { accentColor } from './bandColors';
import { MerchantBanner } from './MerchantBanner';
import { openPayment } from './openPayment';
import { emptyForm, paymentRequest } from './paymentRequest';

interface Props {
  title: string;
  merchant: MerchantDetail;
  onClose: () => void;
}

/** Takes the amount, has the platform price the payment and leads on to checkout. */
export function MakePayment({ title, merchant, onClose }: Props) {
  const dispatch = useDispatch();
  const { token, business } = useApp();
  const { values, set } = useForm(emptyForm);
  const isStillHere = useStillHere();
  const accent = accentColor(merchant, business.color_main_hex);

  const [goToCheckout, isPreparing] = useSubmit(async () => {
    const request = paymentRequest(merchant, values);
    const outcome = await dispatch(getMerchantPaymentInfo(request, token));
    if (outcome.kind !== 'ok' || !isStillHere()) return;
    onClose();
    openPayment(title, outcome.data, {
      merchantBusinessId: merchant.business_id,
      cashback: request.cashback,
      reference: request.reference,
    });
  });

  return (
    <ModalScreen visible onClose={onClose} title={title} plain>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.form}>
        <Text style={styles.lead}>You are about to make a payment to:</Text>
        <MerchantBanner merchant={merchant} />
        <AmountField
          label="ENTER PAYMENT AMOUNT"
          value={values.amount}
          onChangeText={set('amount')}
          color={business.color_main_hex}
        />
        {isOn(merchant.has_payment_reference) && (
          <TextField
            label="OPTIONAL REFERENCE"
            placeholder="None"
            value={values.reference}
            onChangeText={set('reference')}
          />
        )}
        {isOn(merchant.has_cashback) && (
          <View style={styles.question}>
            <Text>Do you want cashback?</Text>
            <Switch
              label="Do you want cashback?"
              value={values.wantsCashback}
              onChange={set('wantsCashback')}
              color={accent}
            />
          </View>
        )}
        {values.wantsCashback && (
          <>
            <AmountField
              label="WITHDRAW CASH AMOUNT"
              value={values.cashback}
              onChangeText={set('cashback')}
              color={accent}
            />
            <Text style={styles.caption}>Please ask the merchant about cashback before paying.</Text>
          </>
        )}
      </ScrollView>
      <FooterButton label="CONTINUE TO CHECKOUT" disabled={!values.amount} onPress={goToCheckout} />
      <SpinnerOverlay loadingStatus={isPreparing} />
    </ModalScreen>
  );
}

const styles = StyleSheet.create({
  form: { ...CommonStyles.column, padding: 20, gap: 20 },
  lead: { fontSize: 16, textAlign: 'center' },
  question: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  caption: { marginTop: -8, fontSize: 13, color: Colors.GREY_3 },
});
