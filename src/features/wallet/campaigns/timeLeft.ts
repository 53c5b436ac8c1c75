import { serverTime } from '#/core/formats/serverTime';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** At least two digits. Negative numbers aren't padded. */
export const partText = (part: number): string => (part >= 0 && part < 10 ? `0${part}` : String(part));

/** The remaining time as texts: days, hours, minutes and seconds. */
export const getTimeLeftValues = (milliseconds: number): [string, string, string, string] => [
  partText(Math.floor(milliseconds / DAY)),
  partText(Math.floor((milliseconds % DAY) / HOUR)),
  partText(Math.floor((milliseconds % HOUR) / MINUTE)),
  partText(Math.floor((milliseconds % MINUTE) / SECOND)),
];

/** The end of a campaign as a timestamp; null if the text can't be parsed. */
export function endOf(text: unknown): number | null {
  try {
    const instant = serverTime(String(text)).valueOf();
    return Number.isFinite(instant) ? instant : null;
  } catch {
    return null;
  }
}

export const EXPIRED = 'Expired!!!';
