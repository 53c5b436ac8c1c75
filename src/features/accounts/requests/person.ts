import { defineOperation } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { api, type PlatformResponse, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import type { Account } from '#/core/platform/records';
import type { LocationCity, LocationCountry, MedicalAidProvider, PersonUpdate } from '../records';

export const submitAdditionalInformation = defineOperation({
  type: 'SUBMIT_ADDITIONAL_INFORMATION',
  request: (person: PersonUpdate, token: Token) => api.post(path`/api/user/update`, token, person),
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

export const getAvailableProviders = defineOperation({
  type: 'GET_AVAILABLE_PROVIDERS',
  request: () => api.get(path`/api/public/medical-aid/providers`, null, { country: 'NAMIBIA' }),
  pick: (body: { data: MedicalAidProvider[] }) => wholeList(body.data).rows,
});

const accept = ({ status, body }: PlatformResponse) => status === 200 && Array.isArray(body?.data);

/** The countries that can be a user's place of residence. */
export const countries = {
  request: (token: Token) => api.get(path`/api/v2/location/countries`, token),
  accept,
  pick: (body: { data: LocationCountry[] }) => body.data,
};

export const towns = {
  request: (country: number) => api.get(path`/api/v2/location/countries/${country}/cities`, null),
  accept,
  pick: (body: { data: LocationCity[] }) => body.data,
  onlyNewest: true,
  // The request is sent without a token, so a 401 can't mean that the session has ended.
  unauthorized: 'refuse',
} as const;

export const getCountries = defineOperation({ ...countries, type: 'GET_SIGNUP_COUNTRIES', notice: 'oops' });

export const getTownSuburb = defineOperation({ ...towns, type: 'GET_SIGNUP_TOWN_SUBURB', notice: 'oops' });
