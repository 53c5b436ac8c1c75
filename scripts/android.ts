import { execFileSync } from 'node:child_process';
import { delimiter, join } from 'node:path';

/** Runs the application on a phone connected by USB. `npm start` shows which ports to add, if any. */

const [application = '8081', platform = '4100'] = process.argv.slice(3);

// The tools of the Android SDK are rarely in the PATH.
const { ANDROID_HOME: sdk } = process.env;
if (sdk) process.env.PATH = join(sdk, 'platform-tools') + delimiter + process.env.PATH;

function run(command: string, ...args: string[]) {
  try {
    execFileSync(command, args, { stdio: 'inherit' });
  } catch (failure) {
    if ((failure as NodeJS.ErrnoException).code !== 'ENOENT') throw failure;
    throw new Error(`There is no ${command}: ANDROID_HOME has to name the folder of the Android SDK.`);
  }
}

for (const port of [application, platform]) run('adb', 'reverse', `tcp:${port}`, `tcp:${port}`);

if (application === '8081') run('expo', 'run:android', '--no-bundler');
else {
  // Expo accepts no port together with "--no-bundler". With a port it uses the bundler that is running there.
  // `CI` keeps it from asking questions.
  process.env.CI = '1';
  run('expo', 'run:android', '--port', application);
}
