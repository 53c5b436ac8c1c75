import { PermissionsAndroid, Platform } from 'react-native';

/** Android shows this explanation to users who have refused before. */
const reason = {
  title: 'Storage Permission',
  message: 'Please allow this app to save the file in your downloads.',
  buttonPositive: 'OK',
};

/**
 * Where to store the file, or null if the user refuses. Before Android 10 the library would use a cache
 * that the system may empty. So older phones get the path of the downloads folder, which needs a permission.
 */
async function placeOf(name: string, downloads: string) {
  if (Number(Platform.Version) >= 29) return { storeInDownloads: true };
  const answer = await PermissionsAndroid.request('android.permission.WRITE_EXTERNAL_STORAGE', reason);
  return answer === 'granted' ? { path: `${downloads}/${name}` } : null;
}

/**
 * Android's download manager stores the file in the downloads folder and shows its own notification. Resolves with
 * false if the user refuses.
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
