import { useState } from 'react';
import { DateField } from '#/components/fields/DateField';
import { type Phone, PhoneField } from '#/components/fields/PhoneField';
import { AdditionalInformation } from '#/features/accounts/legacy/AdditionalInformation';
import { OlderRegistration } from '#/features/accounts/legacy/OlderRegistration';
import { PhotoInformation } from '#/features/accounts/legacy/PhotoInformation';
import { CreateNewPassword } from '#/features/accounts/password/CreateNewPassword';
import { Column, ignore, type Samples, Phone as Screen } from './Phone';

function Entries() {
  const [phone, setPhone] = useState<Phone>({ iso2: 'na', dialCode: '+264', number: '811234567' });
  const [day, setDay] = useState('');
  return (
    <Column>
      <PhoneField phone={phone} onChange={setPhone} placeholder="E.g. 81 234 5678" />
      <DateField value={day} onChange={setDay} placeholder="Date of birth" max="2011-12-31" />
    </Column>
  );
}

/** Fields for phone numbers and dates, and components that no scene uses at the moment. */
export default {
  'A phone number and a day': (
    <Screen>
      <Entries />
    </Screen>
  ),
  'A new password in one go': (
    <Screen>
      <CreateNewPassword
        showCreateNewPasswordModal
        handleCreateNewPasswordModal={ignore}
        username="selma@example.com"
      />
    </Screen>
  ),
  'Older registration': (
    <Screen>
      <OlderRegistration />
    </Screen>
  ),
  'Older registration: about you': <AdditionalInformation onDone={ignore} />,
  'Older registration: photo': <PhotoInformation />,
} satisfies Samples;
