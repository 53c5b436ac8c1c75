declare module '#/core/router' {
  interface SceneParams {
    walletPage: {
      /** The tab to start on, counted from 0. */
      showQuerlsTransaction?: number;
    };
  }
}
