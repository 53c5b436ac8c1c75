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
      /** Runs after a switch, before the scene closes. Without it the switch leads to a new "main". */
      reloadScreen?: () => void;
      /** As a step of a registration: there is no way back. */
      fromSignUp?: boolean;
    };
  }
}
