import type { Country } from '#/core/country';
import type { Suburb, Town } from '#/core/records';

export interface SignInRequest {
  /** The e-mail address, or the dial code and the number. */
  username: string;
  password: string;
  /** Sent with a number only. */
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
  /** The code that the number was confirmed with. */
  one_time_pin: string;
  /** The two letters of the device's region: the platform chooses the user's market by it. */
  user_app_country: string;
}

export interface PersonUpdate {
  user_id: number;
  /** "M" or "F". */
  gender: string;
  date_of_birth: string;
  /** Of the suburb, else of the town, else of the country. */
  location_id: number | string;
}

export type LocationCountry = Suburb;
export type LocationCity = Town;

export interface MedicalAidProvider {
  id: number;
  name: string;
  image_name: string;
}

/** What a new user may tell about themselves. A place is an empty text until it is chosen. */
export interface Person {
  gender: 'female' | 'male';
  dateofbirth: string;
  country: LocationCountry | '';
  town: LocationCity | '';
  suburb?: Suburb | '';
}

/** The pages of the older registration, as far as they are filled in. A password is never among it. */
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

/** One field of a form; with "all" the whole form is emptied. */
export type FormEntry<Form> =
  { [Key in keyof Form]-?: { info: Key; value: Form[Key] } }[keyof Form] | { info: 'all'; value?: never };

interface DeviceCountryParams {
  /** Where the device seems to be: the first dial code and flag of phone numbers. */
  deviceCountry?: Pick<Country, 'iso2' | 'dialCode'>;
}

declare module '#/core/router' {
  interface SceneParams {
    login: DeviceCountryParams;
    signup: DeviceCountryParams;
    ForgotPassword: DeviceCountryParams;
    chooseCountry: {
      /** As a step of a registration: there is no way back. */
      fromSignUp?: boolean;
    };
  }
}
