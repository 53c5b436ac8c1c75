import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';

/** A button that adds an item to a list. */
export function AddLine({ label, onPress }: { label: string; onPress: () => void }) {
  const { color_main_hex } = useApp().business;
  return (
    <Touchable aria-label={label} onPress={onPress} style={styles.line}>
      <View style={[styles.mark, { backgroundColor: color_main_hex }]}>
        <Plus size={16} color={Colors.WHITE} strokeWidth={3} />
      </View>
      <Text style={styles.label}>{label}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  line: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10 },
  mark: { width: 24, height: 24, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  label: { ...CommonStyles.heeboMedium, fontSize: 15 },
});
