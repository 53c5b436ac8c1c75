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

/** Runs a command. Its output is only shown if it fails. */
export const run = promisify(exec);

/** The production build contains this port, so it is the same in every run. */
const PORT = 4199;

/** Adds compressed copies of the files, as every host delivers them. */
export function compress(folder: string): void {
  for (const entry of readdirSync(folder, { recursive: true, encoding: 'utf8' }))
    if (/\.(js|html|ttf)$/.test(entry)) {
      const file = join(folder, entry);
      writeFileSync(`${file}.gz`, gzipSync(readFileSync(file)));
    }
}

/** Builds the production version, with the local platform as its deployment, and returns the folder. */
export async function buildProduction(system: 'web' | 'android'): Promise<string> {
  const folder = `build/${system}`;
  const env = { ...process.env, ...deploymentOn(`https://127.0.0.1:${PORT}`) };
  await run(`expo export --platform ${system} --output-dir ${folder}`, { env });
  if (system === 'web') compress(folder);
  return folder;
}

const KILOBYTE = 1024;
/** Typical sizes of pictures in kilobytes, by what they show. The local platform's are much smaller. */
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

/** A slow mobile connection. Together with `SLOWER` it stands for a phone that is a few years old. */
const slowness = { latency: 560, downloadThroughput: 180_000, uploadThroughput: 84_000, offline: false };
const SLOWER = 4;

type Open = (isSlow?: boolean) => Promise<App>;
type Measure<Result> = (open: Open) => Promise<Result>;

/** Serves a build with a fresh platform. `open` starts a phone-sized browser with an empty cache. */
export async function withServed<Result>(site: string, measure: Measure<Result>, port = 0): Promise<Result> {
  // Use HTTP/2 like every host: over HTTP/1.1 pictures would wait for one another.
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
    // The compiler of this file adds `__name` calls to functions, also to those that run in the page.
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

export const waitForHome = ({ page }: App) => page.getByRole('button', { name: 'Electricity' }).waitFor();

/** Starts the application for a signed-in user. */
async function startForSelma(app: App): Promise<void> {
  await app.storeSignIn('selma');
  await app.load();
}

/** Returns the scripts that were loaded before the home scene appeared. */
export async function scriptsUntilHome(app: App, start = startForSelma): Promise<string[]> {
  const scripts: Promise<string>[] = [];
  app.page.on('response', response => {
    if (response.request().resourceType() === 'script') scripts.push(response.text());
  });
  await start(app);
  await waitForHome(app);
  // More scripts follow, but may be cut off when the page closes.
  app.page.removeAllListeners('response');
  return Promise.all(scripts);
}
