import type { MediaItem } from '#/core/platform/mediaItem';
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
  /** If it isn't empty, the business is featured. The content of the entries doesn't matter. */
  featured: unknown[];
  velmo_tags: BusinessTag[];
  address_street: string;
  /** Whether it is one of the user's favourites. Some responses don't contain this. */
  favorite?: boolean;
  /** From 0 to 5. */
  affordability: number;
  primary_contact_number?: { value?: string | null } | null;
  latitude?: number | string | null;
  longitude?: number | string | null;
  description?: string | null;
}

/** A node of the category tree, on any level: a region, a category, or the place of a single business. */
export interface CategoryNode {
  id: number;
  name: string;
  /** The marker picture for its businesses on the map. */
  image_name?: string | null;
  all_children: CategoryNode[];
  business: DirectoryBusiness | null;
  business_id?: number;
}

export interface ListingProduct {
  id: number;
  name: string;
  description: string;
  /** Null if the platform sends no price. */
  amount: number | null;
  /** The number in stock, which is also the maximum for one purchase. */
  quantity: number;
  image_name?: string | null;
}

export interface ListingProductLine {
  id: number;
  quantity: number;
}

/** A picture, a video or a sound. Lists show `file_name`, and the viewer opens `name` if there is one. */
export interface StoredMedia {
  file_name: string;
  clean_name?: string | null;
  type?: 'IMAGE' | 'VIDEO' | 'AUDIO' | null;
  name?: string | null;
}

/** Details that only the page of the business shows. */
export interface ListingAdditionalDetail {
  slider_images: MediaItem[];
  /** `icon_name` is a CSS class of FontAwesome, such as "fa-wifi". */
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
  /** Without a "#". */
  color_main_hex?: string | null;
  url: string;
}

declare module '#/core/navigation/router' {
  interface SceneParams {
    ecosystemCategory: { ecosystemId: number };
    listing: { ecosystemId: number };
    listingDetails: { listingDetail: DirectoryBusiness };
    operatorWebView: {
      selectedOperator: ConciergeOperator;
      /** Reloads the list in the scene below. */
      handleGetOperatorList?: () => void;
    };
  }
}
