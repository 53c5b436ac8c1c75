import { whenQuiet } from './quiet';
import { type SceneKey, scenes } from './scenes';

/**
 * Fetches the code of what the user is likely to open next, one scene at a time, whenever nothing else is to be
 * done. One that can't be had is asked for again when it is opened.
 */
export async function fetchScenes(...keys: SceneKey[]): Promise<void> {
  for (const key of keys) {
    await whenQuiet();
    await scenes[key]().catch(() => {});
  }
}
