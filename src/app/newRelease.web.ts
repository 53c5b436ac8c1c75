import { sameId } from '#/core/platform/read';
import { storage } from '#/core/storage/storage';
import { app } from '#/core/user/app';

const PATIENCE = 10_000;
/** In milliseconds: no payment on a bank's page takes longer. */
const PAYING = 60 * 60 * 1000;

/** The name of a script without the hash of its content. */
const nameOf = (path: string) => path.replace(/-\w+\.js$/, '');

const scriptsOf = (page: Document) =>
  [...page.scripts].flatMap(({ src }) => (src ? new URL(src).pathname : []));

/**
 * Whether the start page contains newer versions of the running scripts. Names are compared, because a public
 * Wi-Fi may return its own page.
 */
async function isOutdated(): Promise<boolean> {
  const response = await fetch(location.pathname, {
    headers: { accept: 'text/html' },
    cache: 'no-store',
    signal: AbortSignal.timeout(PATIENCE),
  });
  if (!response.ok) return false;
  const newest = new DOMParser().parseFromString(await response.text(), 'text/html');
  const running = scriptsOf(document);
  const names = running.map(nameOf);
  return scriptsOf(newest).some(path => !running.includes(path) && names.includes(nameOf(path)));
}

/** Whether a payment or an SOS of this user is unfinished: after a reload they wouldn't learn how it ended. */
async function hasUnfinishedWork(): Promise<boolean> {
  const isOwn = ({ userId }: { userId: number }) => sameId(userId, app.get().account?.id);
  const attempts = await storage.readMarks('unsettledPayments');
  const isPaying = attempts.some(attempt => isOwn(attempt) && Date.now() - attempt.time < PAYING);
  return isPaying || (await storage.readMarks('openSos')).some(isOwn);
}

/** Reloads the page if there is newer code: after a release the files of the old one may be deleted. */
export async function reloadIfOutdated(isWanted: () => boolean): Promise<void> {
  const isDue = (await isOutdated().catch(() => false)) && !(await hasUnfinishedWork());
  if (isDue && isWanted()) location.reload();
}
