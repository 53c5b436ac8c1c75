import { LinearGradient } from 'expo-linear-gradient';
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import { type ReactElement, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { StatusIcons } from '#/components/layout/StatusIcons';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors } from '#/components/theme';
import { router } from '#/core/router';

interface Flow<Values> {
  /** What the steps before have reported. */
  values: Values;
  /** Keeps what a step reports and shows the next one. */
  next: (reported?: Partial<Values>) => void;
  /** Shows the last step, wherever the user is by now. */
  finish: () => void;
}

interface Props<Values> {
  start: Values;
  /** Each is drawn afresh when it is shown. */
  steps: ((flow: Flow<Values>) => ReactElement)[];
  /** The work is done before the last step: nothing leads back from it. */
  isLastFinal?: boolean;
  colors: readonly [string, string];
}

/** Leads from question to question and collects the answers. */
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
    setValues(held => ({ ...held, ...reported }));
    setStep(shown => shown + 1);
  };
  const finish = () => setStep(steps.length - 1);
  return (
    <LinearGradient colors={colors} style={[styles.screen, { paddingTop: top, paddingBottom: bottom }]}>
      <StatusIcons on={colors[0]} />
      <View style={styles.bar}>
        {hasBack && (
          <Touchable
            // Another one on each step, so that a double tap leads back only once.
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
