import type { ComponentProps, ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Layer } from '../layout/Layers';
import { useEntrance } from '../layout/useEntrance';
import { useFrame } from '../layout/useFrame';
import { Colors, CommonStyles } from '../theme';
import { Dialog } from './Dialog';
import { useIsTopCard } from './useIsTopCard';

interface CardProps extends Omit<ComponentProps<typeof Dialog>, 'style'> {
  /** Drawn in a circle on the card's upper edge. */
  badge?: ReactNode;
  badgeColor?: string;
  /** As a share of the application's width, from 0 to 1. */
  width?: number;
}

/** A white card that fades in over the dimmed scene. */
export function ModalCard({ visible, ...card }: CardProps & { visible: boolean }) {
  return visible ? (
    <Layer>
      <Card {...card} />
    </Layer>
  ) : null;
}

function Card({ badge, badgeColor = Colors.ACCENT, width = 0.7, children, ...dialog }: CardProps) {
  const frame = useFrame();
  const isTop = useIsTopCard();
  const opacity = useEntrance(160);
  return (
    <Dialog {...dialog} style={[styles.backdrop, { opacity }]}>
      <View
        style={[
          styles.card,
          { width: frame.width * width },
          badge != null && styles.withBadge,
          !isTop && styles.covered,
        ]}
      >
        <ScrollView
          style={styles.scroll}
          contentContainerStyle={styles.content}
          keyboardShouldPersistTaps="handled"
        >
          {children}
        </ScrollView>
        {badge != null && <View style={[styles.badge, { backgroundColor: badgeColor }]}>{badge}</View>}
      </View>
    </Dialog>
  );
}

const BADGE = 80;

const styles = StyleSheet.create({
  backdrop: { alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.BACKDROP },
  card: { maxHeight: '85%', borderRadius: 10, backgroundColor: Colors.WHITE },
  withBadge: { marginTop: BADGE / 2, paddingTop: BADGE / 2 },
  covered: { opacity: 0 },
  scroll: { flexGrow: 0, flexShrink: 1 },
  content: { padding: 16, alignItems: 'center' },
  badge: {
    ...CommonStyles.iosShadow2,
    position: 'absolute',
    top: -BADGE / 2,
    alignSelf: 'center',
    width: BADGE,
    height: BADGE,
    borderRadius: BADGE / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
