import { defineOperation } from '#/core/data/operation';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import type { Account } from '#/core/platform/records';
import { countries, towns } from '#/features/accounts/requests/person';
import type { ProfileUpdateRequest } from '../records';
import {
  addNextOfKin,
  editNextOfKin,
  getNextOfKin,
  nextOfKinFields,
  removeNextOfKin,
} from '../requests/nextOfKin';

type Photo = Pick<Account, 'image_name' | 'img_url'>;

export const updateProfileInformation = defineOperation({
  type: 'EDIT_PROFILE',
  request: (profile: ProfileUpdateRequest, token: Token) =>
    api.postForm(path`/api/user/update`, token, profile),
  pick: ({ data }: { data: { user: Account } }) => {
    if (!data.user.id) throw new TypeError('The answer has no user');
    return data.user;
  },
  notice: 'reason',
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
  notice: 'reason',
});

export const getCountries = defineOperation({ ...countries, type: 'GET_EDIT_PROFILE_COUNTRIES' });

export const getTownSuburb = defineOperation({ ...towns, type: 'GET_EDIT_PROFILE_TOWN_SUBURB' });

export const EditProfileReducer = defineSlice()
  .follow(updateProfileInformation, {
    loading: 'isEditProfileLoading',
    error: 'editProfileError',
    result: 'editProfileSuccess',
    startsEmpty: true,
  })
  .follow(updatePhotoInformation, {
    loading: 'isEditImageLoading',
    error: 'editImageError',
    result: 'editImageSuccess',
    startsEmpty: true,
  })
  .follow(getNextOfKin, {
    loading: 'isGetNextOfKinLoading',
    error: 'nextOfKinListError',
    result: 'nextOfKinList',
    startsEmpty: true,
  })
  .follow(addNextOfKin, nextOfKinFields.add)
  .follow(editNextOfKin, nextOfKinFields.edit)
  .follow(removeNextOfKin, nextOfKinFields.remove)
  .follow(getCountries, {
    loading: 'isGetCountriesLoading',
    error: 'getCountriesError',
    result: 'countriesList',
    empty: [],
  })
  .follow(getTownSuburb, {
    loading: 'isGetTownSuburbLoading',
    error: 'townSuburbError',
    result: 'townSuburbList',
    empty: [],
    startsEmpty: true,
  });
