import { isOn } from '#/core/platform/read';
import type { AddCardResult, PayResult, ThreeDsChallenge } from './records';

/** Whether the card issuer wants the cardholder to confirm first (3-D Secure). */
export const needsConsent = (data?: object | null): data is ThreeDsChallenge =>
  isOn((data as Partial<ThreeDsChallenge> | null | undefined)?.require3DS);

/** Throws if the bank's page is needed but missing: nobody knows then whether the request has worked. */
export function readResult<Result extends PayResult | AddCardResult>(result: Result): Result {
  const { data } = result;
  if (needsConsent(data) && !(data.id && data.token)) throw new TypeError("The bank can't be asked");
  return result;
}
