import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from './Text';
import { CommonStyles } from './theme';

interface Props {
  label?: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A label above whatever takes an entry. */
export function Field({ label, style, children }: Props) {
  return (
    <View style={[styles.field, style]}>
      {label !== undefined && <Text style={styles.label}>{label}</Text>}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  field: { gap: 6 },
  label: { ...CommonStyles.heeboBold, fontSize: 12 },
});
