import { Pressable, StyleSheet } from 'react-native';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';

interface Props {
  label: string;
  onPress: () => void;
  /** As the field that it stands in: white on the coloured ground of the steps. */
  look?: 'step' | 'form';
  disabled?: boolean;
}

/** A button that is only its word, with room for a finger around it. */
export function TextAction({ label, onPress, look = 'step', disabled }: Props) {
  return (
    <Pressable
      role="button"
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.touch, pressed && styles.pressed]}
    >
      <Text style={[styles.label, { color: look === 'step' ? Colors.WHITE : Colors.PRIMARY_COLOR }]}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  touch: {
    minWidth: 44,
    minHeight: 44,
    paddingHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { opacity: 0.6 },
  label: { ...CommonStyles.heeboMedium, fontSize: 14 },
});
