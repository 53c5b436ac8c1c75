import { type Dispatch, defineOperation } from '#/core/data/operation';
import { linkedPage, wholeList } from '#/core/data/page';
import type { Body } from '#/core/platform/http';
import { type Path, path } from '#/core/platform/path';
import { sameId } from '#/core/platform/read';
import type { ApiResponse, Paginator } from '#/core/platform/records';
import { timesOf } from '../appointmentTimes';
import { readAppointment, readChangeRequest, readEarnings } from '../readRecords';
import type {
  BookingSceneParams,
  CareviaUser,
  Id,
  NewChangeRequest,
  PrescriptionItem,
  Role,
} from '../records';
import { checkStored } from './checkStored';
import { alertMessage, pickMessage, type SignedIn, service, showReason, toastMessage } from './service';

const pickPage = ({ data }: { data: Paginator<unknown> }) => {
  const { rows, next } = linkedPage(data);
  return { rows: rows.map(readAppointment), next };
};
const pickAppointment = ({ data }: ApiResponse) => readAppointment(data);
/** The service may send an empty list in place of a missing record. */
const pickOptional =
  <Row>(read: (row: Body) => Row) =>
  ({ data }: ApiResponse<Body>): Row | null => {
    const row = Array.isArray(data) ? data[0] : data;
    return row ? read(row) : null;
  };
/** The service sends the paths of later pages. Only these start at the host's root. */
const isLater = ({ isFromRoot }: Path) => Boolean(isFromRoot);

export const getNextAppointment = defineOperation({
  type: 'CAREVIA/GET_NEXT_APPOINTMENT',
  request: () => (state: SignedIn) =>
    service.get(path`/users/${state.carevia.auth?.user.id ?? ''}/patient_next_appointments`)(state),
  pick: pickOptional(readAppointment),
  emptyText: 'There was an error when getting next appointment',
});

export const appointmentsPath = ({ id, type }: CareviaUser, isPast: boolean): Path =>
  path`/users/${id}/${`${type}_${isPast ? 'past' : 'upcoming'}_appointments`}`;

export const getAppointments = defineOperation({
  type: 'CAREVIA/GET_APPOINTMENTS',
  request: (page: Path) => service.get(page),
  pick: pickPage,
  more: isLater,
  emptyText: page => `There was an error when getting ${isLater(page) ? 'more ' : ''}appointments`,
});

/** Loads the same list in the background, where failures stay silent. */
const getAppointmentsQuietly = defineOperation({
  type: 'CAREVIA/GET_APPOINTMENTS_QUIETLY',
  request: (page: Path) => service.get(page),
  pick: pickPage,
  notice: 'none',
});

const startOf = (appointment_date: string, appointment_time: string) =>
  timesOf({ appointment_date, appointment_time }).start.valueOf();

/** Whether the patient already has the booked appointment. Searches page by page. */
export const findBooking =
  (patient: CareviaUser, booking: BookingSceneParams, page = appointmentsPath(patient, false)) =>
  async (dispatch: Dispatch): Promise<boolean> => {
    const outcome = await dispatch(getAppointmentsQuietly(page));
    if (outcome.kind !== 'ok') return false;
    const { doctor, date, time } = booking;
    const { rows, next } = outcome.data;
    const isThere = rows.some(
      ({ status, doctor_user_id, appointment_date, appointment_time }) =>
        // A cancelled appointment at the same time doesn't count.
        status === 'pending' &&
        sameId(doctor_user_id, doctor.doctor_user_id) &&
        startOf(appointment_date, appointment_time) === startOf(date, time),
    );
    return isThere || (next !== null && rows.length > 0 && dispatch(findBooking(patient, booking, next)));
  };

export const doctorAppointmentsPath = (userId: Id): Path => path`/users/${userId}/doctor_next_appointments`;

export const getDoctorApppointments = defineOperation({
  type: 'CAREVIA/GET_DOCTOR_APPOINTMENTS',
  request: (page: Path) => service.get(page),
  pick: pickPage,
  more: isLater,
  emptyText: page => `There was an error when getting ${isLater(page) ? 'more ' : ''}doctor appointments`,
});

const appointmentDetailPath = (appointmentId: Id): Path => path`/appointments/${appointmentId}`;

export const getAppointment = defineOperation({
  type: 'CAREVIA/GET_APPOINTMENT',
  request: (appointmentId: Id) => service.get(appointmentDetailPath(appointmentId)),
  pick: pickAppointment,
  emptyText: 'There was an error when getting appointment',
});

export const getAppointmentToken = defineOperation({
  type: 'CAREVIA/GET_APPOINTMENT_TOKEN',
  request: (appointmentId: Id) => service.get(path`/appointments/${appointmentId}/token`),
  pick: ({ data }): string => {
    if (typeof data !== 'string' || !data) throw new TypeError('There is no token');
    return data;
  },
  emptyText: 'There was an error when getting appointment token',
  notice: showReason,
});

const images = (appointmentId: Id, role: Role) => path`/appointments/${appointmentId}/${`${role}image`}`;

export const updateAppointmentImage = defineOperation({
  type: 'CAREVIA/UPLOAD_APPOINTMENT_IMAGE',
  /** `image` is a data URL. */
  request: (appointmentId: Id, role: Role, image: string) =>
    service.post(images(appointmentId, role), { image }),
  pick: pickAppointment,
  emptyText: 'There was an error when updating appointment image',
  notice: 'reason',
});

export const deleteAppointmentImage = defineOperation({
  type: 'CAREVIA/DELETE_APPOINTMENT_IMAGE',
  request: (appointmentId: Id, role: Role, remaining: string[]) =>
    service.put(images(appointmentId, role), { images: remaining.length ? remaining : '' }),
  pick: pickAppointment,
  emptyText: 'There was an error when deleting appointment image',
  notice: 'reason',
});

export const updateAppointmentStatus = defineOperation({
  type: 'CAREVIA/UPDATE_APPOINTMENT_STATUS',
  request: (appointmentId: Id) =>
    service.put(path`/appointments/${appointmentId}/edit_status`, { status: 'completed' }),
  pick: pickMessage,
  isDone: appointmentId =>
    checkStored(appointmentDetailPath(appointmentId), ({ status }) => status === 'completed'),
  changes: ['appointments'],
  afterSuccess: toastMessage,
  emptyText: 'There was an error when updating appointment status',
  notice: 'reason',
});

export const updateConsultationNote = defineOperation({
  type: 'CAREVIA/UPDATE_CONSULTATION_NOTE',
  request: (appointmentId: Id, consultation_notes: string) =>
    service.put(path`/appointments/${appointmentId}/edit_consultation`, { consultation_notes }),
  pick: pickMessage,
  isDone: (appointmentId, notes) =>
    checkStored(
      appointmentDetailPath(appointmentId),
      data => readAppointment(data).consultation_notes === notes,
    ),
  changes: ['appointments'],
  afterSuccess: toastMessage,
  emptyText: 'There was an error when updating consultation note',
  notice: 'reason',
});

export const updatePrescription = defineOperation({
  type: 'CAREVIA/UPDATE_PRESCRIPTION',
  request: (appointmentId: Id, lines: PrescriptionItem[]) =>
    service.put(path`/appointments/${appointmentId}/edit_prescription`, {
      prescription: JSON.stringify(lines),
    }),
  pick: pickMessage,
  isDone: (appointmentId, lines) =>
    checkStored(
      appointmentDetailPath(appointmentId),
      data => JSON.stringify(readAppointment(data).prescription) === JSON.stringify(lines),
    ),
  changes: ['appointments'],
  afterSuccess: toastMessage,
  emptyText: 'There was an error when updating prescription',
  notice: 'reason',
});

export const getChangeRequests = defineOperation({
  type: 'CAREVIA/GET_CHANGE_REQUEST',
  request: () => service.get(path`/changerequests`),
  pick: ({ data }) => wholeList(data).rows.map(readChangeRequest),
  emptyText: 'There was an error when getting change requests',
});

const changeRequestPath = (appointmentId: Id): Path => path`/changerequests/${appointmentId}`;

export const getAppointmentChangeRequest = defineOperation({
  type: 'CAREVIA/GET_APPOINTMENT_CHANGE_REQUEST',
  request: (appointmentId: Id) => service.get(changeRequestPath(appointmentId)),
  pick: pickOptional(readChangeRequest),
});

export const addChangeRequest = defineOperation({
  type: 'CAREVIA/ADD_CHANGE_REQUEST',
  request: (request: NewChangeRequest) => service.post(path`/changerequests`, request),
  pick: pickMessage,
  isDone: ({ appointment_id, requested_date, requested_time }) =>
    checkStored(
      changeRequestPath(appointment_id),
      filed =>
        filed?.status === 'pending' &&
        filed.requested_date === requested_date &&
        filed.requested_time === requested_time,
    ),
  changes: ['appointments'],
  afterSuccess: alertMessage,
  emptyText: 'There was an error when adding change request',
  notice: 'reason',
});

export const deleteChangeRequest = defineOperation({
  type: 'CAREVIA/DELETE_CHANGE_REQUEST',
  request: (requestId: Id, _appointmentId: Id) => service.del(path`/changerequests/${requestId}`),
  pick: pickMessage,
  isDone: (requestId, appointmentId) =>
    checkStored(changeRequestPath(appointmentId), filed => !sameId(filed?.id, requestId)),
  changes: ['appointments'],
  afterSuccess: alertMessage,
  emptyText: 'There was an error when deleting change request',
  notice: 'reason',
});

export const updateChangeRequest = defineOperation({
  type: 'CAREVIA/UPDATE_CHANGE_REQUEST',
  request: (requestId: Id, status: 'accepted' | 'rejected') =>
    service.put(path`/changerequests/${requestId}/status`, { status }),
  pick: pickMessage,
  // A request that is missing from the list doesn't count: the consultant may have withdrawn it.
  isDone: (requestId, status) =>
    checkStored(path`/changerequests`, data =>
      wholeList(data).rows.some((row: Body) => sameId(row.id, requestId) && row.status === status),
    ),
  changes: ['appointments'],
  afterSuccess: alertMessage,
  emptyText: 'There was an error when updating change request',
  notice: 'reason',
});

export const paymentsPath = (userId: Id): Path => path`/users/${userId}/payments`;

export const getPayments = defineOperation({
  type: 'CAREVIA/GET_PAYMENTS',
  /** `month` is "YYYY-MM". The path of a later page already contains it. */
  request: (page: Path, month: string) => service.get(page, isLater(page) ? {} : { month }),
  pick: ({ data }) => readEarnings(data),
  more: isLater,
  emptyText: page => `There was an error when getting ${isLater(page) ? 'more ' : ''}payments`,
});
