import { execFileSync } from 'node:child_process';

/** Builds the application for the browser, unless SITE names a folder that holds it already. */
export default function buildSite() {
  if (process.env.SITE) return;
  process.env.SITE = 'build/site';
  execFileSync('npx', ['expo', 'export', '--platform', 'web', '--output-dir', process.env.SITE], {
    env: { ...process.env, EXPO_PUBLIC_PLATFORM: 'local' },
    stdio: ['ignore', 'ignore', 'inherit'],
  });
}
