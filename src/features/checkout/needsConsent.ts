import { isOn } from '#/core/read';
import type { ThreeDsChallenge } from './records';

/** Whether the card's issuer asks the cardholder first. */
export const needsConsent = (data?: object | null): data is ThreeDsChallenge =>
  isOn((data as Partial<ThreeDsChallenge> | null | undefined)?.require3DS);
