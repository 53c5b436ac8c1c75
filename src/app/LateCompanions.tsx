import { useEffect, useState, useSyncExternalStore } from 'react';
import { useApp } from '#/core/appContext';
import { whenIdle } from '#/core/quiet';
import { router } from '#/core/router';
import { sceneStack } from '#/core/sceneStack';

const PAUSE = 5000;

/** A line that has broken meanwhile keeps nobody from them for long. */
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
 * Brings the companions once the first scene is drawn: the splash's time belongs to home. Without a connection it
 * stays, and an SOS whose end isn't known can't wait for that.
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
