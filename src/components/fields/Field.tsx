import { createContext, type ReactNode, use, useId } from 'react';
import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from '../Text';
import { Colors, CommonStyles } from '../theme';

interface Props {
  label?: string;
  /** Why the entry can't be sent; empty where that is plain to see. */
  problem?: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** What a screen reader says of whatever takes the entry. */
interface Described {
  'aria-label'?: string;
  'aria-invalid'?: boolean;
  accessibilityHint?: string;
}

const DescribedContext = createContext<Described>({});

/** The name and the problem of the field around it: text fields ask for them by themselves. */
export const useDescribed = (): Described => use(DescribedContext);

/** The focus brings an entry into view, and not what is told below it. */
function bringIntoView(reason: unknown) {
  if (Platform.OS !== 'web' || !reason) return;
  const element = reason as HTMLElement;
  if (element.parentElement?.contains(document.activeElement)) element.scrollIntoView({ block: 'nearest' });
}

/** A label above whatever takes an entry, and below it what has to be corrected. */
export function Field({ label, problem, style, children }: Props) {
  const id = useId();
  const told = Platform.OS === 'web' ? { 'aria-describedby': id } : { accessibilityHint: problem };
  const described = { 'aria-label': label, ...(problem && { 'aria-invalid': true, ...told }) };
  return (
    <View style={[styles.field, style]}>
      {label !== undefined && (
        <Text style={[styles.label, problem !== undefined && styles.wrong]}>{label}</Text>
      )}
      <DescribedContext value={described}>{children}</DescribedContext>
      {problem && (
        <Text
          ref={bringIntoView}
          id={id}
          role="alert"
          aria-live="polite"
          style={[styles.problem, styles.wrong]}
        >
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
