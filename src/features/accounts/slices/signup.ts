import { api, type Reply, type Token } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import type { Account, ApiResponse } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import type {
  LocationCity,
  LocationCountry,
  MedicalAidProvider,
  PersonUpdate,
  PhoneNumber,
  Registration,
} from '../records';
import { application } from '../requests';

interface SignupState {
  townSuburbList: LocationCity[];
  countriesList: LocationCountry[];
}

const initial: SignupState = { townSuburbList: [], countriesList: [] };

/** A submission that ends in the platform's own words, whether it says yes or no. */
const submission = {
  pick: (body: ApiResponse) => body,
  notice: 'alert',
  emptyText: 'There was an error when sending your request',
  unauthorized: 'refuse',
} as const;

const lookup = {
  accept: ({ status, body }: Reply) => status === 200 && Array.isArray(body?.data),
  notice: 'oops',
  unauthorized: 'refuse',
} as const;

/** Sends a one-time code to the number that is to be registered. */
export const fetchOtp = defineOperation({
  ...submission,
  type: 'FETCH_OTP',
  request: (phone: PhoneNumber) => api.post(path`/api/v2/user/otp/send`, null, { ...application, ...phone }),
});

export const verifyhOtp = defineOperation({
  ...submission,
  type: 'VERIFY_OTP',
  request: (one_time_pin: string, { cellphone, cellphone_country_code: country_code }: PhoneNumber) =>
    api.post(path`/api/v2/user/otp/check`, null, { ...application, country_code, cellphone, one_time_pin }),
});

export const submitAccountInformation = defineOperation({
  type: 'SUBMIT_ACCOUNT_INFORMATION',
  request: (registration: Registration) =>
    api.post(path`/api/v2/user/register`, null, { ...registration, ...application }),
  pick: (body: { user: Account; token: string }) => ({ account: body.user, token: body.token }),
  notice: 'oops',
  unauthorized: 'refuse',
});

export const submitAdditionalInformation = defineOperation({
  type: 'SUBMIT_ADDITIONAL_INFORMATION',
  request: (person: PersonUpdate, token: Token) => api.post(path`/api/user/update`, token, { ...person }),
  pick: (body: { data: { user: Account } }) => body.data.user,
  notice: 'oops',
  unauthorized: 'refuse',
});

export const submitPhotoInformation = defineOperation({
  type: 'SUBMIT_PHOTO_INFORMATION',
  /** `image_name` is the picture itself, as base64 text. */
  request: (photo: { user_id: number; image_name: string }, token: Token) =>
    api.postForm(path`/api/user/image/update`, token, photo),
  pick: ({ data }: { data: { user: Account } }) => ({
    image_name: data.user.image_name,
    img_url: data.user.img_url,
  }),
  notice: 'oops',
  unauthorized: 'refuse',
});

export const updateMedicalInfo = defineOperation({
  type: 'UPDATE_MEDICAL_INFO',
  request: (medicalAid: { medical_aid_provider_id: number; number: string }, token: Token) =>
    api.post(path`/api/user/medical-aid/update`, token, medicalAid),
  pick: (body: { data: object }) => body.data,
  notice: 'alert',
  unauthorized: 'refuse',
});

export const getMedicalAidProviders = defineOperation({
  type: 'GET_MEDICAL_AID_PROVIDERS',
  request: () => api.get(path`/api/public/medical-aid/providers`, null, { country: 'NAMIBIA' }),
  pick: (body: { data: MedicalAidProvider[] }) => body.data,
});

/** A friend's code. */
export const redeemCode = defineOperation({
  ...submission,
  type: 'REDEEM_CODE',
  request: (code: string, token: Token) => api.post(path`/api/user/referral/redeem`, token, { code }),
});

export const getCountries = defineOperation({
  ...lookup,
  type: 'GET_SIGNUP_COUNTRIES',
  request: () => api.get(path`/api/v2/location/countries`, null),
  pick: (body: { data: LocationCountry[] }) => body.data,
});

export const getTownSuburb = defineOperation({
  ...lookup,
  type: 'GET_SIGNUP_TOWN_SUBURB',
  request: (country: number) => api.get(path`/api/v2/location/countries/${country}/cities`, null),
  pick: (body: { data: LocationCity[] }) => body.data,
  newest: () => 'towns',
});

const fields = asyncFields<SignupState>();

export const SignupReducer = createReducer(initial, {
  ...fields(getCountries, { result: 'countriesList' }),
  ...fields(getTownSuburb, { result: 'townSuburbList', start: { townSuburbList: [] } }),
});
