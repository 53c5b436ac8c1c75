import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { AmountField } from '#/components/fields/AmountField';
import { Form } from '#/components/fields/Form';
import { ButtonRow } from '#/components/layout/ButtonRow';
import { useApp } from '#/core/user/appContext';
import { useQuote } from '../kit/useQuote';
import type { DstvAccountItem } from '../records';
import { getDstvPaymentInfo } from '../slices/dstv';

interface Props {
  product: DstvAccountItem;
  /** The number that the user typed: of the smart card or of the customer. */
  accountNumber: string;
  onClose: () => void;
}

/** Asks for the amount to pay. The dialog stays open until the platform has returned the price. */
export function TopUpAmount({ product, accountNumber, onClose }: Props) {
  const { token, business } = useApp();
  const [amount, setAmount] = useState('');
  const [goToCheckout, isPreparing] = useQuote();

  const confirm = async () => {
    if (!amount) return;
    const quote = getDstvPaymentInfo(amount, accountNumber, product.description ?? '', token);
    const hasOpened = await goToCheckout(quote, ({ checkout }) => ({
      title: 'DStv',
      productType: 'dstv',
      product: { ...product, accountNumber },
      cart: checkout,
    }));
    if (hasOpened) onClose();
  };
  return (
    <ModalCard visible onClose={onClose} label="Enter a top-up amount" width={0.85}>
      <View style={styles.entry}>
        <Form onSubmit={confirm} isQuick isReadyToType>
          <AmountField
            label="Enter a top-up amount"
            placeholder="Amount"
            value={amount}
            onChangeText={setAmount}
            color={business.color_main_hex}
          />
        </Form>
      </View>
      <ButtonRow
        buttons={[
          { label: 'CANCEL', kind: 'outline', onPress: onClose },
          { label: 'CONFIRM', kind: 'primary', disabled: !amount, busy: isPreparing, onPress: confirm },
        ]}
      />
    </ModalCard>
  );
}

const styles = StyleSheet.create({ entry: { alignSelf: 'stretch' } });
