import type { Operation } from '#/core/operation';
import type { Page } from '#/core/page';
import type { Path } from '#/core/path';
import type { Account } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import type {
  Appointment,
  CareviaPaymentMethod,
  CareviaSession,
  ChangeRequest,
  ConsultantEarnings,
  Doctor,
  DoctorDetail,
  MedicalHistoryField,
  Role,
  Specialty,
  SpecialtyOption,
} from '../records';
import {
  addChangeRequest,
  deleteAppointmentImage,
  deleteChangeRequest,
  getAppointment,
  getAppointmentChangeRequest,
  getAppointments,
  getAppointmentToken,
  getChangeRequests,
  getDoctorApppointments,
  getNextAppointment,
  getPayments,
  updateAppointmentImage,
  updateAppointmentStatus,
  updateChangeRequest,
  updateConsultationNote,
  updatePrescription,
} from '../requests/appointments';
import { getMedicalHistory, getPaymentMethods, updateMedicalHistory } from '../requests/booking';
import {
  getAllSpecialties,
  getAuthenticatedDoctor,
  getChangeRequestTimeslot,
  getDoctorInfo,
  getDoctorSchedule,
  getDoctors,
  getFeaturedDoctors,
  getSpecialties,
  getTimeslots,
  updateDoctorInfo,
  updateDoctorSchedule,
} from '../requests/consultants';
import { authCarevia, getUserInfo, saveContactInfo } from '../requests/signIn';

interface CareviaState {
  /** The role of the last sign-in. */
  usertype: Role | null;
  isGetUserInfoLoading: boolean;
  userInfo: Account | null;
  isAuthCareviaLoading: boolean;
  auth: CareviaSession | null;
  isSaveContactLoading: boolean;
  isGetSpecialtiesLoading: boolean;
  specialtiesList: Specialty[];
  isGetFeaturedDoctorsLoading: boolean;
  featuredDoctorsList: Doctor[];
  isGetNextAppointmentLoading: boolean;
  nextAppointment: Appointment | null;
  isGetChangeRequestLoading: boolean;
  changeRequestList: ChangeRequest[];
  isGetTimeslotsLoading: boolean;
  timeslotsList: string[];
  isGetMedicalHistoryLoading: boolean;
  medicalHistoryList: MedicalHistoryField[];
  isGetPaymentMethodsLoading: boolean;
  paymentMethodsList: CareviaPaymentMethod[];
  isGetAppointmentLoading: boolean;
  updatedAppointment: Appointment | null;
  isGetAppointmentTokenLoading: boolean;
  token: string | null;
  isGetChangeRequestTimeslotLoading: boolean;
  changeRequestTimeslot: string[];
  isGetAllSpecialtiesLoading: boolean;
  allSpecialtiesList: SpecialtyOption[];
  isGetDoctorInfoLoading: boolean;
  doctorInfo: DoctorDetail | null;
  isGetDoctorScheduleLoading: boolean;
  doctorSchedule: DoctorDetail | null;
  isGetAuthenticatedDoctorLoading: boolean;
  authenticatedDoctor: DoctorDetail | null;
  isGetAppointmentChangeRequestLoading: boolean;
  changeRequest: ChangeRequest | null;
  isUpdateAppointmentImageLoading: boolean;
  updatedAppointmentImage: Appointment | null;
  isDeleteAppointmentImageLoading: boolean;
  isUpdateMedicalHistoryLoading: boolean;
  isUpdateMedicalHistorySuccess: boolean;
  isUpdateAppointmentStatusLoading: boolean;
  isUpdateAppointmentStatusSuccess: boolean;
  isUpdateConsultationNoteLoading: boolean;
  isUpdateConsultationNoteSuccess: boolean;
  isUpdatePrescriptionLoading: boolean;
  isUpdatePrescriptionSuccess: boolean;
  isUpdateDoctorInfoLoading: boolean;
  isUpdateDoctorInfoSuccess: boolean;
  isUpdateDoctorScheduleLoading: boolean;
  isUpdateDoctorScheduleSuccess: boolean;
  isUpdateChangeRequestLoading: boolean;
  isUpdateChangeRequestSuccess: boolean;
  isAddChangeRequestLoading: boolean;
  isAddChangeRequestSuccess: boolean;
  isDeleteChangeRequestLoading: boolean;
  isDeleteChangeRequestSuccess: boolean;
  isGetDoctorsLoading: boolean;
  isGetMoreDoctorsLoading: boolean;
  getDoctorsResponse: Page<Doctor, Path> | null;
  doctorsList: Doctor[];
  isGetAppointmentsLoading: boolean;
  isGetMoreAppointmentsLoading: boolean;
  getAppointmentsResponse: Page<Appointment, Path> | null;
  appointmentsList: Appointment[];
  isGetDoctorAppointmentsLoading: boolean;
  isGetMoreDoctorAppointmentsLoading: boolean;
  getDoctorAppointmentsResponse: Page<Appointment, Path> | null;
  doctorAppointmentsList: Appointment[];
  isGetPaymentsLoading: boolean;
  isGetMorePaymentsLoading: boolean;
  /** The last page alone. */
  getPaymentsResponse: ConsultantEarnings | null;
}

const initial: CareviaState = {
  usertype: null,
  isGetUserInfoLoading: false,
  userInfo: null,
  isAuthCareviaLoading: false,
  auth: null,
  isSaveContactLoading: false,
  isGetSpecialtiesLoading: false,
  specialtiesList: [],
  isGetFeaturedDoctorsLoading: false,
  featuredDoctorsList: [],
  isGetNextAppointmentLoading: false,
  nextAppointment: null,
  isGetChangeRequestLoading: false,
  changeRequestList: [],
  isGetTimeslotsLoading: false,
  timeslotsList: [],
  isGetMedicalHistoryLoading: false,
  medicalHistoryList: [],
  isGetPaymentMethodsLoading: false,
  paymentMethodsList: [],
  isGetAppointmentLoading: false,
  updatedAppointment: null,
  isGetAppointmentTokenLoading: false,
  token: null,
  isGetChangeRequestTimeslotLoading: false,
  changeRequestTimeslot: [],
  isGetAllSpecialtiesLoading: false,
  allSpecialtiesList: [],
  isGetDoctorInfoLoading: false,
  doctorInfo: null,
  isGetDoctorScheduleLoading: false,
  doctorSchedule: null,
  isGetAuthenticatedDoctorLoading: false,
  authenticatedDoctor: null,
  isGetAppointmentChangeRequestLoading: false,
  changeRequest: null,
  isUpdateAppointmentImageLoading: false,
  updatedAppointmentImage: null,
  isDeleteAppointmentImageLoading: false,
  isUpdateMedicalHistoryLoading: false,
  isUpdateMedicalHistorySuccess: false,
  isUpdateAppointmentStatusLoading: false,
  isUpdateAppointmentStatusSuccess: false,
  isUpdateConsultationNoteLoading: false,
  isUpdateConsultationNoteSuccess: false,
  isUpdatePrescriptionLoading: false,
  isUpdatePrescriptionSuccess: false,
  isUpdateDoctorInfoLoading: false,
  isUpdateDoctorInfoSuccess: false,
  isUpdateDoctorScheduleLoading: false,
  isUpdateDoctorScheduleSuccess: false,
  isUpdateChangeRequestLoading: false,
  isUpdateChangeRequestSuccess: false,
  isAddChangeRequestLoading: false,
  isAddChangeRequestSuccess: false,
  isDeleteChangeRequestLoading: false,
  isDeleteChangeRequestSuccess: false,
  isGetDoctorsLoading: false,
  isGetMoreDoctorsLoading: false,
  getDoctorsResponse: null,
  doctorsList: [],
  isGetAppointmentsLoading: false,
  isGetMoreAppointmentsLoading: false,
  getAppointmentsResponse: null,
  appointmentsList: [],
  isGetDoctorAppointmentsLoading: false,
  isGetMoreDoctorAppointmentsLoading: false,
  getDoctorAppointmentsResponse: null,
  doctorAppointmentsList: [],
  isGetPaymentsLoading: false,
  isGetMorePaymentsLoading: false,
  getPaymentsResponse: null,
};

const fields = asyncFields<CareviaState>();

type Flag = Extract<keyof CareviaState, `is${string}`>;

/** Its success flag stays until the next one starts. */
const submission = <Data>(
  // biome-ignore lint/suspicious/noExplicitAny: the arguments don't matter here
  operation: Operation<any, Data>,
  loading: Flag,
  success: Flag,
) => fields(operation, { loading, start: { [success]: false }, success: () => ({ [success]: true }) });

export const CareviaReducer = createReducer(initial, {
  'CAREVIA/MANAGE_USERTYPE': (state, usertype: Role) => ({ ...state, usertype }),
  ...fields(getUserInfo, { loading: 'isGetUserInfoLoading', result: 'userInfo' }),
  ...fields(authCarevia, { loading: 'isAuthCareviaLoading', result: 'auth' }),
  ...fields(saveContactInfo, { loading: 'isSaveContactLoading', result: 'auth' }),
  ...fields(getSpecialties, { loading: 'isGetSpecialtiesLoading', result: 'specialtiesList' }),
  ...fields(getFeaturedDoctors, { loading: 'isGetFeaturedDoctorsLoading', result: 'featuredDoctorsList' }),
  ...fields(getNextAppointment, { loading: 'isGetNextAppointmentLoading', result: 'nextAppointment' }),
  ...fields(getChangeRequests, { loading: 'isGetChangeRequestLoading', result: 'changeRequestList' }),
  ...fields(getTimeslots, { loading: 'isGetTimeslotsLoading', result: 'timeslotsList' }),
  ...fields(getMedicalHistory, { loading: 'isGetMedicalHistoryLoading', result: 'medicalHistoryList' }),
  ...fields(getPaymentMethods, { loading: 'isGetPaymentMethodsLoading', result: 'paymentMethodsList' }),
  ...fields(getAppointment, { loading: 'isGetAppointmentLoading', result: 'updatedAppointment' }),
  ...fields(getAppointmentToken, { loading: 'isGetAppointmentTokenLoading', result: 'token' }),
  ...fields(getChangeRequestTimeslot, {
    loading: 'isGetChangeRequestTimeslotLoading',
    result: 'changeRequestTimeslot',
  }),
  ...fields(getAllSpecialties, { loading: 'isGetAllSpecialtiesLoading', result: 'allSpecialtiesList' }),
  ...fields(getDoctorInfo, { loading: 'isGetDoctorInfoLoading', result: 'doctorInfo' }),
  ...fields(getDoctorSchedule, { loading: 'isGetDoctorScheduleLoading', result: 'doctorSchedule' }),
  ...fields(getAuthenticatedDoctor, {
    loading: 'isGetAuthenticatedDoctorLoading',
    result: 'authenticatedDoctor',
    start: { authenticatedDoctor: null },
  }),
  ...fields(getAppointmentChangeRequest, {
    loading: 'isGetAppointmentChangeRequestLoading',
    result: 'changeRequest',
    start: { changeRequest: null },
  }),
  ...fields(updateAppointmentImage, {
    loading: 'isUpdateAppointmentImageLoading',
    result: 'updatedAppointmentImage',
    start: { updatedAppointmentImage: null },
  }),
  ...fields(deleteAppointmentImage, {
    loading: 'isDeleteAppointmentImageLoading',
    result: 'updatedAppointmentImage',
    start: { updatedAppointmentImage: null },
  }),
  ...submission(updateMedicalHistory, 'isUpdateMedicalHistoryLoading', 'isUpdateMedicalHistorySuccess'),
  ...submission(
    updateAppointmentStatus,
    'isUpdateAppointmentStatusLoading',
    'isUpdateAppointmentStatusSuccess',
  ),
  ...submission(updateConsultationNote, 'isUpdateConsultationNoteLoading', 'isUpdateConsultationNoteSuccess'),
  ...submission(updatePrescription, 'isUpdatePrescriptionLoading', 'isUpdatePrescriptionSuccess'),
  ...submission(updateDoctorInfo, 'isUpdateDoctorInfoLoading', 'isUpdateDoctorInfoSuccess'),
  ...submission(updateDoctorSchedule, 'isUpdateDoctorScheduleLoading', 'isUpdateDoctorScheduleSuccess'),
  ...submission(updateChangeRequest, 'isUpdateChangeRequestLoading', 'isUpdateChangeRequestSuccess'),
  ...submission(addChangeRequest, 'isAddChangeRequestLoading', 'isAddChangeRequestSuccess'),
  ...submission(deleteChangeRequest, 'isDeleteChangeRequestLoading', 'isDeleteChangeRequestSuccess'),
  ...fields(getDoctors, {
    loading: 'isGetDoctorsLoading',
    moreLoading: 'isGetMoreDoctorsLoading',
    result: 'getDoctorsResponse',
    rows: 'doctorsList',
  }),
  ...fields(getAppointments, {
    loading: 'isGetAppointmentsLoading',
    moreLoading: 'isGetMoreAppointmentsLoading',
    result: 'getAppointmentsResponse',
    rows: 'appointmentsList',
  }),
  ...fields(getDoctorApppointments, {
    loading: 'isGetDoctorAppointmentsLoading',
    moreLoading: 'isGetMoreDoctorAppointmentsLoading',
    result: 'getDoctorAppointmentsResponse',
    rows: 'doctorAppointmentsList',
  }),
  ...fields(getPayments, {
    loading: 'isGetPaymentsLoading',
    moreLoading: 'isGetMorePaymentsLoading',
    result: 'getPaymentsResponse',
  }),
});
