import type { MediaItem } from '#/core/platform/mediaItem';
import type { DirectoryBusiness } from '#/features/directory';

export interface BrochureCategory {
  id: number;
  name: string;
}

/** A brochure of a business. Each of its media is a page. */
export interface BrochureEntry {
  business_name: string;
  media: MediaItem[];
  business_tags: { id: number }[];
  business_location_id?: number | string | null;
}

export interface QuoteBidCategory {
  id: number;
  name: string;
  /** The full address of its icon. */
  image_url?: string | null;
  categorysubs: { id: number; description: string }[];
}

export type RequestKind = 'QUOTE' | 'BID';

/** A request to all matching businesses, or to the one with the `business_id`. */
export interface QuoteBidRequest {
  type: RequestKind;
  name: string;
  description: string;
  date_from: string | null;
  date_to: string | null;
  /** With two decimals; only for bids. */
  budget?: string;
  business_id?: number;
  user_id?: number;
  listing_cats?: number[];
  tags?: number[];
  /** The selected ones among the matching businesses; empty for all of them. */
  business_ids?: number[];
  /** The ids of towns, despite the name. */
  location_id?: number[];
  message?: string;
}

export interface PickerBusiness {
  id: number;
  name: string;
  image_logo_name?: string | null;
}

/** The filter that businesses have to match. */
export interface BusinessFilter {
  location_id: number[];
  listing_cats: number[];
  tags: number[];
}

/** The pick-up place or the destination of a cab. */
export interface CabPlace {
  name: string;
  address: string;
  latitude: number;
  longitude: number;
}

export interface CabPickupRequest {
  source: string;
  destination: string;
  app_id: number;
  pickup_latitude: number;
  pickup_longitude: number;
  destination_latitude: number;
  destination_longitude: number;
}

declare module '#/core/navigation/router' {
  interface SceneParams {
    quoteBidVelmo: { app_id_value?: number };
    cabVelmo: { app_id_value?: number };
    selectBusinesses: BusinessFilter & {
      selectedBusinesses: PickerBusiness[];
      /** Called on each change, so that the choice is kept however the user leaves the picker. */
      handleSelectedBusiness?: (businesses: PickerBusiness[]) => void;
    };
    brochures: { app_id_value?: number };
    listingQuoteAndBid: { listingDetail: DirectoryBusiness };
  }
}
