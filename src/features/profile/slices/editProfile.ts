import { api, type Token } from '#/core/api';
import { notify } from '#/core/notify';
import { defineOperation, type Failure } from '#/core/operation';
import { path } from '#/core/path';
import type { Account } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import type { LocationCity, LocationCountry } from '#/features/accounts';
import { getCountries, getTownSuburb } from '#/features/accounts/requests/person';
import type { ProfileUpdateRequest } from '../records';
import {
  addNextOfKin,
  editNextOfKin,
  getNextOfKin,
  type NextOfKinState,
  nextOfKinFields,
  noNextOfKin,
  removeNextOfKin,
} from '../requests/nextOfKin';

type Photo = Pick<Account, 'image_name' | 'img_url'>;

interface EditProfileState extends NextOfKinState {
  isEditProfileLoading: boolean;
  editProfileSuccess: Account | null;
  editProfileError: string | null;
  isEditImageLoading: boolean;
  editImageSuccess: { user: Photo } | null;
  editImageError: string | null;
  nextOfKinListError: string | null;
  isGetCountriesLoading: boolean;
  countriesList: LocationCountry[];
  getCountriesError: string | null;
  isGetTownSuburbLoading: boolean;
  townSuburbList: LocationCity[];
  townSuburbError: string | null;
}

const initial: EditProfileState = {
  ...noNextOfKin,
  isEditProfileLoading: false,
  editProfileSuccess: null,
  editProfileError: null,
  isEditImageLoading: false,
  editImageSuccess: null,
  editImageError: null,
  nextOfKinListError: null,
  isGetCountriesLoading: false,
  countriesList: [],
  getCountriesError: null,
  isGetTownSuburbLoading: false,
  townSuburbList: [],
  townSuburbError: null,
};

/** A refused entry has its reason, whatever the status. */
const notice = ({ message }: Failure) => notify.toast(message);

export const updateProfileInformation = defineOperation({
  type: 'EDIT_PROFILE',
  request: (profile: ProfileUpdateRequest, token: Token) =>
    api.postForm(path`/api/user/update`, token, { ...profile }),
  pick: ({ data }: { data: { user: Account } }) => {
    if (!data.user.id) throw new TypeError('The answer has no user');
    return data.user;
  },
  notice,
});

export const updatePhotoInformation = defineOperation({
  type: 'EDIT_IMAGE',
  /** `image_name` is the picture itself, as base64 text. */
  request: (user_id: number, image_name: string, token: Token) =>
    api.postForm(path`/api/user/image/update`, token, { user_id, image_name }),
  pick: ({ data }: { data: { user: Photo } }) => {
    const { image_name, img_url } = data.user;
    return { user: { image_name, img_url } };
  },
  notice,
});

const fields = asyncFields<EditProfileState>();

export const EditProfileReducer = createReducer(initial, {
  ...fields(updateProfileInformation, {
    loading: 'isEditProfileLoading',
    error: 'editProfileError',
    result: 'editProfileSuccess',
    start: { editProfileSuccess: null },
  }),
  ...fields(updatePhotoInformation, {
    loading: 'isEditImageLoading',
    error: 'editImageError',
    result: 'editImageSuccess',
    start: { editImageSuccess: null },
  }),
  ...fields(getNextOfKin, {
    loading: 'isGetNextOfKinLoading',
    error: 'nextOfKinListError',
    result: 'nextOfKinList',
    start: { nextOfKinList: null },
  }),
  ...fields(addNextOfKin, nextOfKinFields.add),
  ...fields(editNextOfKin, nextOfKinFields.edit),
  ...fields(removeNextOfKin, nextOfKinFields.remove),
  ...fields(getCountries, {
    loading: 'isGetCountriesLoading',
    error: 'getCountriesError',
    result: 'countriesList',
  }),
  ...fields(getTownSuburb, {
    loading: 'isGetTownSuburbLoading',
    error: 'townSuburbError',
    result: 'townSuburbList',
    start: { townSuburbList: [] },
  }),
});
