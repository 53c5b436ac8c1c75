import { app } from '#/core/app';
import { sameId } from '#/core/read';
import { storage } from '#/core/storage';

const PATIENCE = 10_000;
/** However long a bank's page takes. */
const PAYING = 60 * 60 * 1000;

/** A script's name ends in what its content is known by. */
const nameOf = (path: string) => path.replace(/-\w+\.js$/, '');

const scriptsOf = (page: Document) =>
  [...page.scripts].flatMap(({ src }) => (src ? new URL(src).pathname : []));

/** Whether the start page names other scripts than those that run. Without a connection somebody else's may come. */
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

/** A payment or an SOS of this user is under way: its end would be told to nobody. */
async function isNeeded(): Promise<boolean> {
  const isOwn = ({ userId }: { userId: number }) => sameId(userId, app.get().account?.id);
  const payments = await storage.readMarks('unsettledPayments');
  const isPaying = payments.some(mark => isOwn(mark) && Date.now() - (mark.time ?? 0) < PAYING);
  return isPaying || (await storage.readMarks('openSos')).some(isOwn);
}

/** Loads the page anew where that brings newer code: after a release the files of the old one may be gone. */
export async function startNewRelease(isWanted: () => boolean): Promise<void> {
  const isDue = (await isOutdated().catch(() => false)) && !(await isNeeded());
  if (isDue && isWanted()) location.reload();
}
