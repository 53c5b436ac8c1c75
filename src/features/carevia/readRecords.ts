import { linkedPage } from '#/core/data/page';
import { formatPhotoUrl } from '#/core/platform/cdnUrl';
import type { Body } from '#/core/platform/http';
import { isOn, listOf, numberOf, textOf } from '#/core/platform/read';
import type {
  Appointment,
  CareviaPaymentMethod,
  CareviaSession,
  CareviaUser,
  ChangeRequest,
  ConsultantEarnings,
  ConsultantPayment,
  Doctor,
  DoctorDetail,
  Id,
  MedicalHistoryField,
  Person,
  PrescriptionItem,
  ScheduledDoctor,
  Signature,
  Specialty,
  SpecialtyOption,
} from './records';
import { readWeek } from './weeklySchedule';

/** Throws if the id is missing, because every request about a record needs it. */
function idOf(value: unknown): Id {
  if (typeof value === 'number' || (typeof value === 'string' && value)) return value;
  throw new TypeError('A record has no id');
}

/** Reads a list inside a record, which the service sends as an array or as JSON text. */
const innerList = <Row>(value: unknown): Row[] =>
  listOf<Row>(typeof value === 'string' ? JSON.parse(value || '[]') : (value as Row[]));

/**
 * Reads one of several lists in a record. A damaged list becomes null, so that the rest stays readable. An
 * empty list in its place could be saved and overwrite the stored one.
 */
function partOf<Row>(value: unknown, read: (row: Body) => Row): Row[] | null {
  try {
    return innerList<Body>(value).map(read);
  } catch {
    return null;
  }
}

const photoOf = (value: unknown) => formatPhotoUrl(value as string) || undefined;

function readSignature(value: unknown): Signature | null {
  const url = photoOf(value);
  return url ? { url, name: textOf(JSON.parse(value as string).name) } : null;
}

const readPerson = (person: Body): Person => ({
  first_name: textOf(person?.first_name),
  last_name: textOf(person?.last_name),
  photo: photoOf(person?.photo),
});

const readUser = (user: Body): CareviaUser => ({
  ...readPerson(user),
  id: idOf(user.id),
  type: user.type === 'doctor' ? 'doctor' : 'patient',
  is_verified: isOn(user.is_verified),
});

export function readSession({ token, user }: Body): CareviaSession {
  if (!token) throw new TypeError('The sign-in brought no token');
  return { token: textOf(token), user: readUser(user) };
}

export const readSpecialty = ({ id, title }: Body): Specialty => ({ id: idOf(id), title: textOf(title) });

export const readSpecialtyOption = ({ label, value }: Body): SpecialtyOption => ({
  label: textOf(label),
  value: idOf(value),
});

export function readDoctor(doctor: Body): Doctor {
  const [price, currency] = [textOf(doctor.price), textOf(doctor.currency)];
  return {
    ...readPerson(doctor),
    id: idOf(doctor.id),
    doctor_user_id: idOf(doctor.doctor_user_id),
    designation: textOf(doctor.designation),
    price,
    currency,
    // Users must always see the price before they pay.
    formattedPrice: textOf(doctor.formattedPrice) || `${currency} ${price}`.trim(),
    hospital: textOf(doctor.hospital),
    about: textOf(doctor.about),
    is_doctor: isOn(doctor.is_doctor),
  };
}

/** Null for a consultant who hasn't entered any details yet. */
export function readDoctorDetail(detail: Body): DoctorDetail | null {
  if (detail === null) return null;
  return {
    license_number: textOf(detail.license_number),
    date_of_birth: textOf(detail.date_of_birth),
    price: textOf(detail.price),
    designation: textOf(detail.designation),
    hospital: textOf(detail.hospital),
    about: textOf(detail.about),
    specialties: listOf<Specialty>(detail.specialties).map(({ id }) => idOf(id)),
    signature: readSignature(detail.signature),
    is_verified: isOn(detail.is_verified),
  };
}

/** Also reads the weekly schedule. Only its form needs it, so a damaged one affects no other scene. */
export function readScheduledDoctor(detail: Body): ScheduledDoctor | null {
  const doctor = readDoctorDetail(detail);
  return doctor && { ...doctor, schedules: readWeek(detail.schedules) };
}

const readPrescriptionItem = (item: Body): PrescriptionItem => ({
  medication: textOf(item.medication),
  dosage: textOf(item.dosage),
  quantity: textOf(item.quantity),
  startDate: textOf(item.startDate),
  endDate: textOf(item.endDate),
  reminder: textOf(item.reminder),
});

export function readAppointment(appointment: Body): Appointment {
  const { doctor, patient } = appointment;
  return {
    id: idOf(appointment.id),
    appointment_number: textOf(appointment.appointment_number),
    appointment_date: textOf(appointment.appointment_date),
    appointment_time: textOf(appointment.appointment_time),
    status: textOf(appointment.status),
    room_name: textOf(appointment.room_name),
    patient_name: textOf(appointment.patient_name),
    comments: textOf(appointment.comments),
    consultation_notes: textOf(appointment.consultation_notes),
    prescription: partOf(appointment.prescription, readPrescriptionItem),
    appointment_images: partOf(appointment.appointment_images, textOf),
    doctor_images: partOf(appointment.doctor_images, textOf),
    doctor: {
      user: readPerson(doctor?.user),
      designation: textOf(doctor?.designation),
      license_number: textOf(doctor?.license_number),
      signature: readSignature(doctor?.signature),
    },
    patient: { user: { ...readPerson(patient?.user), id: textOf(patient?.user?.id) } },
    // Only `findBooking` and moving the appointment need it, so the record is readable without it.
    doctor_user_id: textOf(appointment.doctor_user_id ?? doctor?.user?.id),
  };
}

export function readChangeRequest(request: Body): ChangeRequest {
  return {
    ...readPerson(request),
    id: idOf(request.id),
    status: textOf(request.status),
    requested_date: textOf(request.requested_date),
    requested_time: textOf(request.requested_time),
    reason: textOf(request.reason),
    appointment_number: textOf(request.appointment_number),
    appointment_date: textOf(request.appointment_date),
    appointment_time: textOf(request.appointment_time),
    designation: textOf(request.designation),
  };
}

/** A missing `answer` stays undefined, so that it is sent back unchanged if the user enters nothing. */
export const readHistory = (text: unknown): MedicalHistoryField[] =>
  innerList<Body>(text).map(({ name, required, type, answer, placeholder }) => ({
    name: textOf(name),
    required,
    type,
    answer,
    placeholder: textOf(placeholder),
  }));

export const readPaymentMethod = ({ image_url, new_redirect_url }: Body): CareviaPaymentMethod => ({
  image_url: textOf(image_url),
  new_redirect_url: textOf(new_redirect_url),
});

const readPayment = (payment: Body): ConsultantPayment => ({
  id: idOf(payment.id),
  created_at: textOf(payment.created_at),
  currency: textOf(payment.currency),
  total_amount: textOf(payment.total_amount),
  appointment: {
    appointment_number: textOf(payment.appointment?.appointment_number),
    patient: { user: readPerson(payment.appointment?.patient?.user) },
  },
});

/** `next_page_url` may be inside `payments` or beside it. */
export function readEarnings({ sum, payments, next_page_url }: Body): ConsultantEarnings {
  const { rows, next } = linkedPage<Body>({
    ...payments,
    next_page_url: payments.next_page_url || next_page_url,
  });
  return {
    sum: textOf(sum),
    total: numberOf(payments.total ?? rows.length),
    rows: rows.map(readPayment),
    next,
  };
}
