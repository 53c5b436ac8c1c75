import { Directory, File, Paths } from 'expo-file-system';
import { Platform } from 'react-native';
import { share } from './share';

/**
 * Android's download manager keeps the file among the user's downloads and shows a notice of its own. An iPhone
 * has no such place: there the user is asked where to keep it.
 */
export async function download(url: string, name: string): Promise<void> {
  if (Platform.OS === 'android') {
    const addAndroidDownloads = {
      useDownloadManager: true,
      notification: true,
      mediaScannable: true,
      storeInDownloads: true,
      title: name,
    };
    const { default: BlobUtil } = await import('react-native-blob-util');
    await BlobUtil.config({ addAndroidDownloads }).fetch('GET', url);
    return;
  }
  const folder = new Directory(Paths.cache, 'downloads');
  folder.create({ idempotent: true });
  const file = new File(folder, name);
  if (file.exists) file.delete();
  share({ url: (await File.downloadFileAsync(url, file)).uri });
}
