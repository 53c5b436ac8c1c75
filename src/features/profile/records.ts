import type { MedicalAidProvider } from '#/features/accounts';

/** A rescue friend, whom the platform notifies when the user sends an SOS. */
export interface NextOfKin {
  id: number;
  name: string;
  relationship: string;
  contact_number: string;
  /** Only shown, never sent. */
  cellphone_country_code?: string;
}

export type NextOfKinEntry = Pick<NextOfKin, 'name' | 'contact_number' | 'relationship'>;

interface MedicalDetails {
  /** The membership number. */
  number: string;
  dependent_code: string;
  /** Here and in `allergies`, null means "none" and an empty text "not entered yet". */
  doctor_name: string | null;
  doctor_contact_number: string;
  blood_type: string;
  allergies: string | null;
}

/** The stored details. A text is empty if nothing is stored. */
export interface MedicalAidInfo extends MedicalDetails {
  provider: MedicalAidProvider | null;
}

export interface MedicalAidUpdate extends MedicalDetails {
  medical_aid_provider_id: number;
}

/** A neighbourhood watch. */
export interface SosService {
  id: number;
  name: string;
  image_name: string;
  /** 1 when it is active. */
  active: number;
  subscribed: boolean;
}

export interface SosUserAccess {
  success: boolean;
  /** Whether the user may send an SOS. */
  data: unknown;
  /** The reason if the user may not. */
  message: string;
}

export interface SosTriggerRequest {
  source: string;
  app_id: number;
  /** In degrees; null while the location is unknown. */
  latitude: number | null;
  longitude: number | null;
  /** The radius in metres, with two decimals; 0 while the location is unknown. */
  accuracy: string | number;
  id: 1;
}

export interface ProfileUpdateRequest {
  user_id: number;
  name: string;
  last_name: string;
  email: string;
  /** Null keeps the current password. */
  password: string | null;
  /** With the "+", such as "+264". */
  cellphone_country_code: string;
  /** Without the dial code and without a leading zero. */
  cellphone: string;
  gender: 'M' | 'F' | null;
  date_of_birth: string;
  /** The id of the suburb, or else of the town or the country. */
  location_id: number | null;
}
