import { LinearGradient } from 'expo-linear-gradient';
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import { type ReactElement, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { StatusIcons } from '#/components/layout/StatusIcons';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors } from '#/components/theme';
import { router } from '#/core/navigation/router';

interface Flow<Values> {
  /** The values that the earlier steps have reported. */
  values: Values;
  /** Stores the reported values and shows the next step. */
  next: (reported?: Partial<Values>) => void;
  /** Goes directly to the last step. */
  finish: () => void;
}

interface Props<Values> {
  start: Values;
  /** A step is mounted again each time it is shown. */
  steps: ((flow: Flow<Values>) => ReactElement)[];
  /** The last step has no Back control, because the work is already done. */
  isLastFinal?: boolean;
  colors: readonly [string, string];
}

/** Shows one step after another and collects their values. */
export function StepFlow<Values extends object>({
  start,
  steps,
  isLastFinal = false,
  colors,
}: Props<Values>) {
  const { top, bottom } = useSafeAreaInsets();
  const [step, setStep] = useState(0);
  const [values, setValues] = useState(start);
  const hasBack = !(isLastFinal && step === steps.length - 1);
  const next = (reported?: Partial<Values>) => {
    setValues(current => ({ ...current, ...reported }));
    setStep(shown => shown + 1);
  };
  const finish = () => setStep(steps.length - 1);
  return (
    <LinearGradient colors={colors} style={[styles.screen, { paddingTop: top, paddingBottom: bottom }]}>
      <StatusIcons on={colors[0]} />
      <View style={styles.bar}>
        {hasBack && (
          <Touchable
            // A new key replaces the control on each step. So `taps.ts` ignores the second tap of a double tap.
            key={step}
            aria-label="Back"
            onPress={() => (step === 0 ? router.pop() : setStep(step - 1))}
            style={styles.back}
          >
            <ArrowLeft size={22} color={Colors.WHITE} />
            <Text style={styles.backLabel}>Back</Text>
          </Touchable>
        )}
      </View>
      <View key={step} style={styles.screen}>
        {steps[step]?.({ values, next, finish })}
      </View>
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  bar: { height: 56, flexDirection: 'row' },
  back: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16 },
  backLabel: { fontSize: 14, color: Colors.WHITE },
});
