import type { Page } from '#/core/page';
import type { Path } from '#/core/path';
import type { WeeklySchedule } from './weeklySchedule';

/*
 * The service writes pictures, lists and weeks as JSON text inside its records. Here they stand as `readRecords.ts`
 * has read them: a picture is its address.
 */

export type Id = number | string;

export type Role = 'patient' | 'doctor';

export interface Person {
  first_name: string;
  last_name: string;
  photo?: string;
}

/** Who somebody is in the telehealth service; `id` names both patients and consultants in its addresses. */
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
  /** As the payment page wants it back. */
  price: string;
  currency: string;
  formattedPrice: string;
  hospital: string;
  about: string;
  /** Whoever books a medical doctor answers the medical history first. */
  is_doctor: boolean;
}

export interface Signature {
  name: string;
  url: string;
}

/** A consultant's own record. */
export interface DoctorDetail {
  license_number: string;
  date_of_birth: string;
  price: string;
  designation: string;
  hospital: string;
  about: string;
  specialties: Id[];
  signature: Signature | null;
  /** Only then patients find the consultant. */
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
  /** A new one as a data address, else empty. */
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

/** What tells when an appointment is, on the clock of the platform's zone. */
export interface AppointmentTime {
  appointment_date: string;
  appointment_time: string;
}

export interface Appointment extends AppointmentTime {
  id: Id;
  appointment_number: string;
  /** "pending" or "completed"; others are shown as they come. */
  status: string;
  room_name: string;
  /** As typed when it was booked. */
  patient_name: string;
  comments: string;
  consultation_notes: string;
  /** These three are null where they can't be read. */
  prescription: PrescriptionItem[] | null;
  appointment_images: string[] | null;
  doctor_images: string[] | null;
  doctor: { user: Person; designation: string; license_number: string; signature: Signature | null };
  patient: { user: Person & { id: Id } };
  doctor_user_id: Id;
}

/** A consultant's wish to move an appointment, which its patient answers. */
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
  /** The question; no two of a list are the same. */
  name: string;
  /** A flag, which goes back as it came. */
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

/** A page of a month's payments, with what the whole month brought. */
export interface ConsultantEarnings extends Page<ConsultantPayment, Path> {
  sum: string;
  total: number;
}

/** A free start of a consultant, as the service names it and never in the device's zone. */
export interface Slot {
  date: string;
  time: string;
}

/** A booking on its way from the chosen slot to its payment. */
export interface BookingSceneParams extends Slot {
  doctor: Doctor;
  patientName: string;
  comment: string;
}

/** Without one, all consultants are listed. */
export type SearchType = '' | 'search' | 'category';

interface AppointmentEditorParams {
  appointment: Appointment;
  /** Told of what was saved. */
  onUpdateSelectedAppointment?: (appointment: Appointment) => void;
}

declare module '#/core/router' {
  interface SceneParams {
    careviaHome: { user_type?: string | null };
    /** Always the signed-in consultant's own. */
    careviaDoctorInfo: { userId: Id };
    careviaDoctors: { searchType?: SearchType; searchParam?: Id };
    careviaProfessionalView: { doctor: Doctor };
    careviaAppointmentDetails: Slot & { doctor: Doctor };
    /** A consultant reads a patient's; patients fill in their own on the way to a payment. */
    careviaMedicalHistory: BookingSceneParams | { patientUserId: Id };
    consultPaymentContainer: BookingSceneParams;
    careviaAppointmentView: { appointment: Appointment; userType: Role };
    careviaAppointmentVideo: { token: string; room_name: string };
    careviaChangeSchedule: { appointment: Appointment };
    careviaChangeRequestView: { changeRequest: ChangeRequest };
    careviaConsultationNote: AppointmentEditorParams;
    careviaPrescription: AppointmentEditorParams & {
      /** With lines that could be read: they are saved as a whole. */
      appointment: { prescription: PrescriptionItem[] };
      userType: Role;
      onUpdatePrescription?: (lines: PrescriptionItem[]) => void;
    };
  }
}
