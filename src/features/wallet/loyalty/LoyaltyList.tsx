import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';
import { CoverCard, PremiumBadge } from '../CoverCard';
import type { LoyaltyCard } from '../records';

export const collected = ({ user_scan_count, scan_quantity }: LoyaltyCard): string =>
  `You have collected ${user_scan_count}/${scan_quantity}`;

interface Props {
  item: LoyaltyCard;
  onOpen: (card: LoyaltyCard) => void;
}

/** One stamp card in a list. */
export function LoyaltyList({ item, onOpen }: Props) {
  const { color_main_hex } = useApp().business;
  return (
    <CoverCard
      name={item.name}
      details={[item.short_detail]}
      cover={item.image_cover_name}
      logo={item.image_name}
      reward={item.exclusive_reward}
      isFeatured={item.is_feature === 1}
      badge={item.is_premium === 1 && <PremiumBadge />}
      onPress={() => onOpen(item)}
      footer={
        <View style={[styles.bar, { backgroundColor: color_main_hex }]}>
          <Text style={styles.count}>{collected(item)}</Text>
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  bar: { padding: 8 },
  count: { ...CommonStyles.heeboMedium, fontSize: 14, textAlign: 'center', color: Colors.WHITE },
});
