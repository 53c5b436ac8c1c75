import type { App } from '../journeys/journey';
import { homeIsThere, run, withProduction, withServed } from './served';

const RUNS = 9;

const median = (times: number[]) => times.sort((a, b) => a - b)[Math.floor(times.length / 2)] ?? 0;

/** A first visit: the times from its start until each of the steps was done. */
async function visit(open: () => Promise<App>, ...steps: ((app: App) => Promise<void>)[]): Promise<number[]> {
  const app = await open();
  await app.page.clock.install();
  await app.rememberAs('selma');
  const start = performance.now();
  const times: number[] = [];
  for (const step of steps) {
    await step(app);
    times.push(performance.now() - start);
  }
  await app.page.context().close();
  return times;
}

async function openEmpty({ page }: App) {
  await page.goto('/');
  await page.getByText('Nothing here').waitFor();
}

async function passSplash(app: App) {
  await app.passSplash();
  await homeIsThere(app);
}

/** How long a first visit takes, without the splash's own time, beside an application that does nothing. */
export async function start() {
  await run('expo export --platform web --output-dir ../../build/empty', { cwd: 'bench/empty' });
  const empty: number[] = [];
  const first: number[] = [];
  const home: number[] = [];
  await withServed('build/empty', openSite =>
    withProduction(async open => {
      // In turns, so that other load on the machine affects both alike.
      for (let count = 0; count < RUNS; count += 1) {
        const [nothing = 0] = await visit(openSite, openEmpty);
        const [splash = 0, end = 0] = await visit(open, app => app.load(), passSplash);
        empty.push(nothing);
        first.push(splash);
        home.push(end);
      }
    }),
  );
  const compared = (times: number[]) =>
    `${(median(times) / median(empty)).toFixed(1)} times as long (${Math.round(median(times))} ms)`;
  return {
    'an empty application': `${Math.round(median(empty))} ms`,
    'until the first scene': compared(first),
    'until the home scene': compared(home),
  };
}
