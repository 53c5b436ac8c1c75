import CircleCheck from 'lucide-react-native/icons/circle-check';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { useSubmit } from '#/core/forms/useSubmit';
import { CustomTextInput } from '../CustomTextInput';
import { Rise } from '../steps/Rise';
import { Step, useStepSubmission } from '../steps/Step';

interface Props {
  /** Resolves with whether the platform has accepted the code, or undefined if that is unknown. */
  redeemCode: (code: string) => Promise<boolean | undefined>;
  onNext: () => void;
}

/** Offers to redeem a friend's referral code. The user can go on without one. */
export function SetupReferralCode({ redeemCode, onNext }: Props) {
  const [code, setCode] = useState('');
  const [isVerified, setVerified] = useState<boolean>();
  const submission = useStepSubmission(true, onNext);
  const wasRefused = isVerified === false;
  const [verify, isVerifying] = useSubmit(async () => {
    setVerified(undefined);
    setVerified(await redeemCode(code));
  });
  return (
    <Step
      heading={'And lastly, do you\nhave a referral code'}
      submission={submission}
      buttonStage={2}
      button={isVerified ? 'NEXT' : "I DON 'T HAVE A REFERRAL CODE"}
    >
      <Rise stage={1}>
        <CustomTextInput
          placeholder="Referral code"
          autoCapitalize="none"
          autoCorrect={false}
          error={wasRefused}
          value={code}
          onChangeText={setCode}
          onSubmitEditing={isVerified ? undefined : verify}
          action={
            isVerified ? (
              <CircleCheck size={24} color={Colors.WHITE} style={styles.mark} />
            ) : (
              <Button
                label="VERIFY"
                kind="plain"
                color={wasRefused ? undefined : Colors.WHITE}
                disabled={isVerifying}
                onPress={verify}
              />
            )
          }
        />
      </Rise>
      {isVerified && (
        <View role="status" aria-live="polite" style={styles.success}>
          <Text>Your code has been successfully redeemed.</Text>
        </View>
      )}
      {wasRefused && (
        <Text role="alert" aria-live="polite" style={styles.problem}>
          Unrecognized code. Are you sure the code is correct?
        </Text>
      )}
    </Step>
  );
}

const styles = StyleSheet.create({
  mark: { marginHorizontal: 14 },
  success: { padding: 14, borderRadius: 12, backgroundColor: Colors.WHITE },
  problem: { fontSize: 15, color: Colors.WHITE },
});
