import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { useApp } from '#/core/appContext';
import { formatPrice } from '#/core/money';

/** An amount of a campaign, in the currency of the user's own market. One that is missing isn't shown. */
export function Money({ amount }: { amount: number | null }) {
  const { account, business } = useApp();
  if (amount === null) return null;
  return (
    <Text style={[CommonStyles.heeboMedium, { color: business.color_main_hex }]}>
      {`${account?.app_country?.currency_symbol ?? ''}${formatPrice(amount)}`}
    </Text>
  );
}
