import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { Reachable } from '../layout/Reachable';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { Switch } from './Switch';

/** A question with its switch. The whole row answers it. */
export function SwitchRow(props: ComponentProps<typeof Switch>) {
  const { label, value, onChange } = props;
  return (
    <Touchable
      role="switch"
      aria-label={label}
      aria-checked={value}
      onPress={() => onChange(!value)}
      style={styles.row}
    >
      <Text style={styles.label}>{label}</Text>
      <Reachable when={false} aria-hidden style={styles.still}>
        <Switch {...props} />
      </Reachable>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { flex: 1, fontSize: 15 },
  still: { pointerEvents: 'none' },
});
