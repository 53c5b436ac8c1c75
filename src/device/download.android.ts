import { PermissionsAndroid, Platform } from 'react-native';

/** Shown to who has refused before. */
const reason = {
  title: 'Storage Permission',
  message: 'This app would like to keep the file in your downloads.',
  buttonPositive: 'OK',
};

/**
 * Where a file goes, unless the user refuses. Before Android 10 the library knows no downloads and would use a cache
 * that the system empties, and writing there needs a permission.
 */
async function placeOf(name: string, downloads: string) {
  if (Number(Platform.Version) >= 29) return { storeInDownloads: true };
  const answer = await PermissionsAndroid.request('android.permission.WRITE_EXTERNAL_STORAGE', reason);
  return answer === 'granted' ? { path: `${downloads}/${name}` } : null;
}

/**
 * The download manager keeps the file among the user's downloads and shows a notice of its own. False is the
 * user's refusal.
 */
export async function download(url: string, name: string): Promise<boolean> {
  const { default: BlobUtil } = await import('react-native-blob-util');
  const place = await placeOf(name, BlobUtil.fs.dirs.LegacyDownloadDir);
  if (!place) return false;
  const addAndroidDownloads = {
    useDownloadManager: true,
    notification: true,
    mediaScannable: true,
    title: name,
    ...place,
  };
  await BlobUtil.config({ addAndroidDownloads }).fetch('GET', url);
  return true;
}
