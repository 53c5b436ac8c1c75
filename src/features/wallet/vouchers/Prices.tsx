import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';
import { discountText } from './rules';

interface Props {
  /** Undefined or empty if the voucher has no price. */
  was?: string;
  now?: string;
  discount: number;
  /** Shown at the end of the row. */
  badge?: ReactNode;
}

/** The old price, the new price and the discount of a voucher. */
export function Prices({ was, now, discount, badge }: Props) {
  const { color_main_hex } = useApp().business;
  return (
    <View style={styles.row}>
      <View style={styles.figures}>
        {Boolean(was) && (
          <View style={[styles.was, { backgroundColor: color_main_hex }]}>
            <Text style={styles.wasText}>{was}</Text>
          </View>
        )}
        {Boolean(now) && <Text style={[styles.now, { color: color_main_hex }]}>{now}</Text>}
        <View style={styles.saved}>
          <Text style={styles.savedText}>{discountText(discount)}</Text>
        </View>
      </View>
      {badge}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  figures: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 10,
    rowGap: 6,
  },
  was: { paddingHorizontal: 10, paddingVertical: 4, borderRadius: 12 },
  wasText: { fontSize: 13, color: Colors.WHITE, textDecorationLine: 'line-through' },
  now: { ...CommonStyles.heeboBold, fontSize: 20, lineHeight: 26 },
  saved: {
    paddingHorizontal: 8,
    paddingVertical: 1,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: Colors.GREY_2,
  },
  savedText: { fontSize: 11, lineHeight: 16 },
});
