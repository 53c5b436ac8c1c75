import { StyleSheet } from 'react-native';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { AmountField } from '#/components/fields/AmountField';
import { Form } from '#/components/fields/Form';
import { SwitchRow } from '#/components/fields/SwitchRow';
import { TextField } from '#/components/fields/TextField';
import { FooterButton } from '#/components/layout/FooterButton';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { useDispatch } from '#/core/data/store';
import { useForm } from '#/core/forms/useForm';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillHere } from '#/core/navigation/useStillHere';
import { isOn } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import type { MerchantDetail } from '../records';
import { getMerchantPaymentInfo } from '../slices/scanner';
import { accentColor } from './bandColors';
import { MerchantBanner } from './MerchantBanner';
import { openPayment } from './openPayment';
import { emptyForm, type Origin, paymentRequest, titles } from './paymentRequest';

interface Props {
  origin: Origin;
  merchant: MerchantDetail;
  onClose: () => void;
}

const check = ({ amount }: typeof emptyForm) => ({ amount: amount ? '' : 'Please enter amount' });

/** Asks for the amount, lets the platform price the payment and opens checkout. */
export function MakePayment({ origin, merchant, onClose }: Props) {
  const dispatch = useDispatch();
  const { token, business } = useApp();
  const form = useForm(emptyForm, { check });
  const { values, set, field } = form;
  const isStillHere = useStillHere();
  const accent = accentColor(merchant, business.color_main_hex);

  const [goToCheckout, isPreparing] = useSubmit(async () => {
    if (!form.validate()) return;
    const request = paymentRequest(origin, merchant, values);
    const outcome = await dispatch(getMerchantPaymentInfo(request, token));
    if (outcome.kind !== 'ok' || !isStillHere()) return;
    onClose();
    openPayment(titles[origin], outcome.data, {
      merchantBusinessId: merchant.business_id,
      cashback: request.cashback || null,
      reference: request.reference,
    });
  });

  return (
    <ModalScreen
      visible
      onClose={onClose}
      title={titles[origin]}
      plain
      scrolls
      isBusy={isPreparing}
      contentStyle={styles.form}
      footer={<FooterButton label="CONTINUE TO CHECKOUT" disabled={!values.amount} onPress={goToCheckout} />}
    >
      <Form onSubmit={goToCheckout} isReadyToType>
        <Text style={styles.lead}>You are about to make a payment to:</Text>
        <MerchantBanner merchant={merchant} />
        <AmountField label="ENTER PAYMENT AMOUNT" {...field('amount')} color={business.color_main_hex} />
        {isOn(merchant.has_payment_reference) && (
          <TextField
            label="OPTIONAL REFERENCE"
            placeholder="None"
            autoCorrect={false}
            {...field('reference')}
          />
        )}
        {isOn(merchant.has_cashback) && (
          <SwitchRow
            label="Do you want cashback?"
            value={values.wantsCashback}
            onChange={set('wantsCashback')}
            color={accent}
          />
        )}
        {values.wantsCashback && (
          <>
            <AmountField label="WITHDRAW CASH AMOUNT" {...field('cashback')} color={accent} />
            <Text style={styles.caption}>Please ask the merchant about cashback before paying.</Text>
          </>
        )}
      </Form>
    </ModalScreen>
  );
}

const styles = StyleSheet.create({
  form: { padding: 20, gap: 20 },
  lead: { fontSize: 16, textAlign: 'center' },
  caption: { marginTop: -8, fontSize: 13, color: Colors.GREY_3 },
});
