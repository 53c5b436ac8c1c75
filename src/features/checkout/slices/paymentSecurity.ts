import { api, type Token } from '#/core/api';
import { AppConfig } from '#/core/config';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import type { ApiResponse } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import type { NewPin } from '../records';

interface PaymentSecurityState {
  isRequestOtpLoading: boolean;
  requestOtpSuccess: ApiResponse | null;
  requestOtpError: string | null;
  isUpdateUserPinLoading: boolean;
  updateUserPinSuccess: ApiResponse | null;
  updateUserPinError: string | null;
}

const initial: PaymentSecurityState = {
  isRequestOtpLoading: false,
  requestOtpSuccess: null,
  requestOtpError: null,
  isUpdateUserPinLoading: false,
  updateUserPinSuccess: null,
  updateUserPinError: null,
};

/** What the user is told, and nothing else that the answer may hold. */
const sentence = ({ success, message }: ApiResponse): ApiResponse => ({ success, message });

/** Sends a one-time code to the user's own number. */
export const requestOtp = defineOperation({
  type: 'REQUEST_OTP',
  request: (token: Token) => api.get(path`/api/user/pin/otp`, token),
  pick: sentence,
  emptyText: 'There was an error when requesting otp',
  unauthorized: 'oops',
});

export const updateUserPin = defineOperation({
  type: 'UPDATE_USER_PIN',
  request: (pin: NewPin, appId: number, token: Token) =>
    api.post(path`/api/user/pin/update?app_id=${appId}&app_name=${AppConfig.APP_NAME}`, token, { ...pin }),
  pick: sentence,
  notice: 'alert',
  emptyText: 'There was an error when submitting your request',
  unauthorized: 'oops',
});

const fields = asyncFields<PaymentSecurityState>();

export const PaymentSecurityReducer = createReducer(initial, {
  ...fields(requestOtp, {
    loading: 'isRequestOtpLoading',
    error: 'requestOtpError',
    result: 'requestOtpSuccess',
  }),
  ...fields(updateUserPin, {
    loading: 'isUpdateUserPinLoading',
    error: 'updateUserPinError',
    result: 'updateUserPinSuccess',
  }),
});
