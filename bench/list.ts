import { run, withServed } from './served';

const SECONDS = 5;
/** A quick flick of the thumb, in pixels for each frame. */
const SPEED = 100;

/** Scrolls the topmost list, unless the speed is 0, and counts the frames that the browser dropped. */
export async function scroll([seconds, speed]: readonly [number, number]) {
  const top = [...document.querySelectorAll('[role="region"], [data-scene]')].at(-1);
  const list = [...(top?.querySelectorAll('*') ?? [])].find(
    element => getComputedStyle(element).overflowY === 'auto',
  );
  if (!list && speed) throw new Error('There is no list to scroll.');
  const start = await new Promise<number>(requestAnimationFrame);
  let now = start;
  let frames = 0;
  while (now - start < seconds * 1000) {
    if (list) list.scrollTop += speed;
    now = await new Promise(requestAnimationFrame);
    frames += 1;
  }
  const due = Math.round(((now - start) * 60) / 1000);
  return { due, dropped: Math.max(0, due - frames) };
}

/** Measures how smoothly a list of 5,000 rows scrolls, and how much memory the page uses then. */
export async function list() {
  await run('npm run site');
  return withServed('build/site', async open => {
    const app = await open();
    await app.openGallery('longList');
    await app.text('Shop 0').waitFor();
    const { due, dropped } = await app.page.evaluate(scroll, [SECONDS, SPEED] as const);

    const devTools = await app.page.context().newCDPSession(app.page);
    await devTools.send('HeapProfiler.collectGarbage');
    const { usedSize } = await devTools.send('Runtime.getHeapUsage');
    return {
      'frames dropped while 5,000 rows scroll': `${dropped} of ${due}`,
      'memory after that': `${(usedSize / 1024 / 1024).toFixed(1)} MB`,
    };
  });
}
