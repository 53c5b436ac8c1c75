import { api } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import type { Account, ApiResponse } from '#/core/records';
import { createReducer } from '#/core/reducer';
import type { NewPasswordRequest, SignInRequest } from '../records';
import { application, tellMissing } from '../requests';

export const login = defineOperation({
  type: 'FETCH_LOGIN',
  request: (body: SignInRequest) => api.post(path`/api/v2/user/login`, null, { ...body, ...application }),
  accept: ({ status, body }) => status === 200 && body?.success === true,
  pick: (body: { user: Account; token: string }) => ({ account: body.user, token: body.token }),
  notice: 'alert',
  emptyText: 'There was an error when logging in',
  // Says that the password is wrong, not that a session has ended.
  unauthorized: 'refuse',
});

/** Sends a one-time code to choose a new password with. */
export const forgotPassword = defineOperation({
  type: 'FETCH_FORGOT_PASSWORD',
  request: (username: string) => api.get(path`/api/user/forgotpassword/otp/${username}`, null),
  pick: (body: ApiResponse) => body,
  notice: tellMissing,
  emptyText: 'There was an error when sending your request',
  unauthorized: 'refuse',
});

export const updateNewPassword = defineOperation({
  type: 'UPDATE_NEW_PASSWORD',
  request: (body: NewPasswordRequest) =>
    api.post(path`/api/user/forgotpassword/otp/validate`, null, { ...body, ...application }),
  pick: (body: ApiResponse) => body,
  notice: 'alert',
  emptyText: 'There was an error when sending your request',
  unauthorized: 'refuse',
});

/** Holds nothing: each answer goes to the screen that asked. */
export const LoginReducer = createReducer({}, {});
