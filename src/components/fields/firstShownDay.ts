interface Choice {
  /** The chosen day, empty while there is none. All dates are written as "2021-02-28". */
  value: string;
  min?: string;
  max?: string;
}

/** The day on which a calendar opens. It lies within the limits, as the user may confirm it unchanged. */
export function firstShownDay({ value, min = '', max }: Choice, today: string): string {
  if (value) return value;
  if (max && today > max) return max;
  return today > min ? today : min;
}
