import { OptionsField } from '#/components/fields/OptionsField';
import type { ProfileEntry } from './profile';

const genders = [
  { value: 'F', label: 'Female' },
  { value: 'M', label: 'Male' },
] as const;

interface Props {
  value: ProfileEntry['gender'];
  onChange: (gender: ProfileEntry['gender']) => void;
}

export const GenderField = (props: Props) => <OptionsField label="GENDER" options={genders} {...props} />;
