import { app, restoreApp } from '#/core/app';
import { followLinks } from '#/core/linkEvents';
import { router } from '#/core/router';
import { parseDeepLink } from '#/features/home';

export const isSignedIn = () => Boolean(app.get().account && app.get().token);

async function openLink(url: string) {
  const params = parseDeepLink(url);
  await restoreApp();
  if (!params || !isSignedIn()) return;
  const hasTarget = Object.keys(params).length > 0;
  // The splash has nothing to go back to.
  if (hasTarget && router.current() !== 'splash') router.open('main', params);
  else router.reset('main', params);
}

let isFollowing = false;

/** From the first splash on, each link opens "main" on its target. Without a sign-in a link is ignored. */
export function openLinks(): void {
  if (!isFollowing) followLinks(openLink);
  isFollowing = true;
}
