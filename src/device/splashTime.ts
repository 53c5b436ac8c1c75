interface StartTimes {
  rnStartupTiming?: { startTime?: number | null; initializeRuntimeStart?: number | null };
}

/** For how many milliseconds the splash's picture has been seen: the phone shows it before any code runs. */
export function splashTime(): number {
  const { startTime, initializeRuntimeStart } = (performance as StartTimes).rnStartupTiming ?? {};
  const start = startTime ?? initializeRuntimeStart;
  return typeof start === 'number' ? Math.max(0, performance.now() - start) : 0;
}
