import type { MedicalAidInfo, MedicalAidUpdate } from '../records';

export const bloodTypes = ['A+', 'B+', 'AB+', 'A-', 'B-', 'AB-', 'O+', 'O-'].map((name, index) => ({
  id: index + 1,
  name,
}));

/** What the form begins with: details that aren't kept yet have a likely value, or none. */
export const toForm = (info: MedicalAidInfo, memberNumber: string | null | undefined): MedicalAidInfo => ({
  ...info,
  number: info.number || memberNumber || '',
  // Details may be kept without one.
  dependent_code: info.dependent_code || (info.provider ? '' : '00'),
});

/** Everything but the dependent code is needed. Nothing as long as something is missing. */
export function toUpdate({ provider, ...details }: MedicalAidInfo): MedicalAidUpdate | undefined {
  const { number, doctor_name, doctor_contact_number, blood_type, allergies } = details;
  const isComplete = ![number, doctor_name, doctor_contact_number, blood_type, allergies].includes('');
  return provider && isComplete ? { medical_aid_provider_id: provider.id, ...details } : undefined;
}
