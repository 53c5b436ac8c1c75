import { useState } from 'react';
import { EmailField } from '../EmailField';
import { Rise } from '../steps/Rise';
import { Step, type Submit, useStepSubmission } from '../steps/Step';
import { isEmail } from '../userName';

export function SetupEmail({ onNext }: { onNext: Submit<[email: string]> }) {
  const [email, setEmail] = useState('');
  const submission = useStepSubmission(isEmail(email), () => onNext(email.trim()));
  return (
    <Step heading="What's your email?" submission={submission} buttonStage={2}>
      <Rise stage={1}>
        <EmailField placeholder="Email" value={email} onChangeText={setEmail} />
      </Rise>
    </Step>
  );
}
