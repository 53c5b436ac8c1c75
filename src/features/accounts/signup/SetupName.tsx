import { useState } from 'react';
import { CustomTextInput } from '../CustomTextInput';
import { Rise } from '../steps/Rise';
import { Step, type Submit, useOnward } from '../steps/Step';

/** A phone would put words that it knows in the place of names. */
const words = { autoCapitalize: 'words', autoCorrect: false } as const;

/** Asks who joins. */
export function SetupName({ onNext }: { onNext: Submit<[name: string, surname: string]> }) {
  const [name, setName] = useState('');
  const [surname, setSurname] = useState('');
  const onward = useOnward(name !== '' && surname !== '', () => onNext(name, surname));
  return (
    <Step label="LET'S GET YOU STARTED" heading={'What is your\nfull name?'} onward={onward} stages={3}>
      <Rise stage={1}>
        <CustomTextInput
          {...words}
          placeholder="Name"
          autoComplete="given-name"
          value={name}
          onChangeText={setName}
        />
      </Rise>
      <Rise stage={2}>
        <CustomTextInput
          {...words}
          placeholder="Surname"
          autoComplete="family-name"
          value={surname}
          onChangeText={setSurname}
        />
      </Rise>
    </Step>
  );
}
