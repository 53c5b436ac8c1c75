import { useRef, useState } from 'react';
import type { TextInputRef } from '#/components/fields/TextInput';
import { CustomTextInput } from '../CustomTextInput';
import { Rise } from '../steps/Rise';
import { Step, useOnward } from '../steps/Step';

/** Asks who joins. */
export function SetupName({ onNext }: { onNext: (name: string, surname: string) => unknown }) {
  const [name, setName] = useState('');
  const [surname, setSurname] = useState('');
  const surnameField = useRef<TextInputRef>(null);
  const onward = useOnward(name !== '' && surname !== '', () => onNext(name, surname));
  return (
    <Step label="LET'S GET YOU STARTED" heading={'What is your\nfull name?'} onward={onward} stages={3}>
      <Rise stage={1}>
        <CustomTextInput
          autoFocus
          placeholder="Name"
          autoComplete="given-name"
          value={name}
          onChangeText={setName}
          submitBehavior="submit"
          onSubmitEditing={() => surnameField.current?.focus()}
        />
      </Rise>
      <Rise stage={2}>
        <CustomTextInput
          ref={surnameField}
          placeholder="Surname"
          autoComplete="family-name"
          value={surname}
          onChangeText={setSurname}
          onSubmitEditing={onward.onNext}
        />
      </Rise>
    </Step>
  );
}
