import type { MediaItem } from '#/core/mediaItem';
import type { LoyaltyCard } from '#/features/wallet';

export interface BusinessTag {
  id: number;
  tag_name: string;
}

export interface DirectoryBusiness {
  id: number;
  name: string;
  image_logo_name?: string | null;
  slider_images: MediaItem[];
  /** One with entries is a featured business; what they say doesn't matter. */
  featured: unknown[];
  velmo_tags: BusinessTag[];
  address_street: string;
  /** Where the platform says it. */
  favorite?: boolean;
  /** From 0 to 5. */
  affordability: number;
  primary_contact_number?: { value?: string | null } | null;
  latitude?: number | string | null;
  longitude?: number | string | null;
  description?: string | null;
}

/** A node of the category tree, at every level: a region, a category, or the place of one business. */
export interface CategoryNode {
  id: number;
  name: string;
  /** The marker of its businesses. */
  image_name?: string | null;
  all_children: CategoryNode[];
  business: DirectoryBusiness | null;
  business_id?: number;
}

export interface ListingProduct {
  id: number;
  name: string;
  description: string;
  /** Null where the platform has named no price. */
  amount: number | null;
  /** In stock: the most that one purchase may take. */
  quantity: number;
  image_name?: string | null;
}

export interface ListingProductLine {
  id: number;
  quantity: number;
}

/** A picture, a video or a sound. The list shows one name of it, and the viewer another. */
export interface StoredMedia {
  file_name: string;
  clean_name?: string | null;
  type?: 'IMAGE' | 'VIDEO' | 'AUDIO' | null;
  name?: string | null;
}

/** What the business's own page shows beside the business itself. */
export interface ListingAdditionalDetail {
  slider_images: MediaItem[];
  /** Their icons are named as in FontAwesome's sheets of styles: "fa-wifi". */
  amenities: { icon_name: string; title: string }[];
  business_tags: BusinessTag[];
  experiences: StoredMedia[];
  loyalties: LoyaltyCard[];
  products: ListingProduct[];
  menus: StoredMedia[];
}

export interface ConciergeOperator {
  id: number;
  business_name: string;
  business_image_name?: string | null;
  /** Without its "#". */
  color_main_hex?: string | null;
  url: string;
}

declare module '#/core/router' {
  interface SceneParams {
    ecosystemCategory: { ecosystemId: number };
    listing: { ecosystemId: number };
    listingDetails: { listingDetail: DirectoryBusiness };
    operatorWebView: {
      selectedOperator: ConciergeOperator;
      /** Reads the list anew below. */
      handleGetOperatorList?: () => void;
    };
  }
}
