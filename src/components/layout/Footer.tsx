import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Colors } from '../theme';

/** The bottom of a `Screen`, with a button or two above the safe area's edge. */
export function Footer({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return <View style={[styles.footer, { paddingBottom: 16 + bottom }]}>{children}</View>;
}

const styles = StyleSheet.create({
  footer: { gap: 12, padding: 16, paddingTop: 12, borderTopWidth: 1, borderTopColor: Colors.GREY_1 },
});
