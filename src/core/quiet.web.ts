/** Resolves once the browser has drawn what it was asked for. */
export const whenIdle = (): Promise<void> =>
  new Promise(resolve => {
    // Safari has none.
    if ('requestIdleCallback' in globalThis) requestIdleCallback(() => resolve(), { timeout: 2000 });
    else setTimeout(resolve, 100);
  });

/** On a slow line a picture may take that long after the one before it. */
const SILENCE = 1500;

/** Resolves once nothing else is to be done: for a while nothing has arrived, and the browser is idle. */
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
