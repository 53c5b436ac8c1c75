import { spawn } from 'node:child_process';
import { deploymentOn } from './deployment';

interface Options {
  env?: Record<string, string>;
  /** Prints the output while the command runs. Otherwise only the output of a failed check is printed. */
  isLive?: boolean;
}

const results: { name: string; passed: number; failed: number }[] = [];

/** The last number before this word in the output of a test runner, such as 12 in "12 passed". */
const lastCount = (output: string, word: string) =>
  Number([...output.matchAll(new RegExp(`(\\d+) ${word}`, 'g'))].at(-1)?.[1] ?? 0);

/** Runs a command and records its result. A command without tests counts as one test. */
async function check(name: string, command: string, { env, isLive = false }: Options = {}): Promise<boolean> {
  const started = performance.now();
  const child = spawn(command, {
    shell: true,
    env: { ...process.env, ...(process.stdout.isTTY && { FORCE_COLOR: '1' }), ...env },
    stdio: ['ignore', 'pipe', 'pipe'],
  });
  let output = '';
  for (const stream of [child.stdout, child.stderr]) {
    stream.setEncoding('utf8').on('data', (text: string) => {
      output += text;
      if (isLive) process.stdout.write(text);
    });
  }
  const isOk = (await new Promise(resolve => child.once('close', resolve))) === 0;

  const seconds = ((performance.now() - started) / 1000).toFixed(1);
  if (!isOk && !isLive) console.log(`\n${output.trimEnd()}\n`);
  console.log(`${isOk ? 'ok     ' : 'FAILED '} ${name}, ${seconds} s`);
  const passed = lastCount(output, 'passed');
  const failed = lastCount(output, 'failed');
  results.push({ name, ...(isOk ? { passed: passed || 1, failed: 0 } : { passed, failed: failed || 1 }) });
  return isOk;
}

/** Checks the builds that are shipped, with the settings of a deployment that doesn't exist. */
async function checkBuilds() {
  const host = 'https://deployment.example';
  const env = deploymentOn(host);
  await check(
    'production build for browsers',
    `expo export --platform web --output-dir build/web && grep -rqF ${host} build/web`,
    { env },
  );
  await check('Android bundle', 'expo export --platform android --output-dir build/android', { env });
  const prebuild =
    'expo prebuild --platform android --no-install --clean && grep -q ANDROID_KEYSTORE android/app/build.gradle';
  await check('Android project', prebuild, {
    env: { EXPO_NO_GIT_STATUS: '1' },
  });
}

async function test() {
  const [hasSite] = await Promise.all([
    check('build for the journeys', 'npm run site'),
    check('types', 'npm run types'),
    check('lint', 'npm run lint'),
    check('unit tests', 'npm run unit'),
  ]);
  // These tests wait for the application, so they would slow each other down if they ran at the same time.
  await check('Android code', 'npm run phone');
  if (hasSite) {
    const env = { SITE: 'build/site' };
    await check('journeys', 'npm run journeys', { env, isLive: true });
    // All faults would take too long for every change. `npm run faults` tries them all.
    await check('faults', 'npm run faults -- -g "sign in|pay with coins|open Wallet"', {
      env: { ...env, FAULTS: 'cut,refusal 200,null data,two taps' },
    });
  }
  if (process.argv.includes('--builds')) await checkBuilds();

  const sum = (count: 'passed' | 'failed') => results.reduce((total, result) => total + result[count], 0);
  const failures = results.filter(({ failed }) => failed).map(({ name }) => name);
  if (failures.length) process.exitCode = 1;
  console.log(failures.length ? `\nFailed: ${failures.join(', ')}` : '\nAll is well.');
  console.log(`${sum('passed')} passed, ${sum('failed')} failed`);
}

test();
