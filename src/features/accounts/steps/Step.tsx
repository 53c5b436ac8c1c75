import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Form } from '#/components/fields/Form';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useStillHere } from '#/core/useStillHere';
import { useSubmit } from '#/core/useSubmit';
import { NextButton } from './NextButton';
import { Rise } from './Rise';

interface Onward {
  canGoOn: boolean;
  isBusy: boolean;
  onNext: () => void;
}

/** May resolve with a function that continues the flow. It only runs if the user is still on the step. */
export type Submit<Args extends unknown[]> = (...args: Args) => void | Promise<(() => void) | undefined>;

/** Submits a step by its button or the keyboard, if it is complete and not being submitted already. */
export function useOnward(canGoOn: boolean, submit: Submit<[]>): Onward {
  const isStillHere = useStillHere();
  const [onNext, isBusy] = useSubmit(async () => {
    const goOn = canGoOn && (await submit());
    if (goOn && isStillHere()) goOn();
  });
  return { canGoOn, isBusy, onNext };
}

interface Props {
  label?: string;
  heading: string;
  onward: Onward;
  /** The animation stage in which the button appears. */
  stages: number;
  button?: string;
  children: ReactNode;
}

/** The layout of one step: heading, fields and, above the keyboard, the button to continue. */
export function Step({ label, heading, onward, stages, button = 'NEXT', children }: Props) {
  return (
    <>
      <ScrollView
        style={styles.column}
        contentContainerStyle={styles.content}
        keyboardShouldPersistTaps="handled"
      >
        <Rise stage={0}>
          {label && <Text style={styles.label}>{label}</Text>}
          <Text role="heading" style={styles.heading}>
            {heading}
          </Text>
        </Rise>
        <Form onSubmit={onward.onNext} isQuick isReadyToType>
          {children}
        </Form>
      </ScrollView>
      <Rise stage={stages} isLast style={styles.foot}>
        <NextButton title={button} disabled={!onward.canGoOn} onPress={onward.onNext} />
      </Rise>
      <SpinnerOverlay loadingStatus={onward.isBusy} />
    </>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1 },
  content: { gap: 16, paddingHorizontal: 12, paddingBottom: 16 },
  label: { ...CommonStyles.heeboMedium, fontSize: 14, color: Colors.WHITE },
  heading: { ...CommonStyles.dimboRegular, fontSize: 44, lineHeight: 50, color: Colors.WHITE },
  foot: { paddingTop: 8, paddingBottom: 20 },
});
