import { notify } from '#/core/notices/notify';
import { report } from '#/core/notices/report';
import { download } from './download';
import { fileName } from './fileName';

/** Saves a file for the user and shows the result. `name` may come from another user, so it isn't trusted. */
export async function saveFile(url: string, name: string): Promise<void> {
  notify.toast('Downloading...');
  try {
    const isAllowed = await download(url, fileName(name));
    notify.toast(isAllowed ? 'File successfully downloaded' : 'Storage permission denied');
  } catch (failure) {
    // The error's message may contain the address of the file, which must not be reported.
    report(undefined, { operation: 'save a file', cause: (failure as Error).name });
    notify.toast('There was an error when downloading the file');
  }
}
