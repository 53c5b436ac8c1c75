import Minus from 'lucide-react-native/icons/minus';
import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '../IconButton';
import { Text } from '../Text';
import { CommonStyles } from '../theme';

interface Props {
  /** What is counted, for screen readers. */
  label: string;
  count: number;
  /** The lowest possible count. */
  least?: number;
  onChange: (count: number) => void;
}

/** A number with buttons to count up and down. */
export function Stepper({ label, count, least = 0, onChange }: Props) {
  return (
    <View role="group" aria-label={label} style={styles.stepper}>
      <IconButton
        icon={Minus}
        label={`Less ${label}`}
        disabled={count <= least}
        onPress={() => onChange(count - 1)}
      />
      <Text aria-live="polite" style={styles.count}>
        {count}
      </Text>
      <IconButton icon={Plus} label={`More ${label}`} onPress={() => onChange(count + 1)} />
    </View>
  );
}

const styles = StyleSheet.create({
  stepper: { flexDirection: 'row', alignItems: 'center' },
  count: { ...CommonStyles.heeboMedium, minWidth: 32, fontSize: 17, textAlign: 'center' },
});
