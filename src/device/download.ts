import { Directory, File, Paths } from 'expo-file-system';
import { share } from './share';

/** iPhones have no downloads folder for all applications: the share sheet asks where to save the file. */
export async function download(url: string, name: string): Promise<boolean> {
  const folder = new Directory(Paths.cache, 'downloads');
  folder.create({ idempotent: true });
  const file = new File(folder, name);
  if (file.exists) file.delete();
  share({ url: (await File.downloadFileAsync(url, file)).uri });
  return true;
}
