import { execSync } from 'node:child_process';
import { provideBrowser } from '../scripts/browser';

/** What all journeys need: a browser, and the application built for it, unless SITE names a folder that holds it. */
export default function prepare() {
  provideBrowser();
  if (process.env.SITE) return;
  execSync('npm run site --silent', { stdio: ['ignore', 'ignore', 'inherit'] });
  process.env.SITE = 'build/site';
}
