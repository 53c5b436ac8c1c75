import { useEffect, useState, useSyncExternalStore } from 'react';
import { router } from '#/core/navigation/router';
import { sceneStack } from '#/core/navigation/sceneStack';
import { whenIdle } from '#/core/quiet';
import { useApp } from '#/core/user/appContext';

const PAUSE = 5000;

/** Tries again every 5 seconds if the code can't be loaded. */
async function loadCompanions(): Promise<typeof import('./Companions')> {
  await whenIdle();
  try {
    return await import('./Companions');
  } catch {
    await new Promise(resolve => setTimeout(resolve, PAUSE));
    return loadCompanions();
  }
}

/**
 * Loads the companions after the splash, so that they don't slow down the home screen. Without a connection
 * the splash stays, but an unfinished SOS can't wait: then they load at once.
 */
export function LateCompanions() {
  const [module, setModule] = useState<typeof import('./Companions')>();
  const { isConnected } = useApp();
  const scene = useSyncExternalStore(sceneStack.subscribe, router.current, router.current);
  const isTime = !isConnected || (scene !== undefined && scene !== 'splash');
  useEffect(() => {
    if (isTime) loadCompanions().then(setModule);
  }, [isTime]);
  return module && <module.Companions />;
}
