import { isOn } from '#/core/read';
import type { AddCardResult, PayResult, ThreeDsChallenge } from './records';

/** Whether the card's issuer asks the cardholder first. */
export const needsConsent = (data?: object | null): data is ThreeDsChallenge =>
  isOn((data as Partial<ThreeDsChallenge> | null | undefined)?.require3DS);

/** An answer that asks for consent and doesn't say where it is given leaves open what has been done. */
export function readAnswer<Answer extends PayResult | AddCardResult>(answer: Answer): Answer {
  const { data } = answer;
  if (needsConsent(data) && !(data.id && data.token)) throw new TypeError('The bank can not be asked');
  return answer;
}
