import { followLinks } from '#/core/navigation/linkEvents';
import { router } from '#/core/navigation/router';
import { app, restoreApp } from '#/core/user/app';
import { parseDeepLink } from '#/features/home';

export const isSignedIn = () => Boolean(app.get().account && app.get().token);

async function openLink(url: string) {
  const params = parseDeepLink(url);
  await restoreApp();
  if (!params || !isSignedIn()) return;
  const hasTarget = Object.keys(params).length > 0;
  // `reset` closes the splash, so that the user can't go back to it. A link without a target only leads home.
  if (hasTarget && router.current() !== 'splash') router.open('main', params);
  else router.reset('main', params);
}

let isFollowing = false;

/** Makes each deep link open "main" with its target. Links are ignored while nobody is signed in. */
export function openLinks(): void {
  if (!isFollowing) followLinks(openLink);
  isFollowing = true;
}
