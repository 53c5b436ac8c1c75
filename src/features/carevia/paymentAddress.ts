import { withQuery } from '#/core/platform/path';
import type { BookingSceneParams, CareviaPaymentMethod, Id } from './records';

/** The URL of the payment page. The page reads the booking from the query and creates the appointment. */
export const paymentAddress = (
  { new_redirect_url }: CareviaPaymentMethod,
  { doctor, date, time, patientName, comment }: BookingSceneParams,
  patientUserId: Id,
): string =>
  withQuery(
    { text: new_redirect_url, template: 'payment page' },
    {
      patient_user_id: patientUserId,
      doctor_user_id: doctor.doctor_user_id,
      patient_name: patientName,
      comments: comment,
      appointment_time: time,
      appointment_date: date,
      amount: doctor.price,
      currency: doctor.currency,
    },
  ).text;
