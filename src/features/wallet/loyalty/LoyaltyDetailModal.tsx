import { StyleSheet, View } from 'react-native';
import { Logo } from '#/components/Logo';
import { useFrame } from '#/components/layout/useFrame';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';
import { CoverDialog, Description } from '../CoverDialog';
import type { LoyaltyCard } from '../records';
import { collected } from './LoyaltyList';

interface Props {
  item: LoyaltyCard;
  onClose: () => void;
}

/** All details of a stamp card, with each of its stamps. */
export function LoyaltyDetailModal({ item, onClose }: Props) {
  const { color_main_hex } = useApp().business;
  return (
    <CoverDialog
      name={item.name}
      headline={item.short_detail}
      cover={item.image_cover_name}
      logo={item.image_name}
      reward={item.exclusive_reward}
      isFeatured={item.is_feature === 1}
      onClose={onClose}
    >
      <Description text={item.detail} share={0.18} />
      <View style={[styles.band, { backgroundColor: color_main_hex }]}>
        <Text style={styles.count}>{collected(item)}</Text>
        <Stamps needed={item.scan_quantity} collected={item.user_scan_count} />
      </View>
    </CoverDialog>
  );
}

/** Hidden from screen readers, because the text above it says the same. */
function Stamps({ needed, collected }: { needed: number; collected: number }) {
  const diameter = (useFrame().width * 0.9) / 14;
  const circle = { width: diameter, height: diameter, borderRadius: diameter / 2 };
  return (
    <View aria-hidden style={styles.stamps}>
      {Array.from({ length: needed }, (_, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: stamps are told apart by their place alone
        <View key={place} style={[styles.stamp, circle, place < collected && styles.collected]}>
          <View style={place >= collected && styles.missing}>
            <Logo name="velmo" width={diameter * 0.65} height={diameter * 0.65} />
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  band: { alignItems: 'center', gap: 6, padding: 12 },
  count: { ...CommonStyles.heeboMedium, fontSize: 15, color: Colors.WHITE },
  stamps: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 4, rowGap: 10 },
  stamp: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Colors.WHITE,
    backgroundColor: Colors.WHITE,
  },
  collected: { backgroundColor: Colors.PRIMARY_COLOR },
  missing: { opacity: 0.4 },
});
