import { Directory, File, Paths } from 'expo-file-system';
import { share } from './share';

/** An iPhone has no place for downloads: the user is asked where to keep the file. */
export async function download(url: string, name: string): Promise<boolean> {
  const folder = new Directory(Paths.cache, 'downloads');
  folder.create({ idempotent: true });
  const file = new File(folder, name);
  if (file.exists) file.delete();
  share({ url: (await File.downloadFileAsync(url, file)).uri });
  return true;
}
