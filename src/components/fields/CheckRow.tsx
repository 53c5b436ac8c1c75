import Square from 'lucide-react-native/icons/square';
import SquareCheck from 'lucide-react-native/icons/square-check';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useApp } from '#/core/user/appContext';
import { Touchable } from '../Touchable';
import { Colors } from '../theme';

interface Props {
  label: string;
  isChecked: boolean;
  onChange: (isChecked: boolean) => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A row with a checkbox. A tap anywhere on the row toggles it. */
export function CheckRow({ label, isChecked, onChange, style, children }: Props) {
  const { business } = useApp();
  return (
    <Touchable
      role="checkbox"
      aria-label={label}
      aria-checked={isChecked}
      onPress={() => onChange(!isChecked)}
      style={[styles.row, style]}
    >
      <View style={styles.content}>{children}</View>
      {isChecked ? (
        <SquareCheck size={26} color={business.color_main_hex} />
      ) : (
        <Square size={26} color={Colors.GREY_2} />
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 12 },
  content: { flexShrink: 1, flexGrow: 1 },
});
