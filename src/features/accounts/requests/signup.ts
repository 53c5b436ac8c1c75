import { defineOperation, isConfirmed } from '#/core/data/operation';
import { api, type PlatformResponse, type Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import { path } from '#/core/platform/path';
import type { ApiResponse } from '#/core/platform/records';
import type { PhoneNumber, Registration } from '../records';
import { application, readSignIn } from './application';
import { snapshotBalance } from './balance';

/** For submissions after which the user sees the platform's own message, both on success and on refusal. */
const submission = {
  pick: (body: ApiResponse) => body,
  notice: 'alert',
  emptyText: 'There was an error when sending your request',
  unauthorized: 'refuse',
} as const;

/** Sends a one-time code to the phone number to register. */
export const fetchOtp = defineOperation({
  ...submission,
  type: 'FETCH_OTP',
  request: ({ cellphone, cellphone_country_code }: PhoneNumber) =>
    api.post(path`/api/v2/user/otp/send`, null, { ...application, cellphone, cellphone_country_code }),
});

export const verifyhOtp = defineOperation({
  ...submission,
  type: 'VERIFY_OTP',
  request: (one_time_pin: string, { cellphone, cellphone_country_code: country_code }: PhoneNumber) =>
    api.post(path`/api/v2/user/otp/check`, null, { ...application, country_code, cellphone, one_time_pin }),
});

/** The phone number whose registration may have worked although the response was lost. */
let unconfirmedNumber: string | undefined;

/**
 * Registers a user. If the response is lost, the registration may have worked. Then signing in gives the same
 * response, while a second registration would be refused because the number is taken.
 */
async function register(registration: Registration): Promise<PlatformResponse> {
  const { cellphone, cellphone_country_code, password } = registration;
  const username = cellphone_country_code + cellphone;
  const registered = api.post(path`/api/v2/user/register`, null, { ...registration, ...application });
  const reply = await registered.catch(() => null);
  if (!reply || reply.status >= 500) unconfirmedNumber = username;
  if (unconfirmedNumber !== username || (reply && isConfirmed(reply))) return registered;
  const credentials = { username, password, app_version: AppConfig.APP_VERSION, ...application };
  const signedIn = await api.post(path`/api/v2/user/login`, null, credentials).catch(() => null);
  return signedIn && isConfirmed(signedIn) ? signedIn : registered;
}

export const submitAccountInformation = defineOperation({
  type: 'SUBMIT_ACCOUNT_INFORMATION',
  request: register,
  pick: readSignIn,
  notice: 'oops',
  unauthorized: 'refuse',
});

/** Redeems a friend's referral code. */
export const redeemCode = defineOperation({
  ...submission,
  type: 'REDEEM_CODE',
  request: (code: string, token: Token) => api.post(path`/api/user/referral/redeem`, token, { code }),
  snapshot: (_code, token) => snapshotBalance(token),
  changes: ['balance', 'history'],
});
