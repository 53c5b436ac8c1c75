/** The platform sends local times of Windhoek. */
export const wallClock = (time: number | Date): string =>
  new Date(time).toLocaleString('sv', { timeZone: 'Africa/Windhoek' });
