import type { MedicalAidProvider } from '#/features/accounts';

/** A rescue friend, who is told when the user sends an SOS. */
export interface NextOfKin {
  id: number;
  name: string;
  relationship: string;
  contact_number: string;
  /** Shown, and never sent. */
  cellphone_country_code?: string;
}

export type NextOfKinEntry = Pick<NextOfKin, 'name' | 'contact_number' | 'relationship'>;

interface MedicalDetails {
  /** Of the member. */
  number: string;
  dependent_code: string;
  /** Here and in `allergies` null means that there is none, and an empty text that it isn't said yet. */
  doctor_name: string | null;
  doctor_contact_number: string;
  blood_type: string;
  allergies: string | null;
}

/** As read; a text is empty where nothing is kept. */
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
  /** Why not. */
  message: string;
}

export interface SosTriggerRequest {
  source: string;
  app_id: number;
  /** In degrees; null while the place isn't known. */
  latitude: number | null;
  longitude: number | null;
  /** The radius in metres, with two decimals; 0 while the place isn't known. */
  accuracy: string | number;
  id: 1;
}

export interface ProfileUpdateRequest {
  user_id: number;
  name: string;
  last_name: string;
  email: string;
  /** None keeps the present one. */
  password: string | null;
  /** With its "+". */
  cellphone_country_code: string;
  /** Without the dial code, nor the zero that stands in its place. */
  cellphone: string;
  gender: 'M' | 'F' | null;
  date_of_birth: string;
  /** Of the suburb, else of the town, else of the country. */
  location_id: number | null;
}
