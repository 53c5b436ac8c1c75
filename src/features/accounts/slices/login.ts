import { api } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import type { Account, ApiResponse } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import type { NewPasswordRequest, SignInRequest } from '../records';
import { application, readSignIn, tellMissing } from '../requests/application';

interface LoginState {
  isFetchLoginLoading: boolean;
  fetchLoginError: string | null;
  account: Account | null;
  token: string | null;
  isFetchForgotPasswordLoading: boolean;
  fetchForgotPasswordSuccess: ApiResponse | false;
  fetchForgotPasswordError?: string | null;
  isUpdateNewPasswordLoading: boolean;
  updateNewPasswordSuccess: ApiResponse | null;
  updateNewPasswordError: string | null;
}

const noNewPassword = {
  isUpdateNewPasswordLoading: false,
  updateNewPasswordSuccess: null,
  updateNewPasswordError: null,
};

const initial: LoginState = {
  isFetchLoginLoading: false,
  fetchLoginError: null,
  account: null,
  token: null,
  isFetchForgotPasswordLoading: false,
  fetchForgotPasswordSuccess: false,
  ...noNewPassword,
};

export const login = defineOperation({
  type: 'FETCH_LOGIN',
  request: (body: SignInRequest) => api.post(path`/api/v2/user/login`, null, { ...body, ...application }),
  accept: ({ status, body }) => status === 200 && body?.success === true,
  pick: readSignIn,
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

const fields = asyncFields<LoginState>();

export const LoginReducer = createReducer(initial, {
  ...fields(login, {
    loading: 'isFetchLoginLoading',
    error: 'fetchLoginError',
    success: signedIn => signedIn,
  }),
  ...fields(forgotPassword, {
    loading: 'isFetchForgotPasswordLoading',
    error: 'fetchForgotPasswordError',
    result: 'fetchForgotPasswordSuccess',
    start: { fetchForgotPasswordSuccess: false },
  }),
  ...fields(updateNewPassword, {
    loading: 'isUpdateNewPasswordLoading',
    result: 'updateNewPasswordSuccess',
    start: { updateNewPasswordSuccess: null },
  }),
  // Outlives another try, until it is reset.
  UPDATE_NEW_PASSWORD_ERROR: (state, updateNewPasswordError: string) => ({
    ...state,
    isUpdateNewPasswordLoading: false,
    updateNewPasswordError,
  }),
  RESET_NEW_PASSWORD_STATE: state => ({ ...state, ...noNewPassword }),
});
