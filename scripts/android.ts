import { execFileSync } from 'node:child_process';
import { delimiter, join } from 'node:path';

/** Brings the application to the phone at the USB cable: `npm run android -- 8082 4101` where `npm start` says so. */

const [application = '8081', platform = '4100'] = process.argv.slice(3);

// Few have the tools of the Android SDK among their commands.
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
  // Expo takes no port with "--no-bundler". It finds the bundler that runs there, and in CI it asks no question.
  process.env.CI = '1';
  run('expo', 'run:android', '--port', application);
}
