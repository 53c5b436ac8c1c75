import { useState } from 'react';
import { CustomTextInput } from '../CustomTextInput';
import { Rise } from '../steps/Rise';
import { Step, type Submit, useStepSubmission } from '../steps/Step';

export function SetupName({ onNext }: { onNext: Submit<[name: string, surname: string]> }) {
  const [name, setName] = useState('');
  const [surname, setSurname] = useState('');
  const submission = useStepSubmission(name !== '' && surname !== '', () => onNext(name, surname));
  return (
    <Step
      label="LET'S GET YOU STARTED"
      heading={'What is your\nfull name?'}
      submission={submission}
      buttonStage={3}
    >
      <Rise stage={1}>
        <CustomTextInput
          isName
          placeholder="Name"
          autoComplete="given-name"
          value={name}
          onChangeText={setName}
        />
      </Rise>
      <Rise stage={2}>
        <CustomTextInput
          isName
          placeholder="Surname"
          autoComplete="family-name"
          value={surname}
          onChangeText={setSurname}
        />
      </Rise>
    </Step>
  );
}
