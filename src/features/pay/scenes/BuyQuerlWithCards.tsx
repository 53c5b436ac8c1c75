import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FooterButton } from '#/components/layout/FooterButton';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useDispatch } from '#/core/data/store';
import { numberWithCommas } from '#/core/formats/money';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillHere } from '#/core/navigation/useStillHere';
import { useApp } from '#/core/user/appContext';
import { amounts, totalOf, withoutCommas } from '../coins/amounts';
import { buyQuerls } from '../coins/requests';
import { usePaymentPage } from '../coins/usePaymentPage';

/** Lets the user choose an amount of coins to buy. The card is charged on a web page of the platform. */
export default function BuyQuerlWithCards() {
  const dispatch = useDispatch();
  const { token, selectedCountry } = useApp();
  const isStillHere = useStillHere();
  const openPaymentPage = usePaymentPage();
  const [chosen, choose] = useState<number | null>(null);
  const symbol = selectedCountry?.currency_symbol ?? '';
  const total = totalOf(chosen);

  const [pay, isPreparing] = useSubmit(async () => {
    const outcome = await dispatch(buyQuerls(withoutCommas(total), token));
    if (outcome.kind === 'ok' && isStillHere()) openPaymentPage(outcome.data);
  });

  return (
    <Screen
      title="Buy Querl$ with your card"
      plain
      isBusy={isPreparing}
      scrolls
      contentStyle={styles.page}
      footer={<FooterButton label={`PAY ${symbol} ${total}`} disabled={chosen === null} onPress={pay} />}
    >
      <Text role="heading" style={styles.heading}>
        Choose a top-up amount
      </Text>
      <View role="radiogroup" aria-label="Choose a top-up amount" style={styles.amounts}>
        {amounts.map(amount => {
          const isChosen = amount === chosen;
          return (
            <Touchable
              key={amount}
              role="radio"
              aria-checked={isChosen}
              onPress={() => choose(isChosen ? null : amount)}
              style={[styles.pill, isChosen && styles.chosen]}
            >
              <Text style={[styles.amount, isChosen && styles.chosenAmount]}>
                {`${symbol} ${numberWithCommas(amount)}`}
              </Text>
            </Touchable>
          );
        })}
      </View>
      <Text style={styles.note}>
        {'• '}
        <Text style={styles.fee}>Please note that a 2% bank transaction fee is added to the total.</Text>
        {'\n• When paying with Querl$, there are no bank fees, no charges.'}
      </Text>
    </Screen>
  );
}

const styles = StyleSheet.create({
  page: { gap: 20, padding: 20 },
  heading: { ...CommonStyles.heeboBold, fontSize: 18 },
  amounts: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  pill: {
    minHeight: 46,
    minWidth: 96,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 23,
    borderWidth: 1.5,
    borderColor: Colors.PRIMARY_COLOR,
    backgroundColor: Colors.WHITE,
  },
  chosen: { backgroundColor: Colors.PRIMARY_COLOR },
  amount: { ...CommonStyles.heeboMedium, fontSize: 16 },
  chosenAmount: { color: Colors.WHITE },
  note: { fontSize: 14, lineHeight: 21, color: Colors.GREY_3 },
  fee: { fontSize: 14, lineHeight: 21, color: Colors.GREY_3, textDecorationLine: 'underline' },
});
