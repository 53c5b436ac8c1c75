/** Resolves when the browser is idle, after it has rendered. */
export const whenIdle = (): Promise<void> =>
  new Promise(resolve => {
    // Safari has no `requestIdleCallback`.
    if ('requestIdleCallback' in globalThis) requestIdleCallback(() => resolve(), { timeout: 2000 });
    else setTimeout(resolve, 100);
  });

/** In milliseconds: on a slow connection, the next picture may take this long to arrive. */
const SILENCE = 1500;

/** Resolves when nothing has been downloaded for a while and the browser is idle. */
export const whenQuiet = (): Promise<void> =>
  new Promise(resolve => {
    let timer: ReturnType<typeof setTimeout>;
    const end = () => {
      arrivals.disconnect();
      whenIdle().then(resolve);
    };
    const wait = () => {
      clearTimeout(timer);
      timer = setTimeout(end, SILENCE);
    };
    const arrivals = new PerformanceObserver(wait);
    arrivals.observe({ type: 'resource' });
    wait();
  });
