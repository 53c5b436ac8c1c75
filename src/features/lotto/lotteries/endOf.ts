import dayjs from 'dayjs';

/** When a game closes, by the phone's own clock; null where that can't be read. */
export function endOf(gameplay_endtime: string | null | undefined): number | null {
  const end = dayjs(gameplay_endtime ?? '').valueOf();
  return Number.isNaN(end) ? null : end;
}
