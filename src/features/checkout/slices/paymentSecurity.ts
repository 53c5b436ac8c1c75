import { api, type Token } from '#/core/api';
import { AppConfig } from '#/core/config';
import { notify } from '#/core/notify';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import type { ApiResponse } from '#/core/records';
import { defineSlice } from '#/core/slice';
import type { NewPin } from '../records';

/** What the user is told, and nothing else that the answer may hold. */
const sentence = ({ success, message }: ApiResponse): ApiResponse => ({ success, message });

/** Sends a one-time code to the user's own number. */
export const requestOtp = defineOperation({
  type: 'REQUEST_OTP',
  request: (token: Token) => api.get(path`/api/user/pin/otp`, token),
  pick: sentence,
  // Asked for too often, it is refused with the time to wait.
  notice: 'reason',
  emptyText: 'There was an error when requesting otp',
  unauthorized: 'oops',
});

export const updateUserPin = defineOperation({
  type: 'UPDATE_USER_PIN',
  request: (pin: NewPin, appId: number, token: Token) =>
    api.post(path`/api/user/pin/update?app_id=${appId}&app_name=${AppConfig.APP_NAME}`, token, pin),
  pick: sentence,
  // The code works once: who tries again with it is refused, and only the new PIN pays.
  notice: ({ kind, message }) =>
    notify.alert(
      'Error',
      kind === 'refused'
        ? message
        : `${message}.\nYour new PIN may hold all the same. Please try it when you next pay.`,
    ),
  emptyText: 'There was an error when submitting your request',
  unauthorized: 'oops',
});

export const PaymentSecurityReducer = defineSlice()
  .follow(requestOtp, {
    loading: 'isRequestOtpLoading',
    error: 'requestOtpError',
    result: 'requestOtpSuccess',
  })
  .follow(updateUserPin, {
    loading: 'isUpdateUserPinLoading',
    error: 'updateUserPinError',
    result: 'updateUserPinSuccess',
  });
