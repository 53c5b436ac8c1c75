import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from '../Text';
import { Colors, CommonStyles } from '../theme';

interface Props {
  label?: string;
  /** Why the entry can't be sent. */
  problem?: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A label above whatever takes an entry, and below it what has to be corrected. */
export function Field({ label, problem, style, children }: Props) {
  return (
    <View style={[styles.field, style]}>
      {label !== undefined && <Text style={[styles.label, problem && styles.wrong]}>{label}</Text>}
      {children}
      {problem && (
        <Text role="alert" style={[styles.problem, styles.wrong]}>
          {problem}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  field: { gap: 6 },
  label: { ...CommonStyles.heeboBold, fontSize: 12 },
  problem: { fontSize: 13 },
  wrong: { color: Colors.ERROR },
});
