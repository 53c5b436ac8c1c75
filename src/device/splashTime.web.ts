/** How long the splash screen has been visible, in milliseconds. The page shows it before the code has loaded. */
export function splashTime(): number {
  const [paint] = performance.getEntriesByName('first-contentful-paint');
  return paint ? Math.max(0, performance.now() - paint.startTime) : 0;
}
