import CircleDollarSign from 'lucide-react-native/icons/circle-dollar-sign';
import CircleEllipsis from 'lucide-react-native/icons/circle-ellipsis';
import Coins from 'lucide-react-native/icons/coins';
import CreditCard from 'lucide-react-native/icons/credit-card';
import Gift from 'lucide-react-native/icons/gift';
import { use } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ActionMenu } from '#/components/layout/ActionMenu';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors } from '#/components/theme';
import { Loader } from '#/components/waiting/Loader';
import { TryAgain } from '#/components/waiting/TryAgain';
import { SceneContext } from '#/core/navigation/back';
import { router } from '#/core/navigation/router';
import { useShown } from '#/core/navigation/useShown';
import { usePaymentMethods } from '#/features/checkout';
import { AccountCards, SavedCards } from '#/features/checkout/widgets';
import { RedeemCode } from '#/features/home/widgets';

const addCard = () => router.open('addCreditCard');

/** The user's coins and cards, with ways to get more of them. As a tab of the wallet it has no header. */
export default function PaymentMethodsContainer() {
  const { methods, hasFailed, reload } = usePaymentMethods();
  const [shown, show, close] = useShown<'redeem'>();
  const isScene = use(SceneContext)?.key === 'paymentMethods';
  return (
    <Screen title="Your Payment Methods" plain header={isScene ? undefined : null}>
      <ScrollView contentContainerStyle={styles.body}>
        <View style={styles.hints}>
          <Text>Tap on a card to manage it and see usage data.</Text>
          <Touchable aria-label="Add another card" onPress={addCard} style={styles.add}>
            <Text>Tap on </Text>
            <CircleEllipsis size={18} color={Colors.PRIMARY_COLOR} />
            <Text> to add another card.</Text>
          </Touchable>
        </View>
        {methods && (
          <>
            <AccountCards accounts={methods.accounts} />
            <SavedCards cards={methods.cards} />
          </>
        )}
        {!methods && (hasFailed ? <TryAgain onPress={reload} /> : <Loader />)}
      </ScrollView>
      <ActionMenu
        icon={CircleDollarSign}
        label="Cards and coins"
        actions={[
          { label: 'REDEEM', icon: Gift, onPress: () => show('redeem') },
          { label: 'ADD A CARD', icon: CreditCard, onPress: addCard },
          { label: 'BUY QUERLS', icon: Coins, onPress: () => router.open('BuyQuerl') },
        ]}
      />
      <RedeemCode visible={shown === 'redeem'} onClose={close} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  // Room to scroll the last card above the floating menu button.
  body: { paddingTop: 8, paddingBottom: 100, gap: 16 },
  hints: { paddingHorizontal: 16 },
  add: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
});
