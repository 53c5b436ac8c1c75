/** For how many milliseconds the splash's picture has been seen: the page shows it before the code is there. */
export function splashTime(): number {
  const [paint] = performance.getEntriesByName('first-contentful-paint');
  return paint ? Math.max(0, performance.now() - paint.startTime) : 0;
}
