import type { MedicalAidInfo, MedicalAidUpdate } from '../records';

export const bloodTypes = ['A+', 'B+', 'AB+', 'A-', 'B-', 'AB-', 'O+', 'O-'].map((name, index) => ({
  id: index + 1,
  name,
}));

/** The initial entries of the form. Details that aren't stored yet get a likely value or stay empty. */
export const toForm = (info: MedicalAidInfo, memberNumber: string | null | undefined): MedicalAidInfo => ({
  ...info,
  number: info.number || memberNumber || '',
  // Stored details may have no dependent code, so "00" is only suggested for new ones.
  dependent_code: info.dependent_code || (info.provider ? '' : '00'),
});

/** The body of the request; undefined while a detail is missing. Only the dependent code is optional. */
export function toUpdate({ provider, ...details }: MedicalAidInfo): MedicalAidUpdate | undefined {
  const { number, doctor_name, doctor_contact_number, blood_type, allergies } = details;
  const isComplete = ![number, doctor_name, doctor_contact_number, blood_type, allergies].includes('');
  return provider && isComplete ? { medical_aid_provider_id: provider.id, ...details } : undefined;
}
