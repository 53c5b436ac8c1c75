import { whenQuiet } from '../quiet';
import { type SceneKey, scenes } from './scenes';

/**
 * Loads the code of scenes that the user is likely to open next, one at a time while nothing else is loading.
 * If that fails, the code is loaded when the scene opens.
 */
export async function fetchScenes(...keys: SceneKey[]): Promise<void> {
  for (const key of keys) {
    await whenQuiet();
    await scenes[key]().catch(() => {});
  }
}
