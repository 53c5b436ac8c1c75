// Runs a task of the project, `node scripts/run.mjs scripts/start.ts`, and first does the set-up that is
// still missing. It uses no packages, because before the first run none are installed.
import { execSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { delimiter, dirname, resolve } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';

const readJson = file => JSON.parse(readFileSync(file, 'utf8'));

/** In the version range of `package.json`, "^" allows one major version, and ">=" also all later ones. */
function checkNode() {
  const { node: range } = readJson('package.json').engines;
  const found = process.versions.node;
  const [major] = found.split('.');
  const isSupported = range.split(' || ').some(part => {
    const oldest = part.replace(/^\D+/, '');
    const isNewEnough = found.localeCompare(oldest, 'en', { numeric: true }) >= 0;
    return isNewEnough && (part.startsWith('>=') || part.startsWith(`^${major}.`));
  });
  if (isSupported) return;
  throw new Error(`This project doesn't run with Node ${found}. Install the newest one, or one of ${range}`);
}

/** Whether all packages of the lock file are installed in their version, except optional ones. */
function hasPackages() {
  try {
    const installed = readJson('node_modules/.package-lock.json').packages;
    const wanted = Object.entries(readJson('package-lock.json').packages);
    return wanted.every(([path, { version, optional }]) => {
      return !path || optional || (installed[path] && installed[path].version === version);
    });
  } catch {
    return false;
  }
}

function installPackages() {
  console.log('Installing packages. The first time takes a minute.');
  try {
    execSync('npm install --include=dev --no-save --no-audit --no-fund --loglevel=error', {
      stdio: 'inherit',
    });
  } catch {
    throw new Error('The packages could not be installed. The reason is shown above.');
  }
}

process.chdir(dirname(dirname(fileURLToPath(import.meta.url))));
try {
  checkNode();
  if (!hasPackages()) installPackages();
  process.env.EXPO_NO_TELEMETRY = '1';
  process.env.PATH = resolve('node_modules/.bin') + delimiter + process.env.PATH;
  await import('tsx');
  await import(pathToFileURL(process.argv[2]).href);
} catch (error) {
  console.error(error.message);
  process.exitCode = 1;
}
