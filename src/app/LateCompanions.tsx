import { useEffect, useState } from 'react';
import { whenIdle } from '#/core/quiet';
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

/** Brings the companions once the first scene is drawn: the splash's time belongs to home. */
export function LateCompanions() {
  const [module, setModule] = useState<typeof import('./Companions')>();
  useEffect(() => {
    const stop = sceneStack.subscribe(() => {
      stop();
      loadCompanions().then(setModule);
    });
    return stop;
  }, []);
  return module && <module.Companions />;
}
