import { api, type Reply, type Token } from '#/core/api';
import { AppConfig } from '#/core/config';
import { defineOperation, isConfirmed } from '#/core/operation';
import { path } from '#/core/path';
import type { ApiResponse } from '#/core/records';
import type { PhoneNumber, Registration } from '../records';
import { application, readSignIn } from './application';
import { traceBalance } from './balance';

/** A submission that ends in the platform's own words, whether it says yes or no. */
const submission = {
  pick: (body: ApiResponse) => body,
  notice: 'alert',
  emptyText: 'There was an error when sending your request',
  unauthorized: 'refuse',
} as const;

/** Sends a one-time code to the number that is to be registered. */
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

/** The number whose registration got no answer, and may have worked. */
let unsure: string | undefined;

/**
 * Registers a user, which works once: when the answer gets lost, a second try is refused. Whoever can sign in by then
 * is registered, and gets the same answer.
 */
async function register(registration: Registration): Promise<Reply> {
  const { cellphone, cellphone_country_code, password } = registration;
  const username = cellphone_country_code + cellphone;
  const registered = api.post(path`/api/v2/user/register`, null, { ...registration, ...application });
  const reply = await registered.catch(() => null);
  if (!reply || reply.status >= 500) unsure = username;
  if (unsure !== username || (reply && isConfirmed(reply))) return registered;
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

/** A friend's code. */
export const redeemCode = defineOperation({
  ...submission,
  type: 'REDEEM_CODE',
  request: (code: string, token: Token) => api.post(path`/api/user/referral/redeem`, token, { code }),
  trace: (_code, token) => traceBalance(token),
  changes: ['balance', 'history'],
});
