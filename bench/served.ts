import { exec } from 'node:child_process';
import { promisify } from 'node:util';
import { chromium } from '@playwright/test';
import { App } from '../journeys/journey';
import { startPlatform } from '../local-platform';
import { findBrowser } from '../scripts/browser';
import { deploymentOn } from '../scripts/deployment';

/** Runs a command; what it prints appears only if it fails. */
export const run = promisify(exec);

/** The same in every run, because the production build carries it. */
const PORT = 4199;

/** Builds what users get, with the local platform as its deployment, and gives the folder. */
export async function buildProduction(system: 'web' | 'android'): Promise<string> {
  const folder = `build/${system}`;
  const env = { ...process.env, ...deploymentOn(`http://127.0.0.1:${PORT}`) };
  await run(`expo export --platform ${system} --output-dir ${folder}`, { env });
  return folder;
}

type Measure<Result> = (open: () => Promise<App>) => Promise<Result>;

/** Serves a build with a fresh platform; `open` is a phone's browser that has never seen it. */
export async function withServed<Result>(site: string, measure: Measure<Result>, port = 0): Promise<Result> {
  const served = await startPlatform({ port, site });
  const browser = await chromium.launch({
    executablePath: findBrowser(),
    // Benchmarks make no requests to other machines.
    args: ['--host-resolver-rules=MAP * ~NOTFOUND, EXCLUDE 127.0.0.1'],
  });
  const open = async () => {
    const context = await browser.newContext({
      baseURL: served.url,
      viewport: { width: 390, height: 780 },
      hasTouch: true,
    });
    return new App(await context.newPage(), served);
  };
  try {
    return await measure(open);
  } finally {
    await browser.close();
    await served.close();
  }
}

export const withProduction = async <Result>(measure: Measure<Result>): Promise<Result> =>
  withServed(await buildProduction('web'), measure, PORT);

export const homeIsThere = ({ page }: App) => page.getByRole('button', { name: 'Electricity' }).waitFor();
