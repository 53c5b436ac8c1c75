import { defineSlice } from '#/core/data/slice';
import type { Role } from '../records';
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

export const CareviaReducer = defineSlice({
  /** The role of the last sign-in. */
  usertype: null as Role | null,
})
  .on('CAREVIA/MANAGE_USERTYPE', usertype => ({ usertype }))
  .follow(getUserInfo, { loading: 'isGetUserInfoLoading', result: 'userInfo' })
  .follow(authCarevia, { loading: 'isAuthCareviaLoading', result: 'auth' })
  .follow(saveContactInfo, { loading: 'isSaveContactLoading', result: 'auth' })
  .follow(getSpecialties, { loading: 'isGetSpecialtiesLoading', result: 'specialtiesList', empty: [] })
  .follow(getFeaturedDoctors, {
    loading: 'isGetFeaturedDoctorsLoading',
    result: 'featuredDoctorsList',
    empty: [],
  })
  .follow(getNextAppointment, { loading: 'isGetNextAppointmentLoading', result: 'nextAppointment' })
  .follow(getChangeRequests, { loading: 'isGetChangeRequestLoading', result: 'changeRequestList', empty: [] })
  .follow(getTimeslots, { loading: 'isGetTimeslotsLoading', result: 'timeslotsList', empty: [] })
  .follow(getMedicalHistory, {
    loading: 'isGetMedicalHistoryLoading',
    result: 'medicalHistoryList',
    empty: [],
  })
  .follow(getPaymentMethods, {
    loading: 'isGetPaymentMethodsLoading',
    result: 'paymentMethodsList',
    empty: [],
  })
  .follow(getAppointment, { loading: 'isGetAppointmentLoading', result: 'updatedAppointment' })
  .follow(getAppointmentToken, { loading: 'isGetAppointmentTokenLoading', result: 'token' })
  .follow(getChangeRequestTimeslot, {
    loading: 'isGetChangeRequestTimeslotLoading',
    result: 'changeRequestTimeslot',
    empty: [],
  })
  .follow(getAllSpecialties, {
    loading: 'isGetAllSpecialtiesLoading',
    result: 'allSpecialtiesList',
    empty: [],
  })
  .follow(getDoctorInfo, { loading: 'isGetDoctorInfoLoading', result: 'doctorInfo' })
  .follow(getDoctorSchedule, { loading: 'isGetDoctorScheduleLoading', result: 'doctorSchedule' })
  .follow(getAuthenticatedDoctor, {
    loading: 'isGetAuthenticatedDoctorLoading',
    result: 'authenticatedDoctor',
    startsEmpty: true,
  })
  .follow(getAppointmentChangeRequest, {
    loading: 'isGetAppointmentChangeRequestLoading',
    result: 'changeRequest',
    startsEmpty: true,
  })
  .follow(updateAppointmentImage, {
    loading: 'isUpdateAppointmentImageLoading',
    result: 'updatedAppointmentImage',
    startsEmpty: true,
  })
  .follow(deleteAppointmentImage, {
    loading: 'isDeleteAppointmentImageLoading',
    result: 'updatedAppointmentImage',
    startsEmpty: true,
  })
  .follow(updateMedicalHistory, {
    loading: 'isUpdateMedicalHistoryLoading',
    done: 'isUpdateMedicalHistorySuccess',
  })
  .follow(updateAppointmentStatus, {
    loading: 'isUpdateAppointmentStatusLoading',
    done: 'isUpdateAppointmentStatusSuccess',
  })
  .follow(updateConsultationNote, {
    loading: 'isUpdateConsultationNoteLoading',
    done: 'isUpdateConsultationNoteSuccess',
  })
  .follow(updatePrescription, { loading: 'isUpdatePrescriptionLoading', done: 'isUpdatePrescriptionSuccess' })
  .follow(updateDoctorInfo, { loading: 'isUpdateDoctorInfoLoading', done: 'isUpdateDoctorInfoSuccess' })
  .follow(updateDoctorSchedule, {
    loading: 'isUpdateDoctorScheduleLoading',
    done: 'isUpdateDoctorScheduleSuccess',
  })
  .follow(updateChangeRequest, {
    loading: 'isUpdateChangeRequestLoading',
    done: 'isUpdateChangeRequestSuccess',
  })
  .follow(addChangeRequest, { loading: 'isAddChangeRequestLoading', done: 'isAddChangeRequestSuccess' })
  .follow(deleteChangeRequest, {
    loading: 'isDeleteChangeRequestLoading',
    done: 'isDeleteChangeRequestSuccess',
  })
  .follow(getDoctors, {
    loading: 'isGetDoctorsLoading',
    moreLoading: 'isGetMoreDoctorsLoading',
    result: 'getDoctorsResponse',
    rows: 'doctorsList',
  })
  .follow(getAppointments, {
    loading: 'isGetAppointmentsLoading',
    moreLoading: 'isGetMoreAppointmentsLoading',
    result: 'getAppointmentsResponse',
    rows: 'appointmentsList',
  })
  .follow(getDoctorApppointments, {
    loading: 'isGetDoctorAppointmentsLoading',
    moreLoading: 'isGetMoreDoctorAppointmentsLoading',
    result: 'getDoctorAppointmentsResponse',
    rows: 'doctorAppointmentsList',
  })
  // The store keeps only the page that was loaded last.
  .follow(getPayments, {
    loading: 'isGetPaymentsLoading',
    moreLoading: 'isGetMorePaymentsLoading',
    result: 'getPaymentsResponse',
  });
