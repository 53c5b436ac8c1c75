import type { PhoneFieldProps } from '#/components/fields/PhoneField';
import { NumberField } from '../NumberField';
import type { PhoneNumber } from '../records';
import { Rise } from '../steps/Rise';
import { Step, type Submit, useStepSubmission } from '../steps/Step';

interface Props extends Pick<PhoneFieldProps, 'phone' | 'onChange'> {
  onNext: Submit<[phone: PhoneNumber]>;
}

/** Asks for the number that the one-time code goes to. */
export function SetupPhoneNumber({ phone, onChange, onNext }: Props) {
  const submission = useStepSubmission(phone.number !== '', () =>
    onNext({ cellphone: phone.number, cellphone_country_code: phone.dialCode }),
  );
  return (
    <Step heading={'What is your\ncell number?'} submission={submission} buttonStage={2}>
      <Rise stage={1}>
        <NumberField placeholder="E.g. 81 234 5678" phone={phone} onChange={onChange} />
      </Rise>
    </Step>
  );
}
