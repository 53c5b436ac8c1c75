import { notify } from '#/core/notify';
import { report } from '#/core/report';
import { download } from './download';
import { fileName } from './fileName';

/** Saves a file among the user's own, and tells how it went. Its name may come from anybody. */
export async function saveFile(url: string, name: string): Promise<void> {
  notify.toast('Downloading...');
  try {
    const isAllowed = await download(url, fileName(name));
    notify.toast(isAllowed ? 'File successfully downloaded' : 'Storage permission denied');
  } catch (failure) {
    // Its message may hold the address.
    report(undefined, { operation: 'save a file', cause: (failure as Error).name });
    notify.toast('There was an error when downloading the file');
  }
}
