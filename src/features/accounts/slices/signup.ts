import { removeNonNumber } from '#/core/checks';
import type { Account, ApiResponse } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import type {
  AccountInformation,
  AdditionalInformation,
  FormEntry,
  LocationCity,
  LocationCountry,
  ProfilePicture,
} from '../records';
import {
  getCountries,
  getTownSuburb,
  submitAdditionalInformation,
  submitPhotoInformation,
  updateMedicalInfo,
} from '../requests/person';
import { fetchOtp, redeemCode, submitAccountInformation, verifyhOtp } from '../requests/signup';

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
