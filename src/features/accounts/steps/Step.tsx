import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Form } from '#/components/fields/Form';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useSubmit } from '#/core/useSubmit';
import { NextButton } from './NextButton';
import { Rise } from './Rise';

interface Onward {
  canGoOn: boolean;
  onNext: () => void;
}

/** Leads on from a step by its button or by the keyboard, once it is filled in and one time only. */
export function useOnward(canGoOn: boolean, submit: () => unknown): Onward {
  const [onNext] = useSubmit(async () => canGoOn && submit());
  return { canGoOn, onNext };
}

interface Props {
  label?: string;
  heading: string;
  onward: Onward;
  /** How many stages of the entrance pass before the button's. */
  stages: number;
  button?: string;
  children: ReactNode;
}

/** One question on a screen of its own: heading, fields and the button that leads on, above the keyboard. */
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
        <Form onSubmit={onward.onNext} isReadyToType>
          {children}
        </Form>
      </ScrollView>
      <Rise stage={stages} isLast style={styles.foot}>
        <NextButton title={button} disabled={!onward.canGoOn} onPress={onward.onNext} />
      </Rise>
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
