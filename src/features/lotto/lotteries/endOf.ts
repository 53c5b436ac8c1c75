import dayjs from 'dayjs';

/** The end of a lottery as a timestamp, parsed in the phone's time zone; null if the text can't be parsed. */
export function endOf(gameplay_endtime: string | null | undefined): number | null {
  const end = dayjs(gameplay_endtime ?? '').valueOf();
  return Number.isNaN(end) ? null : end;
}
