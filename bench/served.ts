import { exec } from 'node:child_process';
import { randomBytes } from 'node:crypto';
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { gzipSync } from 'node:zlib';
import { chromium } from '@playwright/test';
import { App } from '../journeys/journey';
import { startPlatform } from '../local-platform';
import { makeCertificate } from '../local-platform/certificate';
import { picture } from '../local-platform/pictures';
import { findBrowser } from '../scripts/browser';
import { deploymentOn } from '../scripts/deployment';

/** Runs a command; what it prints appears only if it fails. */
export const run = promisify(exec);

/** The same in every run, because the production build carries it. */
const PORT = 4199;

/** As every host delivers it. */
export function compress(folder: string): void {
  for (const entry of readdirSync(folder, { recursive: true, encoding: 'utf8' }))
    if (/\.(js|html|ttf)$/.test(entry)) {
      const file = join(folder, entry);
      writeFileSync(`${file}.gz`, gzipSync(readFileSync(file)));
    }
}

/** Builds what users get, with the local platform as its deployment, and gives the folder. */
export async function buildProduction(system: 'web' | 'android'): Promise<string> {
  const folder = `build/${system}`;
  const env = { ...process.env, ...deploymentOn(`https://127.0.0.1:${PORT}`) };
  await run(`expo export --platform ${system} --output-dir ${folder}`, { env });
  if (system === 'web') compress(folder);
  return folder;
}

const KILOBYTE = 1024;
/** What pictures of a phone's size weigh, by what they show; the drawn ones weigh next to nothing. */
const weights: Record<string, number> = { icon: 6, flag: 3, people: 10, places: 70, food: 70, shops: 70 };

class RealPictures extends Map<string, Blob> {
  override get(name: string): Blob | undefined {
    const weight = weights[name.split('-')[0] ?? ''];
    if (!weight) return super.get(name);
    const ballast = randomBytes(weight * KILOBYTE * 0.75).toString('base64');
    const drawing = picture(name, { width: 800, height: 600 });
    return new Blob([drawing, `<!--${ballast}-->`], { type: 'image/svg+xml' });
  }
}

/** Of a phone of a few years ago, on a slow mobile line. */
const slowness = { latency: 560, downloadThroughput: 180_000, uploadThroughput: 84_000, offline: false };
const SLOWER = 4;

type Open = (isSlow?: boolean) => Promise<App>;
type Measure<Result> = (open: Open) => Promise<Result>;

/** Serves a build with a fresh platform; `open` is a phone's browser that has never seen it. */
export async function withServed<Result>(site: string, measure: Measure<Result>, port = 0): Promise<Result> {
  // Over HTTP/2, like every host: else pictures would wait for one another.
  const served = await startPlatform({ port, site, certificate: makeCertificate() });
  const browser = await chromium.launch({
    executablePath: findBrowser(),
    // Benchmarks make no requests to other machines.
    args: ['--host-resolver-rules=MAP * ~NOTFOUND, EXCLUDE 127.0.0.1'],
  });
  const open: Open = async isSlow => {
    const context = await browser.newContext({
      baseURL: served.url,
      viewport: { width: 390, height: 780 },
      hasTouch: true,
      ignoreHTTPSErrors: true,
    });
    const page = await context.newPage();
    // What this file's own compiler puts around functions, also those that run in the page.
    await page.addInitScript('globalThis.__name = value => value');
    if (isSlow) {
      served.platform.state.files = new RealPictures();
      const devTools = await context.newCDPSession(page);
      await devTools.send('Network.enable');
      await devTools.send('Network.emulateNetworkConditions', slowness);
      await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
    }
    return new App(page, served);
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

/** Starts the application for a signed-in user. */
async function startForSelma(app: App): Promise<void> {
  await app.rememberAs('selma');
  await app.load();
}

/** The scripts that have come by the time home is there. */
export async function scriptsUntilHome(app: App, start = startForSelma): Promise<string[]> {
  const scripts: Promise<string>[] = [];
  app.page.on('response', response => {
    if (response.request().resourceType() === 'script') scripts.push(response.text());
  });
  await start(app);
  await homeIsThere(app);
  // Further ones follow, and may be cut off when the page goes.
  app.page.removeAllListeners('response');
  return Promise.all(scripts);
}
