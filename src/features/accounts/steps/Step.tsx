import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Form } from '#/components/fields/Form';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillHere } from '#/core/navigation/useStillHere';
import { NextButton } from './NextButton';
import { Rise } from './Rise';

interface StepSubmission {
  canGoOn: boolean;
  isBusy: boolean;
  onNext: () => void;
}

/** Submits a step. If it resolves with a function, that runs next, unless the user has left. */
export type Submit<Args extends unknown[]> = (...args: Args) => void | Promise<(() => void) | undefined>;

/** Submits a step by its button or the keyboard, if it is complete and not being submitted already. */
export function useStepSubmission(canGoOn: boolean, submit: Submit<[]>): StepSubmission {
  const isStillHere = useStillHere();
  const [onNext, isBusy] = useSubmit(async () => {
    const continueFlow = canGoOn && (await submit());
    if (continueFlow && isStillHere()) continueFlow();
  });
  return { canGoOn, isBusy, onNext };
}

interface Props {
  label?: string;
  heading: string;
  submission: StepSubmission;
  /** The animation stage in which the button appears. */
  buttonStage: number;
  button?: string;
  children: ReactNode;
}

/** The layout of one step: heading, fields and, above the keyboard, the button to continue. */
export function Step({ label, heading, submission, buttonStage, button = 'NEXT', children }: Props) {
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
        <Form onSubmit={submission.onNext} isQuick isReadyToType>
          {children}
        </Form>
      </ScrollView>
      <Rise stage={buttonStage} isLast style={styles.foot}>
        <NextButton title={button} disabled={!submission.canGoOn} onPress={submission.onNext} />
      </Rise>
      <SpinnerOverlay loadingStatus={submission.isBusy} />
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
