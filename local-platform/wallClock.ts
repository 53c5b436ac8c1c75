/** The platform writes wall-clock times of its own zone. */
export const wallClock = (time: number | Date): string =>
  new Date(time).toLocaleString('sv', { timeZone: 'Africa/Windhoek' });
