import type { ReactElement, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { LayerHost } from '#/components/layout/Layers';
import { useFrame } from '#/components/layout/useFrame';
import { Colors } from '#/components/theme';

/** The default export of a group: its samples by their titles. */
export type Samples = Record<string, ReactElement>;

export const LONG_NAME = 'Keetmanshoop and the villages between the Fish River and the edge of the desert';

export const ignore = () => {};

/** A phone's frame, at most as high as the window, for samples that fill a scene. Dialogs open inside it. */
export function Phone({ children }: { children: ReactNode }) {
  const { height } = useFrame();
  return (
    <View style={[styles.phone, { height: Math.min(height, 780) }]}>
      <LayerHost>{children}</LayerHost>
    </View>
  );
}

export const Column = ({ children }: { children: ReactNode }) => (
  <View style={styles.column}>{children}</View>
);

export const Row = ({ children }: { children: ReactNode }) => <View style={styles.row}>{children}</View>;

const styles = StyleSheet.create({
  column: { gap: 8, paddingHorizontal: 16, paddingVertical: 8 },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingHorizontal: 16, paddingVertical: 8 },
  phone: { overflow: 'hidden', backgroundColor: Colors.WHITE },
});
