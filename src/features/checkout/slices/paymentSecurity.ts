import { api, type Token } from '#/core/api';
import { AppConfig } from '#/core/config';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import type { ApiResponse } from '#/core/records';
import { createReducer } from '#/core/reducer';
import type { NewPin } from '../records';

/** Sends a one-time code to the user's own number. */
export const requestOtp = defineOperation({
  type: 'REQUEST_OTP',
  request: (token: Token) => api.get(path`/api/user/pin/otp`, token),
  pick: (body: ApiResponse) => body,
  emptyText: 'There was an error when requesting otp',
  unauthorized: 'oops',
});

export const updateUserPin = defineOperation({
  type: 'UPDATE_USER_PIN',
  request: (pin: NewPin, appId: number, token: Token) =>
    api.post(path`/api/user/pin/update?app_id=${appId}&app_name=${AppConfig.APP_NAME}`, token, { ...pin }),
  pick: (body: ApiResponse) => body,
  notice: 'alert',
  emptyText: 'There was an error when submitting your request',
  unauthorized: 'oops',
});

/** Holds nothing: each answer goes to the screen that asked. */
export const PaymentSecurityReducer = createReducer({}, {});
