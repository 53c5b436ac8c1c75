import { defineOperation } from '#/core/data/operation';
import { noticeWithAdvice } from '#/core/data/showFailure';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import { path } from '#/core/platform/path';
import type { ApiResponse } from '#/core/platform/records';
import type { NewPin } from '../records';

/** Keeps only the message for the user, and drops anything else in the response. */
const sentence = ({ success, message }: ApiResponse): ApiResponse => ({ success, message });

/** Sends a one-time code to the user's own number. */
export const requestOtp = defineOperation({
  type: 'REQUEST_OTP',
  request: (token: Token) => api.get(path`/api/user/pin/otp`, token),
  pick: sentence,
  // The platform refuses too many requests, with a message that tells how long to wait.
  notice: 'reason',
  emptyText: 'There was an error when requesting otp',
  unauthorized: 'oops',
});

export const updateUserPin = defineOperation({
  type: 'UPDATE_USER_PIN',
  request: (pin: NewPin, appId: number, token: Token) =>
    api.post(path`/api/user/pin/update?app_id=${appId}&app_name=${AppConfig.APP_NAME}`, token, pin),
  pick: sentence,
  // The code works only once: if the response is lost, a second try is refused although the new PIN is set.
  notice: noticeWithAdvice('Your new PIN may work already. Please try it when you next pay.'),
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
