import { router } from '#/core/router';
import type { SceneKey } from '#/core/scenes';

/** For parameters that the table of destinations has checked. */
export const openScene = router.open as (key: SceneKey, params?: object) => void;
