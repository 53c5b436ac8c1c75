import { defineSlice } from '#/core/data/slice';
import { removeNonNumber } from '#/core/forms/checks';
import type { Account } from '#/core/platform/records';
import type { AccountInformation, AdditionalInformation, FormEntry, ProfilePicture } from '../records';
import {
  getCountries,
  getTownSuburb,
  submitAdditionalInformation,
  submitPhotoInformation,
  updateMedicalInfo,
} from '../requests/person';
import { fetchOtp, redeemCode, submitAccountInformation, verifyhOtp } from '../requests/signup';

const noAccount: AccountInformation = { firstname: '', lastname: '', email: '', mobilenumber: '' };
const nobody: AdditionalInformation = { dateofbirth: '', gender: 'female', country: '', town: '' };

const blankForms = () => ({
  selectedStep: 1,
  selectedGender: 'female' as AdditionalInformation['gender'],
  dateOfBirth: new Date(),
  /** The dial code of the number to register, with its "+". */
  callingCode: '+264',
  accountInformation: noAccount,
  additionalInformation: nobody,
  profilePicture: '' as ProfilePicture | '',
});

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

export const SignupReducer = defineSlice({
  ...blankForms(),
  isInternetConnected: 'yes' as string | boolean,
  token: null as string | null,
  isSubmittedAdditionInfo: null as boolean | null,
  /** The user who signed up last. */
  account: null as Account | null,
})
  .on('SET_SIGNUP_ACCOUNT', account => ({ account }))
  .on('SET_SIGNUP_TOKEN', token => ({ token }))
  .on('SET_SIGNUP_CONNECTION_STATUS', isInternetConnected => ({ isInternetConnected }))
  .on('SET_SELECTED_STEP', selectedStep => ({ selectedStep }))
  .on('SET_SELECTED_CALLING_CODE', callingCode => ({ callingCode }))
  .on('SET_PROFILE_PICTURE', profilePicture => ({ profilePicture }))
  .on('HANDLE_ADDITION_INFO_SUBMIT', isSubmittedAdditionInfo => ({ isSubmittedAdditionInfo }))
  .on('CLEAR_SIGNUP_INFO', blankForms)
  .on(
    'SET_ACCOUNT_INFORMATION',
    ({ info, value }: FormEntry<AccountInformation>, { accountInformation: held }) => {
      if (info === 'all') return { accountInformation: noAccount };
      if (!Object.hasOwn(held, info)) return {};
      const entered = info === 'mobilenumber' ? removeNonNumber(value) : value;
      return { accountInformation: { ...held, [info]: entered } };
    },
  )
  .on(
    'SET_ADDITIONAL_INFORMATION',
    ({ info, value }: FormEntry<AdditionalInformation>, { additionalInformation: held }) => ({
      additionalInformation: info === 'all' ? nobody : { ...held, [info]: value },
    }),
  )
  .follow(fetchOtp, {
    loading: 'isFetchOtpLoading',
    error: 'fetchOtpError',
    result: 'fetchOtpSuccess',
    empty: false,
    startsEmpty: true,
  })
  .follow(verifyhOtp, {
    loading: 'isVerifyOtpLoading',
    error: 'verifyOtpError',
    result: 'verifyOtpSuccess',
    empty: false,
    startsEmpty: true,
  })
  // The registration and both additions to the new profile share `loadingStatus`.
  .follow(
    submitAccountInformation,
    { loading: 'loadingStatus' },
    { success: signedUp => ({ ...signedUp, accountInformation: noAccount }) },
  )
  .on('SET_SIGNUP_LOADING_STATUS', loadingStatus => ({ loadingStatus }))
  .follow(
    submitAdditionalInformation,
    { loading: 'loadingStatus', result: 'account' },
    { success: () => ({ additionalInformation: nobody, isSubmittedAdditionInfo: true }) },
  )
  .follow(
    submitPhotoInformation,
    { loading: 'loadingStatus' },
    {
      success: (image, { account }) => ({ account: account && { ...account, ...image }, profilePicture: '' }),
    },
  )
  .follow(updateMedicalInfo, {
    loading: 'isUpdateMedicaleInforLoading',
    error: 'updateMedicalInfoError',
    result: 'updateMedicalInfoSuccess',
    startsEmpty: true,
  })
  .follow(
    redeemCode,
    {
      loading: 'isRedeemCodeLoading',
      error: 'redeemCodeError',
      result: 'redeeemCodeSuccess',
      startsEmpty: true,
    },
    { success: () => ({ redeemCodeError: null }) },
  )
  .follow(getCountries, {
    loading: 'isGetCountriesLoading',
    error: 'getCountriesError',
    result: 'countriesList',
    empty: [],
    startsEmpty: true,
  })
  .follow(getTownSuburb, {
    loading: 'isGetTownSuburbLoading',
    error: 'townSuburbError',
    result: 'townSuburbList',
    empty: [],
    startsEmpty: true,
  });
