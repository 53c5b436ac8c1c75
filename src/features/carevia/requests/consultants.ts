import { defineOperation } from '#/core/data/operation';
import { linkedPage, wholeList } from '#/core/data/page';
import { AppConfig } from '#/core/platform/config';
import type { Body } from '#/core/platform/http';
import { type Path, path } from '#/core/platform/path';
import { textOf } from '#/core/platform/read';
import {
  readDoctor,
  readDoctorDetail,
  readScheduledDoctor,
  readSpecialty,
  readSpecialtyOption,
} from '../readRecords';
import type { DoctorInfoRequest, Id, SearchType } from '../records';
import { readWeek, type WeeklySchedule, writeWeek } from '../weeklySchedule';
import { checkStored } from './checkStored';
import { pickMessage, service, toastMessage } from './service';

const { CAREVIA_APP_ID } = AppConfig;

export const getSpecialties = defineOperation({
  type: 'CAREVIA/GET_SPECIALTIES',
  request: () => service.get(path`/${CAREVIA_APP_ID}/specialties`),
  pick: ({ data }) => wholeList(data).rows.map(readSpecialty),
  emptyText: 'There was an error when getting specialties',
});

export const getAllSpecialties = defineOperation({
  type: 'CAREVIA/GET_ALL_SPECIALTIES',
  request: () => service.get(path`/specialties/input`),
  pick: ({ data }) => wholeList(data).rows.map(readSpecialtyOption),
  emptyText: 'There was an error when getting all specialties',
});

export const getFeaturedDoctors = defineOperation({
  type: 'CAREVIA/GET_FEATURED_DOCTORS',
  request: () => service.get(path`/${CAREVIA_APP_ID}/doctors/featured`),
  pick: ({ data }) => wholeList(data).rows.map(readDoctor),
  emptyText: 'There was an error when getting featured doctors',
});

/** The path of the first page of a list of consultants. */
export function doctorsPath(searchType: SearchType = '', searchParam: Id = ''): Path {
  if (searchType === 'search' && searchParam) return path`/doctors/search/${searchParam}`;
  if (searchType === 'category') return path`/doctors/specialty/${searchParam}`;
  return path`/${CAREVIA_APP_ID}/doctors`;
}

export const getDoctors = defineOperation({
  type: 'CAREVIA/GET_DOCTORS',
  request: (page: Path) => service.get(page),
  pick: ({ data }) => {
    const { rows, next } = linkedPage(data);
    return { rows: rows.map(readDoctor), next };
  },
  more: ({ isFromRoot }) => Boolean(isFromRoot),
  emptyText: ({ isFromRoot }) => `There was an error when getting ${isFromRoot ? 'more ' : ''}doctors`,
});

/** Defines a request for a consultant's free slots on a day: for bookings and for change requests. */
const defineSlotsRead = (type: string, emptyText: string) =>
  defineOperation({
    type,
    request: (doctorUserId: Id, date: string) =>
      service.get(path`/doctors/schedule/${doctorUserId}`, { date }),
    pick: ({ data }) => wholeList(data).rows.map(textOf),
    emptyText,
  });

export const getTimeslots = defineSlotsRead(
  'CAREVIA/GET_TIMESLOTS',
  'There was an error when getting timeslot',
);
export const getChangeRequestTimeslot = defineSlotsRead(
  'CAREVIA/GET_CHANGE_REQUEST_TIMESLOT',
  'There was an error when getting timeslots',
);

/** Defines a request for a consultant's record: for the sign-in, the details form and the schedule form. */
const defineConsultantRead = <Detail>(type: string, read: (detail: Body) => Detail, emptyText?: string) =>
  defineOperation({
    type,
    request: (userId: Id) => service.get(path`/doctors/${userId}`),
    pick: ({ data }) => read(data),
    emptyText,
  });

export const getAuthenticatedDoctor = defineConsultantRead(
  'CAREVIA/GET_AUTHENTICATED_DOCTOR',
  readDoctorDetail,
  'There was an error when getting doctors info',
);
export const getDoctorInfo = defineConsultantRead(
  'CAREVIA/GET_DOCTOR_INFO',
  readDoctorDetail,
  'There was an error when getting doctors info',
);
export const getDoctorSchedule = defineConsultantRead('CAREVIA/GET_DOCTOR_SCHEDULE', readScheduledDoctor);

export const updateDoctorInfo = defineOperation({
  type: 'CAREVIA/UPDATE_DOCTOR_INFO',
  request: (userId: Id, info: DoctorInfoRequest) => service.put(path`/doctors/${userId}`, info),
  pick: () => true,
  isDone: (userId, { signature, ...info }) =>
    checkStored(path`/doctors/${userId}`, data => {
      const stored: Record<string, unknown> = { ...readDoctorDetail(data) };
      // A new signature can't be checked, because the service stores it as a different text.
      return (
        !signature && Object.entries(info).every(([key, value]) => String(stored[key]) === String(value))
      );
    }),
  emptyText: 'There was an error when updating doctors info',
  notice: 'reason',
});

export const updateDoctorSchedule = defineOperation({
  type: 'CAREVIA/UPDATE_DOCTOR_SCHEDULE',
  request: (userId: Id, week: WeeklySchedule) =>
    service.put(path`/doctors/${userId}/edit_schedule`, { schedules: writeWeek(week) }),
  pick: pickMessage,
  isDone: (userId, week) =>
    checkStored(path`/doctors/${userId}`, data => writeWeek(readWeek(data.schedules)) === writeWeek(week)),
  afterSuccess: toastMessage,
  emptyText: 'There was an error when updating doctor schedule',
  notice: 'reason',
});
