import { execSync } from 'node:child_process';
import { provideBrowser } from '../scripts/browser';

/** Provides a browser, and builds the application unless SITE names a folder that already contains it. */
export default function prepare() {
  provideBrowser();
  if (process.env.SITE) return;
  execSync('npm run site --silent', { stdio: ['ignore', 'ignore', 'inherit'] });
  process.env.SITE = 'build/site';
}
