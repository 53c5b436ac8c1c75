interface Choice {
  /** All as "2021-02-28"; empty while there is none. */
  value: string;
  min?: string;
  max?: string;
}

/** The day that a calendar opens on. It lies within the limits, as the user may confirm it at once. */
export function firstShownDay({ value, min = '', max }: Choice, today: string): string {
  if (value) return value;
  if (max && today > max) return max;
  return today > min ? today : min;
}
