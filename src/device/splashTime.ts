interface StartTimes {
  rnStartupTiming?: { startTime?: number | null; initializeRuntimeStart?: number | null };
}

/** How long the splash screen has been visible, in milliseconds. The phone shows it before any code runs. */
export function splashTime(): number {
  const { startTime, initializeRuntimeStart } = (performance as StartTimes).rnStartupTiming ?? {};
  const start = startTime ?? initializeRuntimeStart;
  return typeof start === 'number' ? Math.max(0, performance.now() - start) : 0;
}
