import type { MediaItem } from '#/core/mediaItem';
import type { DirectoryBusiness } from '#/features/directory';

export interface BrochureCategory {
  id: number;
  name: string;
}

/** What a business publishes, page by page. */
export interface BrochureEntry {
  business_name: string;
  media: MediaItem[];
  business_tags: { id: number }[];
  business_location_id?: number | string | null;
}

declare module '#/core/router' {
  interface SceneParams {
    brochures: { app_id_value?: number };
    listingQuoteAndBid: { listingDetail: DirectoryBusiness };
  }
}
