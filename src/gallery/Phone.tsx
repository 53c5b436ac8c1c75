import type { ReactElement, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { LayerHost } from '#/components/Layers';
import { Colors } from '#/components/theme';

/** What a group exports: its samples under what they show. */
export type Samples = Record<string, ReactElement>;

/** For what fills a scene; modals open inside it. */
export function Phone({ children }: { children: ReactNode }) {
  return (
    <View style={styles.phone}>
      <LayerHost>{children}</LayerHost>
    </View>
  );
}

const styles = StyleSheet.create({
  phone: { height: 780, overflow: 'hidden', backgroundColor: Colors.WHITE },
});
