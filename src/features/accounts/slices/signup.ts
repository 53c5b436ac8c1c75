import { api, type Reply, type Token } from '#/core/api';
import { removeNonNumber } from '#/core/checks';
import { defineOperation } from '#/core/operation';
import { wholeList } from '#/core/page';
import { path } from '#/core/path';
import type { Account, ApiResponse } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import type {
  AccountInformation,
  AdditionalInformation,
  FormEntry,
  LocationCity,
  LocationCountry,
  MedicalAidProvider,
  PersonUpdate,
  PhoneNumber,
  ProfilePicture,
  Registration,
} from '../records';
import { application, readSignIn } from '../requests';

interface SignupState {
  /** A registration or an addition to the new profile is under way. */
  loadingStatus: boolean;
  isInternetConnected: string | boolean;
  selectedStep: number;
  selectedGender: AdditionalInformation['gender'];
  dateOfBirth: Date;
  /** The dial code of the number to register, with its "+". */
  callingCode: string;
  accountInformation: AccountInformation;
  additionalInformation: AdditionalInformation;
  profilePicture: ProfilePicture | '';
  /** Who has signed up last, and with which token. */
  account?: Account | null;
  token: string | null;
  isFetchOtpLoading: boolean;
  fetchOtpSuccess: ApiResponse | false;
  fetchOtpError: string | null;
  isVerifyOtpLoading?: boolean;
  verifyOtpSuccess?: ApiResponse | false;
  verifyOtpError?: string | null;
  isGetTownSuburbLoading: boolean;
  townSuburbList: LocationCity[];
  townSuburbError: string | null;
  isGetCountriesLoading: boolean;
  countriesList: LocationCountry[];
  getCountriesError: string | null;
  isRedeemCodeLoading: boolean;
  redeeemCodeSuccess: ApiResponse | null;
  redeemCodeError: string | null;
  isUpdateMedicaleInforLoading: boolean;
  updateMedicalInfoSuccess: object | null;
  updateMedicalInfoError: string | null;
  isSubmittedAdditionInfo: boolean | null;
}

const noAccount: AccountInformation = { firstname: '', lastname: '', email: '', mobilenumber: '' };
const nobody: AdditionalInformation = { dateofbirth: '', gender: 'female', country: '', town: '' };

const blankForms = () =>
  ({
    selectedStep: 1,
    selectedGender: 'female',
    dateOfBirth: new Date(),
    callingCode: '+264',
    accountInformation: noAccount,
    additionalInformation: nobody,
    profilePicture: '',
  }) satisfies Partial<SignupState>;

const initial: SignupState = {
  loadingStatus: false,
  isInternetConnected: 'yes',
  ...blankForms(),
  token: null,
  isFetchOtpLoading: false,
  fetchOtpSuccess: false,
  fetchOtpError: null,
  isGetTownSuburbLoading: false,
  townSuburbList: [],
  townSuburbError: null,
  isGetCountriesLoading: false,
  countriesList: [],
  getCountriesError: null,
  isRedeemCodeLoading: false,
  redeeemCodeSuccess: null,
  redeemCodeError: null,
  isUpdateMedicaleInforLoading: false,
  updateMedicalInfoSuccess: null,
  updateMedicalInfoError: null,
  isSubmittedAdditionInfo: null,
};

const action =
  <Payload>(type: string) =>
  (payload: Payload) => ({ type, payload });

export const setConnectionStatus = action<boolean>('SET_SIGNUP_CONNECTION_STATUS');
export const setSelectedStep = action<number>('SET_SELECTED_STEP');
export const setSelectedCallingCode = action<string>('SET_SELECTED_CALLING_CODE');
export const setAccountInformation = action<FormEntry<AccountInformation>>('SET_ACCOUNT_INFORMATION');
export const setAdditionalInformation = action<FormEntry<AdditionalInformation>>(
  'SET_ADDITIONAL_INFORMATION',
);
export const setProfilePicture = action<ProfilePicture | ''>('SET_PROFILE_PICTURE');
export const clearSignupInfo = () => ({ type: 'CLEAR_SIGNUP_INFO' });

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
  request: ({ cellphone, cellphone_country_code }: PhoneNumber) =>
    api.post(path`/api/v2/user/otp/send`, null, { ...application, cellphone, cellphone_country_code }),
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
  pick: readSignIn,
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
  pick: (body: { data: MedicalAidProvider[] }) => wholeList(body.data).rows,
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

const keep =
  <Key extends keyof SignupState>(key: Key) =>
  (state: SignupState, value: SignupState[Key]): SignupState => ({ ...state, [key]: value });

export const SignupReducer = createReducer(initial, {
  SET_SIGNUP_ACCOUNT: keep('account'),
  SET_SIGNUP_TOKEN: keep('token'),
  SET_SIGNUP_LOADING_STATUS: keep('loadingStatus'),
  SET_SIGNUP_CONNECTION_STATUS: keep('isInternetConnected'),
  SET_SELECTED_STEP: keep('selectedStep'),
  SET_SELECTED_CALLING_CODE: keep('callingCode'),
  SET_PROFILE_PICTURE: keep('profilePicture'),
  HANDLE_ADDITION_INFO_SUBMIT: keep('isSubmittedAdditionInfo'),
  CLEAR_SIGNUP_INFO: state => ({ ...state, ...blankForms() }),
  SET_ACCOUNT_INFORMATION: (state, { info, value }: FormEntry<AccountInformation>) => {
    const { accountInformation: held } = state;
    if (info === 'all') return { ...state, accountInformation: noAccount };
    if (!Object.hasOwn(held, info)) return state;
    const entered = info === 'mobilenumber' ? removeNonNumber(value) : value;
    return { ...state, accountInformation: { ...held, [info]: entered } };
  },
  SET_ADDITIONAL_INFORMATION: (state, { info, value }: FormEntry<AdditionalInformation>) => ({
    ...state,
    additionalInformation: info === 'all' ? nobody : { ...state.additionalInformation, [info]: value },
  }),
  ...fields(fetchOtp, {
    loading: 'isFetchOtpLoading',
    error: 'fetchOtpError',
    result: 'fetchOtpSuccess',
    start: { fetchOtpSuccess: false },
  }),
  ...fields(verifyhOtp, {
    loading: 'isVerifyOtpLoading',
    error: 'verifyOtpError',
    result: 'verifyOtpSuccess',
    start: { verifyOtpSuccess: false },
  }),
  ...fields(submitAccountInformation, {
    loading: 'loadingStatus',
    success: signedUp => ({ ...signedUp, accountInformation: noAccount }),
  }),
  ...fields(submitAdditionalInformation, {
    loading: 'loadingStatus',
    result: 'account',
    success: () => ({ additionalInformation: nobody, isSubmittedAdditionInfo: true }),
  }),
  ...fields(submitPhotoInformation, {
    loading: 'loadingStatus',
    success: (image, { account }) => ({ account: account && { ...account, ...image }, profilePicture: '' }),
  }),
  ...fields(updateMedicalInfo, {
    loading: 'isUpdateMedicaleInforLoading',
    error: 'updateMedicalInfoError',
    result: 'updateMedicalInfoSuccess',
    start: { updateMedicalInfoSuccess: null },
  }),
  ...fields(redeemCode, {
    loading: 'isRedeemCodeLoading',
    error: 'redeemCodeError',
    result: 'redeeemCodeSuccess',
    start: { redeeemCodeSuccess: null },
    // A code may also be redeemed elsewhere: only its success is told here then.
    success: () => ({ redeemCodeError: null }),
  }),
  ...fields(getCountries, {
    loading: 'isGetCountriesLoading',
    error: 'getCountriesError',
    result: 'countriesList',
    start: { countriesList: [] },
  }),
  ...fields(getTownSuburb, {
    loading: 'isGetTownSuburbLoading',
    error: 'townSuburbError',
    result: 'townSuburbList',
    start: { townSuburbList: [] },
  }),
});
