import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FooterButton } from '#/components/layout/FooterButton';
import { PillTabs } from '#/components/layout/PillTabs';
import { Screen } from '#/components/layout/Screen';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { useApp } from '#/core/user/appContext';
import { Aweh } from '../airtime/Aweh';
import { BuyAirtime } from '../airtime/BuyAirtime';
import { useTopUp } from '../airtime/useTopUp';
import { useQuote } from '../kit/useQuote';
import type { AirtimeVoucher } from '../records';
import { getAirtimeVoucherPaymentInfo, getAirtimeVouchers } from '../slices/airtimeAndData';

/** "DIRECT" tops up a phone number. The others are operators, spelled as in the `group` of vouchers. */
const airtimeCategories = ['AWEH', 'MTC', 'TNMOBILE', 'PARATUS', 'CELLC', 'ATC', 'DIRECT'].map(name => ({
  name,
}));

export default function AirtimeAndDataContainer() {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [category, setCategory] = useState(airtimeCategories[0]);
  const pager = usePager(1, () => dispatch(getAirtimeVouchers(token)));
  const [goToCheckout, isPreparing] = useQuote();
  const topUp = useTopUp();

  const choose = (chosen: typeof category) => {
    if (chosen === category) return;
    topUp.form.clear();
    setCategory(chosen);
  };
  const buy = (voucher: AirtimeVoucher) =>
    goToCheckout(getAirtimeVoucherPaymentInfo(voucher.code, token), ({ checkout }) => ({
      title: 'Airtime & Data',
      productType: 'airtime',
      product: voucher,
      cart: checkout,
    }));

  const isDirect = category?.name === 'DIRECT';
  const vouchers = { ...pager, rows: pager.rows.filter(({ group }) => group === category?.name) };
  return (
    <Screen
      title="Airtime & Data"
      plain
      isBusy={isPreparing || topUp.isBusy}
      footer={isDirect && <FooterButton label="BUY" onPress={topUp.buy} />}
    >
      <View style={styles.tabs}>
        <PillTabs tabs={airtimeCategories} selected={category} onSelect={choose} />
      </View>
      {isDirect ? <BuyAirtime {...topUp} /> : <Aweh key={category?.name} pager={vouchers} onBuy={buy} />}
    </Screen>
  );
}

const styles = StyleSheet.create({ tabs: { paddingVertical: 8 } });
