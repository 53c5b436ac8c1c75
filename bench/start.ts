import type { App } from '../journeys/journey';
import { compress, run, withProduction, withServed } from './served';

const RUNS = 5;

const median = (times: number[]) => times.sort((a, b) => a - b)[Math.floor(times.length / 2)] ?? 0;

/** In milliseconds, from the start of the page until `isThere` is true. */
async function timeUntil(app: App, isThere: () => boolean): Promise<number> {
  await app.page.goto('/', { waitUntil: 'commit' });
  await app.page.waitForFunction(isThere, undefined, { polling: 'raf', timeout: 60_000 });
  const time = await app.page.evaluate(() => performance.now());
  await app.page.context().close();
  return time;
}

const hasText = () => Boolean(document.body?.textContent.includes('Nothing here'));

const hasLogo = () =>
  performance.getEntriesByName('first-contentful-paint').length > 0 || Boolean(document.querySelector('svg'));

/** Whether coins, campaign, tiles and all visible pictures are shown, and the fonts have loaded. */
function hasHome(): boolean {
  const home = document.querySelector<HTMLElement>('[data-scene="main"]');
  if (!home?.checkVisibility({ opacityProperty: true }) || document.fonts.status !== 'loaded') return false;
  const isInView = (element: Element) => {
    const { top, left, right, width } = element.getBoundingClientRect();
    return width > 0 && top < innerHeight && left < innerWidth && right > 0;
  };
  const pictures = [...home.querySelectorAll('img')].filter(isInView);
  const isLoaded = ({ complete, naturalWidth }: HTMLImageElement) => complete && naturalWidth > 0;
  const texts = ['1,234.50', 'LEVEL', 'Electricity'];
  return (
    texts.every(text => home.textContent.includes(text)) && pictures.length > 9 && pictures.every(isLoaded)
  );
}

/** Measures a first visit on a slow phone and a slow connection, and the same for an empty application. */
export async function start() {
  await run('expo export --platform web --output-dir ../../build/empty', { cwd: 'bench/empty' });
  compress('build/empty');
  const empty: number[] = [];
  const logo: number[] = [];
  const home: number[] = [];
  await withServed('build/empty', openEmpty =>
    withProduction(async open => {
      // Take turns, so that other load on the machine affects both alike.
      for (let count = 0; count < RUNS; count += 1) {
        empty.push(await timeUntil(await openEmpty(true), hasText));
        logo.push(await timeUntil(await open(true), hasLogo));
        const app = await open(true);
        await app.storeSignIn('selma');
        home.push(await timeUntil(app, hasHome));
      }
    }),
  );
  const compared = (times: number[]) =>
    `${(median(times) / median(empty)).toFixed(1)} times as long (${Math.round(median(times))} ms)`;
  return {
    "an empty application's first text": `${Math.round(median(empty))} ms`,
    'until the splash is seen': compared(logo),
    'until the home scene is complete, with the splash': compared(home),
  };
}
