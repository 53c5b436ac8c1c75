import { execSync } from 'node:child_process';

/** Builds the application for the browser, unless SITE names a folder that holds it already. */
export default function buildSite() {
  if (process.env.SITE) return;
  execSync('npm run site --silent', { stdio: ['ignore', 'ignore', 'inherit'] });
  process.env.SITE = 'build/site';
}
