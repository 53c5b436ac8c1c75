import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';

interface Props {
  label: string;
  hint?: string;
  children: ReactNode;
}

/** A section of the ticket with a label above it. */
export const Box = ({ label, hint, children }: Props) => (
  <View>
    <Text role="heading" style={styles.label}>
      {label}
    </Text>
    {hint !== undefined && <Text style={styles.hint}>{hint}</Text>}
    <View style={styles.box}>{children}</View>
  </View>
);

const styles = StyleSheet.create({
  label: { ...CommonStyles.heeboBold, fontSize: 13 },
  hint: { fontSize: 13, color: Colors.GREY_3 },
  box: {
    gap: 12,
    marginTop: 8,
    padding: 12,
    borderRadius: 12,
    backgroundColor: Colors.WHITE,
  },
});
