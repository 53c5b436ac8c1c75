import type { DeepLinkParams } from '#/features/splash';

export type MainParams = DeepLinkParams;

declare module '#/core/router' {
  interface SceneParams {
    main: MainParams;
  }
}
