import type { DirectoryBusiness } from '#/features/directory';

declare module '#/core/router' {
  interface SceneParams {
    listingQuoteAndBid: { listingDetail: DirectoryBusiness };
  }
}
