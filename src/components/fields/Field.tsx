import { createContext, type ReactNode, use, useId } from 'react';
import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from '../Text';
import { Colors, CommonStyles } from '../theme';

interface Props {
  label?: string;
  /** Why the entry can't be sent. Where that is obvious, an empty text only turns the label red. */
  problem?: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** The accessibility props of the input inside a field. */
interface InputDescription {
  'aria-label'?: string;
  'aria-invalid'?: boolean;
  accessibilityHint?: string;
}

const InputDescriptionContext = createContext<InputDescription>({});

/** The surrounding field's label and error, as props for its input. `TextInput` applies them by itself. */
export const useInputDescription = (): InputDescription => use(InputDescriptionContext);

/** A browser scrolls the focused input into view, but not the error message below it. */
function bringIntoView(reason: unknown) {
  if (Platform.OS !== 'web' || !reason) return;
  const element = reason as HTMLElement;
  if (element.parentElement?.contains(document.activeElement)) element.scrollIntoView({ block: 'nearest' });
}

/** An input with its label above and its error message below. */
export function Field({ label, problem, style, children }: Props) {
  const id = useId();
  const descriptionProps =
    Platform.OS === 'web' ? { 'aria-describedby': id } : { accessibilityHint: problem };
  const inputProps = { 'aria-label': label, ...(problem && { 'aria-invalid': true, ...descriptionProps }) };
  return (
    <View style={[styles.field, style]}>
      {label !== undefined && (
        <Text style={[styles.label, problem !== undefined && styles.wrong]}>{label}</Text>
      )}
      <InputDescriptionContext value={inputProps}>{children}</InputDescriptionContext>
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
