import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { formatPrice } from '#/core/formats/money';
import { useApp } from '#/core/user/appContext';

/** An amount in the currency of the user's country. Renders nothing if the amount is missing. */
export function Money({ amount }: { amount: number | null }) {
  const { account, business } = useApp();
  if (amount === null) return null;
  return (
    <Text style={[CommonStyles.heeboMedium, { color: business.color_main_hex }]}>
      {`${account?.app_country?.currency_symbol ?? ''}${formatPrice(amount)}`}
    </Text>
  );
}
