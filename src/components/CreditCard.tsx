import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from './Text';
import { Colors, CommonStyles } from './theme';

interface CardImage {
  brand: string;
  color: string;
}

const brands: CardImage[] = [
  { brand: 'VISA', color: '#1b2f6e' },
  { brand: 'MASTERCARD', color: '#7a2418' },
  { brand: 'DINERS CLUB', color: '#4a5a68' },
  { brand: 'AMEX', color: '#17697a' },
];
const vwallet: CardImage = { brand: 'VWALLET', color: Colors.GREY_4 };

/** `type` is the brand number of a saved card. Any other value looks like the wallet's own card. */
export const getCreditCardImage = (type?: number | null): CardImage => brands[type ?? -1] ?? vwallet;

interface Props {
  type?: number | null;
  width?: number;
  /** Written on the lower part of the card. */
  children?: ReactNode;
}

export function CreditCard({ type, width = 124, children }: Props) {
  const { brand, color } = getCreditCardImage(type);
  return (
    <View
      style={[
        styles.card,
        { width, height: width * 0.613, padding: width * 0.08, borderRadius: width * 0.06 },
        { backgroundColor: color },
      ]}
    >
      <View style={styles.top}>
        <View style={[styles.chip, { width: width * 0.14, borderRadius: width * 0.02 }]} />
        <Text style={[styles.brand, { fontSize: width * 0.09 }]}>{brand}</Text>
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { justifyContent: 'space-between' },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  chip: { aspectRatio: 1.3, backgroundColor: '#e6c878' },
  brand: { ...CommonStyles.heeboBold, color: Colors.WHITE },
});
