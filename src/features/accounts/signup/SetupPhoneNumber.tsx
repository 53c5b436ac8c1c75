import { useState } from 'react';
import type { Phone } from '#/components/fields/PhoneField';
import { namibia } from '#/core/formats/currentCountry';
import type { SceneParams } from '#/core/navigation/router';
import { NumberField } from '../NumberField';
import type { PhoneNumber } from '../records';
import { Rise } from '../steps/Rise';
import { Step, type Submit, useStepSubmission } from '../steps/Step';
import { phoneIn } from '../userName';

interface Props {
  deviceCountry: SceneParams['signup']['deviceCountry'];
  onNext: Submit<[phone: PhoneNumber]>;
}

/** Asks for the number that the one-time code goes to. */
export function SetupPhoneNumber({ deviceCountry = namibia, onNext }: Props) {
  const [phone, setPhone] = useState<Phone>(() => phoneIn(deviceCountry));
  const submission = useStepSubmission(phone.number !== '', () =>
    onNext({ cellphone: phone.number, cellphone_country_code: phone.dialCode }),
  );
  return (
    <Step heading={'What is your\ncell number?'} submission={submission} buttonStage={2}>
      <Rise stage={1}>
        <NumberField placeholder="E.g. 81 234 5678" phone={phone} onChange={setPhone} />
      </Rise>
    </Step>
  );
}
