import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { Form } from '#/components/fields/Form';
import { TextInput } from '#/components/fields/TextInput';
import { FooterButton } from '#/components/layout/FooterButton';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import type { Dispatch, Outcome } from '#/core/data/operation';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { type CheckoutCartRow, openCheckout } from '#/features/checkout';
import type { PremiumPackage } from '../records';
import { getSubscriptionList, redeemPremiumCode } from '../slices/premiumSubscription';
import { PackageRow } from './PackageRow';

/** Requests the price of a package. */
type PricePackage = (chosen: PremiumPackage) => (dispatch: Dispatch) => Promise<Outcome<CheckoutCartRow[]>>;

/** The choice of premium packages and the field for a voucher code, shared by a scene and a dialog. */
export function usePackageChoice(priceIt: PricePackage, onPriced?: () => void) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const isStillHere = useStillHere();
  const packages = useLoad(() => dispatch(getSubscriptionList(token)));
  const [chosen, choose] = useState<PremiumPackage | null>(null);
  const [code, setCode] = useState('');

  const [goToCheckout, isPricing] = useSubmit(async () => {
    if (!chosen) return;
    const outcome = await dispatch(priceIt(chosen));
    if (outcome.kind !== 'ok' || !isStillHere()) return;
    onPriced?.();
    openCheckout({
      title: 'Premium Membership',
      productType: 'subscription',
      product: chosen,
      cart: outcome.data,
    });
  });

  const [redeem, isRedeeming] = useSubmit(async () => {
    if (!code) return notify.alert('Error', 'Please enter voucher code.');
    const outcome = await dispatch(redeemPremiumCode(code, token));
    if (outcome.kind !== 'ok') return;
    const { message } = outcome.data;
    // If the user has left, an alert would interrupt them.
    if (isStillHere()) notify.alert('REDEEM', message);
    else notify.toast(message);
  }, `code ${code}`);

  return {
    isBusy: isPricing || isRedeeming,
    footer: <FooterButton label="NEXT" disabled={!chosen} onPress={goToCheckout} />,
    content: (
      <ScrollView contentContainerStyle={styles.page} keyboardShouldPersistTaps="handled">
        <Text role="heading" style={styles.title}>
          Choose a package
        </Text>
        <Loaded record={packages}>
          {({ rows }) => (
            <>
              <View role="radiogroup" aria-label="Choose a package" style={styles.packages}>
                {rows.map(item => (
                  <PackageRow
                    key={item.id}
                    item={item}
                    isChosen={item.id === chosen?.id}
                    onChoose={() => choose(item)}
                  />
                ))}
              </View>
              {rows.length > 0 && (
                <View style={styles.redeem}>
                  <Text style={styles.title}>Or</Text>
                  <Text>REDEEM VOUCHER CODE</Text>
                  <View style={styles.line}>
                    <View style={styles.field}>
                      <Form onSubmit={redeem}>
                        <TextInput
                          aria-label="Voucher code"
                          placeholder="Tap to enter"
                          value={code}
                          onChangeText={setCode}
                          autoCapitalize="none"
                          autoCorrect={false}
                          style={[CommonStyles.textInputStyle, styles.input]}
                        />
                      </Form>
                    </View>
                    <Button label="REDEEM" kind="primary" disabled={!code} onPress={redeem} />
                  </View>
                </View>
              )}
            </>
          )}
        </Loaded>
      </ScrollView>
    ),
  };
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, gap: 20, padding: 22 },
  title: { ...CommonStyles.heeboMedium, fontSize: 18, textAlign: 'center' },
  packages: { gap: 14 },
  redeem: { alignItems: 'center', gap: 12, marginTop: 'auto' },
  line: { alignSelf: 'stretch', flexDirection: 'row', gap: 10 },
  field: { flex: 1 },
  input: { borderRadius: 22, paddingHorizontal: 20, borderColor: Colors.BLACK },
});
