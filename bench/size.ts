import { readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { buildProduction, homeIsThere, withProduction } from './served';

const kilobytes = (bytes: number) => `${Math.round(bytes / 1024)} KB`;

function scriptsUntilHome(): Promise<number> {
  return withProduction(async open => {
    const app = await open();
    const scripts: Promise<Buffer>[] = [];
    app.page.on('response', response => {
      if (response.request().resourceType() === 'script') scripts.push(response.body());
    });
    await app.page.clock.install();
    await app.startAs('selma');
    await homeIsThere(app);
    app.page.removeAllListeners('response');
    const bodies = await Promise.all(scripts);
    return bodies.reduce((total, body) => total + gzipSync(body).length, 0);
  });
}

async function androidBundle(): Promise<number> {
  const folder = join(await buildProduction('android'), '_expo/static/js/android');
  return readdirSync(folder).reduce((total, file) => total + statSync(join(folder, file)).size, 0);
}

/** What a browser loads, compressed, until a signed-in user sees the home scene; and what a phone carries. */
export const size = async () => ({
  'JavaScript until the home scene, compressed': kilobytes(await scriptsUntilHome()),
  'Android bundle': kilobytes(await androidBundle()),
});
