import { ActivityIndicator, type StyleProp, type TextStyle } from 'react-native';
import { Text } from '#/components/Text';
import { formatCoins } from '#/core/formats/money';
import { useBalance } from '#/features/accounts';

/** The user's coin balance. The last known value stays visible during a reload. */
export function Balance({ color, style }: { color: string; style?: StyleProp<TextStyle> }) {
  const { balance, hasFailed } = useBalance();
  if (balance === null && !hasFailed) return <ActivityIndicator size="small" color={color} />;
  return <Text style={[{ color }, style]}>{balance === null ? '–' : formatCoins(balance)}</Text>;
}
