import { ActivityIndicator, type StyleProp, type TextStyle } from 'react-native';
import { Text } from '#/components/Text';
import { useChanges } from '#/core/changes';
import { formatCoins } from '#/core/money';
import { useSlice } from '#/core/store';
import { readBalance } from '../loadHome';

/** The user's coins. While a newer balance is on its way the last one stays. */
export function Balance({ color, style }: { color: string; style?: StyleProp<TextStyle> }) {
  const { querlsBalance, getQuerlsBalanceError } = useSlice('menu');
  useChanges(['balance'], readBalance);
  if (querlsBalance === null && !getQuerlsBalanceError)
    return <ActivityIndicator size="small" color={color} />;
  return <Text style={[{ color }, style]}>{querlsBalance === null ? '–' : formatCoins(querlsBalance)}</Text>;
}
