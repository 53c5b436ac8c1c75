import { router } from '#/core/router';
import type { SceneKey } from '#/core/scenes';

/** For parameters that the table of destinations has checked, or that the scene's feature has yet to declare. */
export const openScene = router.open as (key: SceneKey, params?: object) => void;
