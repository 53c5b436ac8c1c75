import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Reachable } from '../layout/Reachable';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { Switch } from './Switch';

interface Props extends ComponentProps<typeof Switch> {
  /** Replaces the label, also for screen readers, where the row needs more content. */
  children?: ReactNode;
}

/** A label with a switch. A tap anywhere on the row toggles it. */
export function SwitchRow({ children, ...props }: Props) {
  const { label, value, disabled, onChange } = props;
  return (
    <Touchable
      role="switch"
      aria-label={children ? undefined : label}
      aria-checked={value}
      disabled={disabled}
      onPress={() => onChange(!value)}
      style={styles.row}
    >
      {children ?? <Text style={styles.label}>{label}</Text>}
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
