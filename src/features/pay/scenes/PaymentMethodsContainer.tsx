import CircleDollarSign from 'lucide-react-native/icons/circle-dollar-sign';
import CircleEllipsis from 'lucide-react-native/icons/circle-ellipsis';
import Coins from 'lucide-react-native/icons/coins';
import CreditCard from 'lucide-react-native/icons/credit-card';
import Gift from 'lucide-react-native/icons/gift';
import { useCallback, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors } from '#/components/theme';
import { Loader } from '#/components/waiting/Loader';
import { TryAgain } from '#/components/waiting/TryAgain';
import { useApp } from '#/core/appContext';
import { router } from '#/core/router';
import { useDispatch, useSlice } from '#/core/store';
import { getPaymentCards } from '#/features/checkout';
import { RedeemCode } from '#/features/home';
import { AccountCards } from '../cards/AccountCards';
import { ActionMenu } from '../cards/ActionMenu';
import { SavedCards } from '../cards/SavedCards';

const addCard = () => router.open('addCreditCard', { from: 'paymentMethods' });

/** What the user can pay with, and the ways to get more of it. */
export default function PaymentMethodsContainer() {
  const dispatch = useDispatch();
  const { token } = useApp();
  const { isGetPaymentCardsLoading, paymentCardsList, getPaymentCardsError } = useSlice('paymentMethods');
  const [listOfLastVisit] = useState(paymentCardsList);
  const [isRedeeming, setRedeeming] = useState(false);

  const load = useCallback(() => {
    dispatch(getPaymentCards(token));
  }, [dispatch, token]);
  useEffect(load, [load]);

  const methods = paymentCardsList !== listOfLastVisit && paymentCardsList;
  return (
    <Screen header={null}>
      <ScrollView contentContainerStyle={styles.body}>
        <View style={styles.hints}>
          <Text>Tap on a card to manage it and see usage data.</Text>
          <Touchable aria-label="Add another card" onPress={addCard} style={styles.add}>
            <Text>Tap on </Text>
            <CircleEllipsis size={18} color={Colors.PRIMARY_COLOR} />
            <Text> to add another card.</Text>
          </Touchable>
        </View>
        {isGetPaymentCardsLoading && <Loader />}
        {methods && !isGetPaymentCardsLoading && (
          <>
            <AccountCards accounts={methods.accounts} />
            <SavedCards cards={methods.cards} />
          </>
        )}
        {!methods && getPaymentCardsError && <TryAgain onPress={load} />}
      </ScrollView>
      <ActionMenu
        icon={CircleDollarSign}
        label="Cards and coins"
        actions={[
          { label: 'REDEEM', icon: Gift, onPress: () => setRedeeming(true) },
          { label: 'ADD A CARD', icon: CreditCard, onPress: addCard },
          { label: 'BUY QUERLS', icon: Coins, onPress: () => router.open('BuyQuerl') },
        ]}
      />
      <RedeemCode visible={isRedeeming} onClose={() => setRedeeming(false)} onRedeemed={load} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  // The last card can be scrolled clear of the menu's button.
  body: { paddingTop: 8, paddingBottom: 100, gap: 16 },
  hints: { paddingHorizontal: 20 },
  add: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
});
