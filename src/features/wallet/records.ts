export interface WalletPageParams {
  /** The tab to start on, counted from 0. */
  showQuerlsTransaction?: number;
}

declare module '#/core/router' {
  interface SceneParams {
    walletPage: WalletPageParams;
  }
}
