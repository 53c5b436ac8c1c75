import { readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { App } from '../journeys/journey';
import { buildProduction, scriptsUntilHome, withProduction } from './served';

const kilobytes = (bytes: number) => `${Math.round(bytes / 1024)} KB`;

/** Skips the splash, during which the application already loads scenes that may be opened next. */
async function startAtOnce(app: App): Promise<void> {
  await app.page.clock.install();
  await app.startAs('selma');
}

const startInBytes = () =>
  withProduction(async open => {
    const scripts = await scriptsUntilHome(await open(), startAtOnce);
    return scripts.reduce((total, script) => total + gzipSync(script).length, 0);
  });

async function androidBundle(): Promise<number> {
  const folder = join(await buildProduction('android'), '_expo/static/js/android');
  return readdirSync(folder).reduce((total, file) => total + statSync(join(folder, file)).size, 0);
}

/** Measures the compressed JavaScript until the home scene, and the size of the Android bundle. */
export const size = async () => ({
  'JavaScript until the home scene, compressed': kilobytes(await startInBytes()),
  'Android bundle': kilobytes(await androidBundle()),
});
