import type { Page } from '#/core/data/page';
import type { Path } from '#/core/platform/path';
import type { WeeklySchedule } from './weeklySchedule';

/*
 * The service sends pictures, lists and weekly schedules as JSON text inside its records. These types
 * describe the records after `readRecords.ts` has parsed them: a picture is then its URL.
 */

export type Id = number | string;

export type Role = 'patient' | 'doctor';

export interface Person {
  first_name: string;
  last_name: string;
  photo?: string;
}

/** A user of the telehealth service. Its paths use this `id` for patients and consultants. */
export interface CareviaUser extends Person {
  id: Id;
  type: Role;
  is_verified: boolean;
}

export interface CareviaSession {
  token: string;
  user: CareviaUser;
}

export interface SignInRequest {
  /** The user's id on the platform. */
  provider_id: Id;
  email: string;
  first_name: string;
  last_name: string;
  type: Role;
}

export interface ContactInfo {
  country_code: 'NA';
  calling_code: string;
  phone: string;
}

export interface Specialty {
  id: Id;
  title: string;
}

export interface SpecialtyOption {
  label: string;
  value: Id;
}

/** A consultant as patients see him or her. */
export interface Doctor extends Person {
  id: Id;
  doctor_user_id: Id;
  designation: string;
  /** The price as the payment page expects it. */
  price: string;
  currency: string;
  formattedPrice: string;
  hospital: string;
  about: string;
  /** True for medical doctors: patients fill in their medical history before they book one. */
  is_doctor: boolean;
}

export interface Signature {
  name: string;
  url: string;
}

/** A consultant's details, as the consultant edits them. */
export interface DoctorDetail {
  license_number: string;
  date_of_birth: string;
  price: string;
  designation: string;
  hospital: string;
  about: string;
  specialties: Id[];
  signature: Signature | null;
  /** Patients can only find verified consultants. */
  is_verified: boolean;
}

export interface ScheduledDoctor extends DoctorDetail {
  schedules: WeeklySchedule;
}

export interface DoctorInfoRequest {
  license_number: string;
  date_of_birth: string;
  price: string;
  designation: string;
  about: string;
  hospital: string;
  /** A new signature as a data URL; empty to keep the stored one. */
  signature: string;
  specialties: Id[];
}

export interface PrescriptionItem {
  medication: string;
  dosage: string;
  quantity: string;
  startDate: string;
  endDate: string;
  reminder?: string;
}

/** The start of an appointment in the platform's time zone. */
export interface AppointmentTime {
  appointment_date: string;
  appointment_time: string;
}

export interface Appointment extends AppointmentTime {
  id: Id;
  appointment_number: string;
  /** "pending" or "completed"; any other text is shown unchanged. */
  status: string;
  room_name: string;
  /** The name that was entered for the booking. */
  patient_name: string;
  comments: string;
  consultation_notes: string;
  /** This list and the next two are null if they can't be parsed. */
  prescription: PrescriptionItem[] | null;
  appointment_images: string[] | null;
  doctor_images: string[] | null;
  doctor: { user: Person; designation: string; license_number: string; signature: Signature | null };
  patient: { user: Person & { id: Id } };
  doctor_user_id: Id;
}

/** A consultant's request to move an appointment, which the patient approves or rejects. */
export interface ChangeRequest extends AppointmentTime, Person {
  id: Id;
  status: string;
  requested_date: string;
  requested_time: string;
  reason: string;
  appointment_number: string;
  designation: string;
}

export interface NewChangeRequest {
  appointment_id: Id;
  requested_date: string;
  requested_time: string;
  reason: string;
}

export interface MedicalHistoryField {
  /** The question, unique within a medical history. */
  name: string;
  /** A flag that is sent back as it was received. */
  required: unknown;
  type: string;
  answer?: string | null;
  placeholder?: string;
}

export interface CareviaPaymentMethod {
  image_url: string;
  new_redirect_url: string;
}

export interface ConsultantPayment {
  id: Id;
  created_at: string;
  currency: string;
  total_amount: string;
  appointment: { appointment_number: string; patient: { user: Person } };
}

/** A page of a month's payments, with the sum and the number of all payments in the month. */
export interface ConsultantEarnings extends Page<ConsultantPayment, Path> {
  sum: string;
  total: number;
}

/** A free start time of a consultant, in the platform's time zone. */
export interface Slot {
  date: string;
  time: string;
}

/** A booking that isn't paid yet. */
export interface BookingSceneParams extends Slot {
  doctor: Doctor;
  patientName: string;
  comment: string;
}

/** Empty to list all consultants. */
export type SearchType = '' | 'search' | 'category';

interface AppointmentEditorParams {
  appointment: Appointment;
  /** Called with the appointment after each save. */
  onUpdateSelectedAppointment?: (appointment: Appointment) => void;
}

declare module '#/core/navigation/router' {
  interface SceneParams {
    careviaHome: { user_type?: string | null };
    /** The id of the signed-in consultant. */
    careviaDoctorInfo: { userId: Id };
    careviaDoctors: { searchType?: SearchType; searchParam?: Id };
    careviaProfessionalView: { doctor: Doctor };
    careviaAppointmentDetails: Slot & { doctor: Doctor };
    /** Patients fill in their own history while they book. Consultants read that of a patient, by id. */
    careviaMedicalHistory: BookingSceneParams | { patientUserId: Id };
    consultPaymentContainer: BookingSceneParams;
    careviaAppointmentView: { appointment: Appointment; userType: Role };
    careviaAppointmentVideo: { token: string; room_name: string };
    careviaChangeSchedule: { appointment: Appointment };
    careviaChangeRequestView: { changeRequest: ChangeRequest };
    careviaConsultationNote: AppointmentEditorParams;
    careviaPrescription: AppointmentEditorParams & {
      /** Never null, because a prescription that can't be read isn't opened. */
      appointment: { prescription: PrescriptionItem[] };
      userType: Role;
      onUpdatePrescription?: (lines: PrescriptionItem[]) => void;
    };
  }
}
