import { type Action, defineOperation } from '#/core/data/operation';
import { trackedPage } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { notify } from '#/core/notices/notify';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { isOn, numberOf, sameId, textOf } from '#/core/platform/read';
import type { Paginator } from '#/core/platform/records';
import type { MedicalAidProvider } from '#/features/accounts';
import { getAvailableProviders } from '#/features/accounts/requests/person';
import type {
  MedicalAidInfo,
  MedicalAidUpdate,
  SosService,
  SosTriggerRequest,
  SosUserAccess,
} from '../records';
import {
  addNextOfKin,
  editNextOfKin,
  getNextOfKin,
  nextOfKinFields,
  removeNextOfKin,
} from '../requests/nextOfKin';

/** Don't dispatch this directly: `raiseAlarm` also reports every outcome to the user. */
export const fetchSosRequest = defineOperation({
  type: 'FETCH_SOS',
  request: (sos: SosTriggerRequest, token: Token) => api.post(path`/api/app/sos/trigger`, token, sos),
  // A success counts even if the rest of the response can't be read.
  pick: ({ obj, message }) => ({ obj, message: typeof message === 'string' ? message : '' }),
  notice: 'none',
  outlivesSession: true,
});

export const getSosUserAccess = defineOperation({
  type: 'GET_SOS_USER_ACCESS',
  request: (token: Token) => api.get(path`/api/app/sos/user/access`, token),
  pick: (body: SosUserAccess): SosUserAccess => ({ ...body, message: textOf(body.message) }),
  // "Something went wrong" would sound as if the SOS button were broken.
  notice: ({ kind, message }) =>
    notify.toast(kind === 'refused' ? message : "Your access can't be checked, but you can send an SOS."),
});

export const setCurrentPage = (page: number): Action => ({
  type: 'SET_SOS_SERVICE_CURRENT_PAGE',
  payload: page,
});

const readService = (service: SosService): SosService => ({
  id: numberOf(service.id),
  name: textOf(service.name),
  image_name: textOf(service.image_name),
  active: service.active,
  subscribed: isOn(service.subscribed),
});

export const getSosService = defineOperation({
  type: 'GET_SOS_SERVICE',
  request: (search: string, page: number, token: Token) =>
    api.get(path`/api/app/sos/services`, token, {
      type: 'neighborhood',
      search: search || null,
      page: page > 1 ? page : null,
    }),
  pick: (body: { data: Paginator<SosService> }, _search, page) => {
    const { rows, ...place } = trackedPage(body.data, page);
    return { rows: rows.map(readService), ...place };
  },
  afterSuccess: ({ currentPage, nextPageUrl }) => [
    { type: 'SET_SOS_SERVICE_NEXT_PAGE_URL', payload: nextPageUrl },
    setCurrentPage(currentPage),
  ],
  more: (_search, page) => page > 1,
  emptyText: 'There was an error when getting the services',
});

/** Connects the user to a service, or disconnects them. A second request would undo the first. */
export const subscribeSosService = defineOperation({
  type: 'SUBSCRIBE_SOS_SERVICE',
  request: (id: number, token: Token) => api.post(path`/api/app/sos/service/${id}/toggle`, token),
  pick: (_body, id) => id,
  // After a lost response, `useWatchServices` first reads the list to see the real state.
  notice: 'none',
});

const textOrNone = (value: unknown) => (value === null ? null : textOf(value));

const readProvider = (provider: MedicalAidProvider | null | undefined): MedicalAidProvider | null =>
  provider
    ? { id: numberOf(provider.id), name: textOf(provider.name), image_name: textOf(provider.image_name) }
    : null;

export const getMedicalAidInformation = defineOperation({
  type: 'GET_MEDICAL_AID_INFORMATION',
  request: (token: Token) => api.get(path`/api/user/medical-aid`, token),
  pick: ({ data }: { data: Partial<MedicalAidInfo> | null }): MedicalAidInfo => {
    // Null means that nothing is stored yet. A response without `data` is a failure: otherwise the user would
    // see an empty form, and overwrite the stored details with it.
    if (data === undefined) throw new TypeError('The answer has no details');
    return {
      provider: readProvider(data?.provider),
      number: textOf(data?.number),
      dependent_code: textOf(data?.dependent_code),
      doctor_name: textOrNone(data?.doctor_name),
      doctor_contact_number: textOf(data?.doctor_contact_number),
      blood_type: textOf(data?.blood_type),
      allergies: textOrNone(data?.allergies),
    };
  },
  emptyText: 'There was an error when getting your medical details',
});

export const updateMedicalInfo = defineOperation({
  type: 'UPDATE_MEDICAL_INFO',
  request: (details: MedicalAidUpdate, token: Token) =>
    api.post(path`/api/user/medical-aid/update`, token, details),
  pick: (body: { data: object }) => body.data,
  notice: 'alert',
});

export const SosReducer = defineSlice({
  fetchSosSuccess: null as unknown,
  /** The next page, or the last one if `nextPageUrl` is null. */
  currentPage: 1,
  nextPageUrl: null as string | null,
})
  .on('SET_SOS_SERVICE_CURRENT_PAGE', currentPage => ({ currentPage }))
  .on('SET_SOS_SERVICE_NEXT_PAGE_URL', nextPageUrl => ({ nextPageUrl }))
  .follow(
    fetchSosRequest,
    { loading: 'isFetchSosLoading', error: 'fetchSosError' },
    { start: { fetchSosSuccess: null }, success: ({ obj }) => ({ fetchSosSuccess: obj }) },
  )
  .follow(getNextOfKin, {
    loading: 'isGetNextOfKinLoading',
    error: 'getNextOfKinListError',
    result: 'nextOfKinList',
  })
  .follow(addNextOfKin, nextOfKinFields.add, {
    success: (added, { nextOfKinList }) =>
      added ? { nextOfKinList: [...(nextOfKinList ?? []), added] } : {},
  })
  .follow(editNextOfKin, nextOfKinFields.edit)
  .follow(removeNextOfKin, nextOfKinFields.remove)
  .follow(getSosService, {
    loading: 'isGetSosServiceLoading',
    moreLoading: 'isGetMoreSosServiceLoading',
    error: 'sosServiceError',
    rows: 'sosServiceList',
    startsEmpty: true,
  })
  .follow(
    subscribeSosService,
    { loading: 'isSubscribeSosServiceLoading', error: 'subscribeSosError' },
    {
      success: (id, { sosServiceList }) => ({
        sosServiceList: sosServiceList.map(service =>
          sameId(service.id, id) ? { ...service, subscribed: !service.subscribed } : service,
        ),
      }),
    },
  )
  .follow(updateMedicalInfo, {
    loading: 'isUpdateMedicalInfoLoading',
    error: 'updateMedicalInfoError',
    result: 'updateMedicalInfoSuccess',
    startsEmpty: true,
  })
  .follow(getAvailableProviders, {
    loading: 'isGetAvailableProviderLoading',
    error: 'availableProvidersError',
    result: 'availableProviders',
    empty: [],
    startsEmpty: true,
  })
  .follow(getMedicalAidInformation, {
    loading: 'isGetMedicalAidInformationLoading',
    error: 'medicalAidInformationError',
    result: 'medicalAidInformation',
    startsEmpty: true,
  })
  .follow(getSosUserAccess, {
    loading: 'isGetSosUserAccessLoading',
    result: 'sosUserAccess',
    startsEmpty: true,
  });
