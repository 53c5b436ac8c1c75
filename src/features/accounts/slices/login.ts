import { defineOperation, isConfirmed } from '#/core/data/operation';
import { defineSlice } from '#/core/data/slice';
import { api } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import type { Account, ApiResponse } from '#/core/platform/records';
import type { NewPasswordRequest, SignInRequest } from '../records';
import { application, readSignIn, showBlockingFailure } from '../requests/application';

const noNewPassword = {
  isUpdateNewPasswordLoading: false,
  updateNewPasswordSuccess: null as ApiResponse | null,
  updateNewPasswordError: null as string | null,
};

export const login = defineOperation({
  type: 'FETCH_LOGIN',
  request: (body: SignInRequest) => api.post(path`/api/v2/user/login`, null, { ...body, ...application }),
  accept: isConfirmed,
  pick: readSignIn,
  notice: 'alert',
  emptyText: 'There was an error when logging in',
  // Here a 401 means a wrong password, not an ended session.
  unauthorized: 'refuse',
  // The user may go back and try again with another password before the first response arrives.
  onlyNewest: true,
});

/** Sends the one-time code for a password reset. */
export const forgotPassword = defineOperation({
  type: 'FETCH_FORGOT_PASSWORD',
  request: (username: string) => api.get(path`/api/user/forgotpassword/otp/${username}`, null),
  pick: (body: ApiResponse) => body,
  notice: showBlockingFailure,
  emptyText: 'There was an error when sending your request',
  unauthorized: 'refuse',
});

export const updateNewPassword = defineOperation({
  type: 'UPDATE_NEW_PASSWORD',
  request: (body: NewPasswordRequest) =>
    api.post(path`/api/user/forgotpassword/otp/validate`, null, { ...body, ...application }),
  pick: (body: ApiResponse) => body,
  // The code works only once, so a retry after a lost response would be refused. Signing in with the new
  // password shows whether it was set.
  isDone:
    ({ username, password }) =>
    async () =>
      (await login.ask({ username, password })).kind === 'ok',
  notice: 'alert',
  emptyText: 'There was an error when sending your request',
  unauthorized: 'refuse',
});

export const LoginReducer = defineSlice({
  ...noNewPassword,
  account: null as Account | null,
  token: null as string | null,
})
  .follow(
    login,
    { loading: 'isFetchLoginLoading', error: 'fetchLoginError' },
    { success: signedIn => signedIn },
  )
  .follow(forgotPassword, {
    loading: 'isFetchForgotPasswordLoading',
    error: 'fetchForgotPasswordError',
    result: 'fetchForgotPasswordSuccess',
    empty: false,
    startsEmpty: true,
  })
  .follow(updateNewPassword, {
    loading: 'isUpdateNewPasswordLoading',
    result: 'updateNewPasswordSuccess',
    startsEmpty: true,
  })
  // Unlike other errors this one stays during a retry, until it is reset.
  .on('UPDATE_NEW_PASSWORD_ERROR', updateNewPasswordError => ({ updateNewPasswordError }))
  .on('RESET_NEW_PASSWORD_STATE', () => noNewPassword);
