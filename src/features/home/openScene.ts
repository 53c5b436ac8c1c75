import { router } from '#/core/navigation/router';
import type { SceneKey } from '#/core/navigation/scenes';

/** `router.open` for parameters that `destinations.ts` has checked, or that no feature declares. */
export const openScene = router.open as (key: SceneKey, params?: object) => void;
