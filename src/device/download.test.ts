import { expect, test, vi } from 'vitest';

const phone = { Version: 0 };
const request = vi.fn();
vi.mock('react-native', () => ({ Platform: phone, PermissionsAndroid: { request } }));

const config = vi.fn((_options: { addAndroidDownloads: object }) => ({ fetch: async () => {} }));
const fs = { dirs: { LegacyDownloadDir: '/storage/Download' } };
vi.mock('react-native-blob-util', () => ({ default: { config, fs } }));

const { download } = await import('./download.android.ts');

const inDownloads = { storeInDownloads: true };
const byPath = { path: '/storage/Download/menu.pdf' };
test.each([
  { version: 24, answer: 'granted', place: byPath },
  { version: 28, answer: 'granted', place: byPath },
  { version: 28, answer: 'denied', place: undefined },
  { version: 28, answer: 'never_ask_again', place: undefined },
  { version: 29, answer: 'denied', place: inDownloads },
])(
  'with API level $version and the answer "$answer" to the permission dialog, a file is saved in $place',
  async ({ version, answer, place }) => {
    config.mockClear();
    phone.Version = version;
    request.mockResolvedValue(answer);
    expect(await download('https://files.example/1', 'menu.pdf')).toBe(Boolean(place));
    const kept = config.mock.calls.map(([{ addAndroidDownloads }]) => addAndroidDownloads);
    expect(kept).toEqual(place ? [expect.objectContaining(place)] : []);
  },
);
