import { useRef, useState } from 'react';
import { StyleSheet, type TextInputKeyPressEvent, View } from 'react-native';
import { Button } from '#/components/Button';
import type { TextInputRef } from '#/components/fields/TextInput';
import { Colors, CommonStyles } from '#/components/theme';
import { useSubmit } from '#/core/forms/useSubmit';
import { hasHardwareKeyboard } from '#/device/keyboard';
import { CustomTextInput } from '../CustomTextInput';
import { enterDigits, noDigits } from './otp';
import { Rise } from './Rise';
import { Step, type Submit, useStepSubmission } from './Step';

interface Props {
  onNext: Submit<[otp: string]>;
  resendOTP: () => Promise<unknown>;
}

/** Asks for the one-time code that the platform has sent. */
export function EnterOTP({ onNext, resendOTP }: Props) {
  const [digits, setDigits] = useState(noDigits);
  const latest = useRef(digits);
  const boxes = useRef<(TextInputRef | null)[]>([]);
  const otp = digits.join('');
  const submission = useStepSubmission(otp.length === digits.length, () => onNext(otp));
  const [resend, isResending] = useSubmit(resendOTP);
  const isBusy = submission.isBusy || isResending;

  const enter = (box: number, text: string) => {
    const entry = enterDigits(latest.current, box, text);
    latest.current = entry.digits;
    setDigits(entry.digits);
    if (entry.box < digits.length) boxes.current[entry.box]?.focus();
    // The last box is filled: hide the on-screen keyboard. A real keyboard needs the focus to submit by Return.
    else if (!hasHardwareKeyboard) boxes.current[box]?.blur();
  };

  /** Backspace in an empty box moves the focus to the box before it. */
  const goBack = (event: TextInputKeyPressEvent, box: number) => {
    if (event.nativeEvent.key !== 'Backspace' || latest.current[box]) return;
    // Otherwise browsers would also delete the digit in the newly focused box.
    event.preventDefault();
    boxes.current[box - 1]?.focus();
  };

  return (
    <Step heading={'We just sent you\na 4-digit OTP.'} submission={{ ...submission, isBusy }} buttonStage={6}>
      <View style={styles.boxes}>
        {digits.map((digit, box) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the position identifies the box
          <Rise key={box} stage={box + 1} style={styles.place}>
            <CustomTextInput
              ref={input => {
                boxes.current[box] = input;
              }}
              aria-label={`Digit ${box + 1}`}
              placeholder="*"
              keyboardType="number-pad"
              autoComplete="one-time-code"
              selectTextOnFocus
              value={digit}
              onChangeText={text => enter(box, text)}
              onKeyPress={event => goBack(event, box)}
              onSubmitEditing={submission.onNext}
              textStyle={styles.digit}
            />
          </Rise>
        ))}
      </View>
      <Rise stage={5} style={styles.again}>
        <Button
          kind="plain"
          color={Colors.WHITE}
          label="SEND OTP AGAIN"
          disabled={isResending}
          onPress={resend}
        />
      </Rise>
    </Step>
  );
}

const styles = StyleSheet.create({
  boxes: { flexDirection: 'row', gap: 12 },
  place: { flex: 1 },
  digit: { ...CommonStyles.heeboBold, fontSize: 34, textAlign: 'center', paddingHorizontal: 0 },
  again: { alignItems: 'center' },
});
