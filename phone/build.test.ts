import { execFileSync } from 'node:child_process';
import {
  copyFileSync,
  existsSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { afterAll, beforeAll, expect, test } from '@jest/globals';
import { type AndroidConfig, XML } from 'expo/config-plugins';

/** Gradle merges the application's manifest with those of its libraries. */
type Manifest = AndroidConfig.Manifest.AndroidManifest['manifest'];
const readManifest = async (path: string) => (await XML.readXMLAsync({ path })).manifest as Manifest;

const packages = readdirSync('node_modules').flatMap(name =>
  name.startsWith('@') ? readdirSync(`node_modules/${name}`).map(part => `${name}/${part}`) : name,
);
const libraries = packages
  .map(name => `node_modules/${name}/android`)
  .filter(library => existsSync(`${library}/build.gradle`));

const project = mkdtempSync(join(tmpdir(), 'android-'));
let own: Manifest;
let others: Manifest[];

beforeAll(async () => {
  // Create the project again, because an existing one would contain older settings.
  copyFileSync('package.json', `${project}/package.json`);
  for (const part of ['app.config.ts', 'src', 'modules', 'node_modules'])
    symlinkSync(resolve(part), `${project}/${part}`);
  execFileSync(resolve('node_modules/.bin/expo'), ['prebuild', '--platform', 'android', '--no-install'], {
    cwd: project,
    env: { ...process.env, NODE_ENV: 'production', EXPO_PUBLIC_PLATFORM: 'local', EXPO_NO_TELEMETRY: '1' },
  });
  own = await readManifest(`${project}/android/app/src/main/AndroidManifest.xml`);
  const manifests = libraries.flatMap(library => {
    const folder = `${library}/src/main`;
    const files = existsSync(folder) ? readdirSync(folder) : [];
    return files.filter(file => /^AndroidManifest.*\.xml$/.test(file)).map(file => `${folder}/${file}`);
  });
  others = await Promise.all(manifests.map(readManifest));
});
afterAll(() => rmSync(project, { recursive: true }));

/** Whether the application's value of this attribute replaces those of the libraries. */
const replaces = (element: { $: object } | undefined, attribute: string) =>
  String(Reflect.get(element?.$ ?? {}, 'tools:replace'))
    .split(',')
    .includes(attribute);

test("no library's manifest contradicts that of the application", () => {
  const [application] = own.application ?? [];
  const said = Object.entries(application?.$ ?? {});
  const contradictions = others
    .flatMap(manifest => manifest.application ?? [])
    .flatMap(({ $: theirs = {} }) =>
      said.filter(
        ([name, value]) => (Reflect.get(theirs, name) ?? value) !== value && !replaces(application, name),
      ),
    );
  expect(contradictions).toEqual([]);
});

test('a build without a key for maps still has an entry for it', () => {
  const named = own.application?.[0]?.['meta-data']?.map(({ $ }) => $['android:name']);
  // Without any entry, maps would crash the application.
  expect(named).toContain('com.google.android.geo.API_KEY');
});

test('a build has the version of the project, and only accepts updates for the same version', () => {
  const { version } = JSON.parse(readFileSync('package.json', 'utf8'));
  const written = (file: string) => readFileSync(`${project}/android/app/${file}`, 'utf8');
  expect(written('build.gradle')).toContain(`versionName "${version}"`);
  expect(written('src/main/res/values/strings.xml')).toContain(`name="expo_runtime_version">${version}<`);
});

test('the store offers the application to phones with the simplest camera', () => {
  // The camera permission implies that the phone needs these features.
  const byPermission = ['android.hardware.camera', 'android.hardware.camera.autofocus'];
  const byLibraries = others
    .flatMap(manifest => manifest['uses-feature'] ?? [])
    .filter(({ $ }) => $['android:name'] && $['android:required'] !== 'false')
    .map(({ $ }) => $['android:name']);
  const isSpared = (feature: string) => {
    const element = own['uses-feature']?.find(({ $ }) => $['android:name'] === feature);
    return element?.$['android:required'] === 'false' && replaces(element, 'android:required');
  };
  const needed = new Set([...byPermission, ...byLibraries].filter(feature => !isSpared(feature)));
  expect([...needed]).toEqual(['android.hardware.camera']);
});

test('on Android 9 and older the application can ask for permission to save files', () => {
  const permission = own['uses-permission']?.find(
    ({ $ }) => $['android:name'] === 'android.permission.WRITE_EXTERNAL_STORAGE',
  );
  const { 'tools:node': node, 'android:maxSdkVersion': last = 28 } = { ...permission?.$ } as Record<
    string,
    string
  >;
  expect({ isAsked: Boolean(permission) && node !== 'remove', last: Number(last) >= 28 }).toEqual({
    isAsked: true,
    last: true,
  });
});

/** This fails if a package was installed before its patch existed. `npm ci` installs both. */
test('the libraries that Gradle downloads are allowed in the store', () => {
  const fetched = libraries.flatMap(library => [
    ...readFileSync(`${library}/build.gradle`, 'utf8').matchAll(/["'][\w.-]+:([\w.-]+):([\w.+-]+)["']/g),
  ]);
  const versions = Object.fromEntries(fetched.map(([, name, version]) => [name, version]));
  // An MP3 encoder under the GPL 3. Its manifest also contradicts the application's.
  expect(versions).not.toHaveProperty('TAndroidLame');
  // The first version that is built for memory pages of 16 KB.
  expect('7.9.1'.localeCompare(versions['video-android'] ?? '', 'en', { numeric: true })).toBeLessThanOrEqual(
    0,
  );
});
