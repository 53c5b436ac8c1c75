import { notify } from '#/core/notices/notify';
import type { CodeUpdate, CodeUpdates, DownloadProgress } from '#/device/codeUpdates';

const RESTART_TITLE = 'Restarting the App';

export interface Shown {
  /** Missing while the download screen is closed. */
  processProd?: DownloadProgress;
  restartTitle?: string;
}

const pause = (time: number) => new Promise(resolve => setTimeout(resolve, time));

async function isWanted({ isMandatory, description }: CodeUpdate): Promise<boolean> {
  const message = 'An additional update is available for your device. Please press continue to install it.';
  const buttons = [
    ...(isMandatory ? [] : [{ label: 'Not now', value: 'no' }]),
    { label: 'Continue', value: 'yes' },
  ];
  const answer = await notify.choose('Additional update', `${message} ${description}`.trim(), buttons);
  return isMandatory || answer === 'yes';
}

/**
 * Checks for an update, installs it if the user agrees and restarts the application. `show` gets what to
 * display. After an error the application continues with its current code.
 */
export async function updateCode(updates: CodeUpdates, show: (shown: Shown) => void): Promise<void> {
  const update = await updates.check();
  if (!update || !(await isWanted(update))) return;
  const announceRestart = (dots = '') =>
    show({
      processProd: { receivedBytes: 1, totalBytes: 1 },
      restartTitle: RESTART_TITLE + dots,
    });
  try {
    const isInstalled = await updates.synchronise(update, processProd =>
      show({ processProd, restartTitle: RESTART_TITLE }),
    );
    if (!isInstalled) return show({});
    announceRestart();
    for (const dots of ['.', '..', '...', '.', '..']) {
      await pause(600);
      announceRestart(dots);
    }
    await pause(500);
    await updates.restart();
  } catch (failure) {
    show({});
    throw failure;
  }
}
