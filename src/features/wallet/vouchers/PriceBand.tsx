import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';
import { discountText } from './rules';

/** A band across the whole voucher, with the two colours of the app as a gradient. */
export function Band({ children }: { children: ReactNode }) {
  const { color_main_hex, color_secondary_hex } = useApp().business;
  return (
    <LinearGradient
      colors={[color_secondary_hex, color_main_hex]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={styles.band}
    >
      {children}
    </LinearGradient>
  );
}

interface Props {
  /** Undefined or empty if the voucher has no price. */
  was?: string;
  now?: string;
  discount: number;
  /** Makes the badge black, for premium members. */
  isDark?: boolean;
}

export function PriceBand({ was, now, discount, isDark = false }: Props) {
  return (
    <Band>
      <Price label="WAS" amount={was} />
      <View style={styles.middle}>
        <View style={styles.line} />
        <View style={[styles.badge, isDark && styles.dark]}>
          <Text style={[styles.discount, isDark && styles.light]}>{discountText(discount)}</Text>
        </View>
      </View>
      <Price label="NOW" amount={now} isLast />
    </Band>
  );
}

function Price({ label, amount, isLast = false }: { label: string; amount?: string; isLast?: boolean }) {
  return (
    <View style={[styles.price, isLast && styles.last]}>
      {Boolean(amount) && (
        <>
          <Text style={styles.label}>{label}</Text>
          <Text style={[styles.amount, isLast && styles.right]}>{amount}</Text>
        </>
      )}
    </View>
  );
}

const BADGE = 60;

const styles = StyleSheet.create({
  band: { flexDirection: 'row', alignItems: 'center', minHeight: 48, paddingHorizontal: 12, gap: 4 },
  middle: { width: BADGE, height: BADGE + 12, alignItems: 'center', justifyContent: 'center' },
  line: { position: 'absolute', top: 0, bottom: 0, width: 1, backgroundColor: Colors.WHITE },
  badge: {
    width: BADGE,
    height: BADGE,
    borderRadius: BADGE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.WHITE,
  },
  dark: { backgroundColor: Colors.BLACK },
  discount: { ...CommonStyles.heeboBold, width: 44, fontSize: 13, lineHeight: 16, textAlign: 'center' },
  light: { color: Colors.WHITE },
  price: { flex: 1 },
  last: { alignItems: 'flex-end' },
  right: { textAlign: 'right' },
  label: { ...CommonStyles.heeboMedium, fontSize: 12, color: Colors.WHITE },
  amount: { ...CommonStyles.heeboBold, fontSize: 16, lineHeight: 22, color: Colors.WHITE },
});
