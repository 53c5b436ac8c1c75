import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { AmountField } from '#/components/fields/AmountField';
import { Form } from '#/components/fields/Form';
import { FooterButton } from '#/components/layout/FooterButton';
import { Screen } from '#/components/layout/Screen';
import { useApp } from '#/core/user/appContext';
import { AccountScreen, type Found, type Supplier } from '../kit/AccountScreen';
import { SelectedAccount } from '../kit/SelectedAccount';
import { useQuote } from '../kit/useQuote';
import type { ElectricityAccount } from '../records';
import type { getElectricityPaymentInfo } from '../slices/electricity';

interface Props extends Pick<Supplier<ElectricityAccount>, 'title' | 'getAccount' | 'getHistory'> {
  getPaymentInfo: typeof getElectricityPaymentInfo;
}

/** Sells electricity or water for a prepaid meter. */
export function PrepaidMeter({ getPaymentInfo, ...supplier }: Props) {
  return (
    <AccountScreen supplier={{ ...supplier, label: 'Enter your meter number', placeholder: 'Meter number' }}>
      {found => <Payment {...found} title={supplier.title} getPaymentInfo={getPaymentInfo} />}
    </AccountScreen>
  );
}

type PaymentProps = Found<ElectricityAccount> & Pick<Props, 'title' | 'getPaymentInfo'>;

function Payment({ account, onChange, title, getPaymentInfo }: PaymentProps) {
  const { token, business } = useApp();
  const [amount, setAmount] = useState('');
  const [goToCheckout, isPreparing] = useQuote();

  const buy = async () => {
    if (!amount) return;
    const hasOpened = await goToCheckout(getPaymentInfo(amount, account.meter, token), ({ checkout }) => ({
      title,
      productType: 'elecwater',
      product: account,
      cart: checkout,
    }));
    if (hasOpened) setAmount('');
  };
  return (
    <Screen
      title={title}
      plain
      scrolls
      isBusy={isPreparing}
      contentStyle={styles.form}
      footer={<FooterButton label="BUY" disabled={!amount} onPress={buy} />}
    >
      <SelectedAccount name={account.name} number={account.meter} onChange={onChange} />
      <Form onSubmit={buy} isReadyToType>
        <AmountField
          label="Enter a custom total"
          value={amount}
          onChangeText={setAmount}
          color={business.color_main_hex}
        />
      </Form>
    </Screen>
  );
}

const styles = StyleSheet.create({ form: { padding: 20, gap: 24 } });
