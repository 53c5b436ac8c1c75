import Circle from 'lucide-react-native/icons/circle';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { PasswordField } from '../PasswordField';
import { Rise } from './Rise';
import { Step, type Submit, useStepSubmission } from './Step';

const rules = [
  { text: 'A minimum of 8 characters', pattern: /.{8}/ },
  { text: 'An uppercase character', pattern: /[A-Z]/ },
  { text: 'An lowercase character', pattern: /[a-z]/ },
  { text: 'A number', pattern: /[0-9]/ },
];

/** Asks for a new password and shows which rules it fulfils. */
export function SetupPassword({ onNext }: { onNext: Submit<[password: string]> }) {
  const [password, setPassword] = useState('');
  const isStrong = rules.every(({ pattern }) => pattern.test(password));
  const submission = useStepSubmission(isStrong, () => onNext(password));
  return (
    <Step heading={"Let's get your\npassword set."} submission={submission} buttonStage={2}>
      <Rise stage={1}>
        <PasswordField
          placeholder="Password"
          autoComplete="new-password"
          words={['SHOW', 'HIDE']}
          value={password}
          onChangeText={setPassword}
        />
      </Rise>
      <View style={styles.rules}>
        <Text style={styles.text}>Your password must contain:</Text>
        {rules.map(({ text, pattern }) => {
          const isFulfilled = pattern.test(password);
          const Mark = isFulfilled ? CircleCheck : Circle;
          return (
            <View key={text} role="checkbox" aria-checked={isFulfilled} aria-readonly style={styles.rule}>
              <Mark size={18} color={Colors.WHITE} />
              <Text style={styles.text}>{text}</Text>
            </View>
          );
        })}
      </View>
    </Step>
  );
}

const styles = StyleSheet.create({
  rules: { gap: 4, paddingHorizontal: 4 },
  rule: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  text: { fontSize: 15, color: Colors.WHITE },
});
