import { defineOperation } from '#/core/data/operation';
import { api, type PlatformResponse, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import type { Account } from '#/core/platform/records';
import { storage } from '#/core/storage/storage';
import { readSession } from '../readRecords';
import type { ContactInfo, Id, SignInRequest } from '../records';
import { service, showReason } from './service';

export const getUserInfo = defineOperation({
  type: 'CAREVIA/GET_USER_INFO',
  request: (platformToken: Token) => api.get(path`/api/user`, platformToken),
  // Unlike other responses, this one is the record itself, without `success` and `data`.
  accept: ({ status, body }: PlatformResponse) => status === 200 && Boolean(body?.id),
  pick: (body: Account) => body,
  emptyText: 'There was an error when getting user info',
});

export const authCarevia = defineOperation({
  type: 'CAREVIA/AUTH_CAREVIA',
  request: (signIn: SignInRequest, platformToken: Token) =>
    service.signIn(path`/login/velmo`, { ...signIn }, platformToken),
  pick: ({ data }) => readSession(data),
  // Remember the role, so that the next visit needn't ask for it.
  afterSuccess: ({ user: { type } }) => [
    () => void storage.write('LOGGED_USERTYPE', type),
    { type: 'CAREVIA/MANAGE_USERTYPE', payload: type },
  ],
  emptyText: 'There was an error when getting user info',
  notice: showReason,
  unauthorized: 'refuse',
});

export const saveContactInfo = defineOperation({
  type: 'CAREVIA/SAVE_CONTACT',
  request: (userId: Id, contact: ContactInfo) => service.post(path`/quenzo/user/${userId}/contact`, contact),
  pick: ({ data }) => readSession(data),
  emptyText: 'There was an error when saving contact info',
  unauthorized: 'refuse',
});
