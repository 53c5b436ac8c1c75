import { spawn } from 'node:child_process';
import { createServer } from 'node:net';
import { createInterface } from 'node:readline';
import { setTimeout as sleep } from 'node:timers/promises';
import { startPlatform } from '../local-platform';
import { demoPassword, demoUsers } from '../local-platform/demoUsers';

const PORTS = { application: 8081, platform: 4100 };

/** Output that isn't shown: normal messages of bundler and application, and inner frames of a stack. */
const CHATTER = [
  /^\s*$/,
  /^(Networking has|Starting|Using|Waiting on|Logs for) /,
  /^\w+ Bundled /,
  /React( Native)? DevTools/,
  /Running application "main"|^ \{"hydrate"|^Development-level warnings|^Performance optimizations/,
  /^\s+at .*node_modules/,
];

/** The usual port, so that the address stays the same from day to day, or the next free one. */
async function freePort(usual: number): Promise<number> {
  const probe = createServer();
  const isFree = await new Promise<boolean>(resolve => {
    probe.once('error', () => resolve(false)).listen(usual, () => resolve(true));
  });
  probe.close();
  return isFree ? usual : freePort(usual + 1);
}

/** Loads the application as a browser does, so that the slow first build is done before anybody opens it. */
async function waitForBuild(url: string): Promise<void> {
  const page = await fetch(url).catch(() => undefined);
  if (!page) {
    await sleep(200);
    return waitForBuild(url);
  }
  const script = (await page.text()).match(/<script src="([^"]+)"/)?.[1];
  if (script) await (await fetch(new URL(script, url))).arrayBuffer();
}

function phoneCommand(application: number, platform: number) {
  const isUsual = application === PORTS.application && platform === PORTS.platform;
  return isUsual ? 'npm run android' : `npm run android -- ${application} ${platform}`;
}

async function start() {
  const platform = await startPlatform({ port: await freePort(PORTS.platform) });
  const port = await freePort(PORTS.application);
  const url = `http://localhost:${port}`;

  console.log('Building the application ...');
  const bundler = spawn('expo', ['start', '--offline', '--port', String(port)], {
    env: { ...process.env, EXPO_PUBLIC_PLATFORM: 'local', EXPO_PUBLIC_PLATFORM_URL: platform.url },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  createInterface(bundler.stdout).on('line', line => {
    if (!CHATTER.some(pattern => pattern.test(line))) console.log(line);
  });
  bundler.once('exit', code => process.exit(code ?? 0));
  process.once('exit', () => bundler.kill());
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.once(signal, () => process.exit());

  await waitForBuild(url);
  console.log(`
  Application   ${url}
  Sign in as    ${demoUsers.selma.email}, password ${demoPassword}
  SMS, e-mails  ${platform.url}/local/outbox (with the one-time codes)
  On a phone    connect it by USB, then: ${phoneCommand(port, platform.port)}

  Ctrl+C ends it.
`);
}

start();
