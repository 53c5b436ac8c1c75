import type { Country } from '#/core/formats/country';
import type { Suburb, Town } from '#/core/platform/records';

export interface SignInRequest {
  /** The e-mail address, or the phone number with its dial code. */
  username: string;
  password: string;
  /** Only sent when the user signs in with a phone number. */
  app_version?: string;
}

export interface NewPasswordRequest {
  username: string;
  otp: string;
  password: string;
}

export interface PhoneNumber {
  cellphone: string;
  /** With its "+". */
  cellphone_country_code: string;
}

export interface Registration extends PhoneNumber {
  name: string;
  last_name: string;
  email: string;
  password: string;
  /** The one-time code that has confirmed the phone number. */
  one_time_pin: string;
  /** The region of the device, such as "NA": the platform chooses the user's market by it. */
  user_app_country: string;
}

export interface PersonUpdate {
  user_id: number;
  /** "M" or "F". */
  gender: string;
  date_of_birth: string;
  /** The id of the suburb; without one, that of the town or the country. */
  location_id: number | string;
}

export type LocationCountry = Suburb;
export type LocationCity = Town;

export interface MedicalAidProvider {
  id: number;
  name: string;
  image_name: string;
}

/** Optional details about a new user. A place is an empty string until it is chosen. */
export interface Person {
  gender: 'female' | 'male';
  dateofbirth: string;
  country: LocationCountry | '';
  town: LocationCity | '';
  suburb?: Suburb | '';
}

/** The entries on the first page of the older registration, without the password. */
export interface AccountInformation {
  firstname: string;
  lastname: string;
  email: string;
  /** Digits only. */
  mobilenumber: string;
}

export interface AdditionalInformation extends Person {
  medicalAidProvider?: MedicalAidProvider;
  mainMemberName?: string;
  medicalAidNumber?: string;
}

export interface ProfilePicture {
  uri: string;
  /** The picture itself, as base64 text. */
  data: string;
}

/** The new value of one field; "all" clears the whole form. */
export type FormEntry<Form> =
  { [Key in keyof Form]-?: { info: Key; value: Form[Key] } }[keyof Form] | { info: 'all'; value?: never };

interface DeviceCountryParams {
  /**
   * The country where the device seems to be or, after signing out, the last user's. Phone number fields start
   * with its dial code and flag.
   */
  deviceCountry?: Pick<Country, 'iso2' | 'dialCode'>;
}

declare module '#/core/navigation/router' {
  interface SceneParams {
    login: DeviceCountryParams;
    signup: DeviceCountryParams;
    ForgotPassword: DeviceCountryParams;
    chooseCountry: {
      /** Opened during a registration, so without a back button. */
      fromSignUp?: boolean;
    };
  }
}
