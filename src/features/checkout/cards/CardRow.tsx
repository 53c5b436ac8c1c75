import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { CreditCard } from '#/components/CreditCard';
import { useFrame } from '#/components/layout/useFrame';
import { wrapForMouse } from '#/components/layout/wrapForMouse';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';

export function CardRow({ children }: { children: ReactNode }) {
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.row}
      contentContainerStyle={[styles.cards, wrapForMouse]}
    >
      {children}
    </ScrollView>
  );
}

interface FaceProps {
  type?: number | null;
  title: string;
  lines: string[];
}

/** A card with its texts, narrow enough that the next card is partly visible. */
export function CardFace({ type, title, lines }: FaceProps) {
  const { width } = useFrame();
  return (
    <CreditCard type={type} width={Math.min(width * 0.72, 300)}>
      <View style={styles.print}>
        <Text numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        {lines.map(line => (
          <Text key={line} numberOfLines={1} style={styles.line}>
            {line}
          </Text>
        ))}
      </View>
    </CreditCard>
  );
}

const styles = StyleSheet.create({
  row: { flexGrow: 0, flexShrink: 0 },
  cards: { paddingHorizontal: 16, gap: 14 },
  print: { gap: 2 },
  title: { ...CommonStyles.heeboMedium, fontSize: 18, color: Colors.WHITE },
  line: { fontSize: 15, color: Colors.WHITE },
});
