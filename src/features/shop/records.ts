import type { MediaItem } from '#/core/platform/mediaItem';
import type { CheckoutCartRow, CheckoutProductType } from '#/features/checkout';

type Id = number | string;
type Amount = number | string;

export type ShopType = 'EATS' | 'STORE';

export interface OperatingHoursEntry {
  /** 1 is Monday. */
  day_of_the_week: number;
  /** With seconds: "08:00:00". */
  open_at: string;
  close_at: string;
}

export interface ShopTag {
  id: number;
  tag_name: string;
}

/** A business with a shop. If it was opened from a merchant, little more than its id and name is known. */
export interface ShopBusiness {
  id?: number;
  business_id?: number;
  name: string;
  image_logo_name?: string | null;
  slider_images?: MediaItem[] | null;
  velmo_tags?: ShopTag[] | null;
  /** The price level. */
  affordability?: Amount | null;
  average_collection_time_in_minutes?: Amount | null;
  average_delivery_time_in_minutes?: Amount | null;
  closed?: boolean;
  /** When a closed business opens, in the platform's words. */
  opens_at?: string | null;
  /** Missing if unknown. Then the shop's header has no heart. */
  favourited?: boolean;
  description?: string | null;
  business_operating_hours?: OperatingHoursEntry[] | null;
  primary_contact_number?: { value?: string | null } | null;
  location?: { name?: string | null } | null;
}

export interface ShopCategory {
  id: number;
  description: string;
  /** The full address of its icon. */
  image_url?: string | null;
}

export interface ShopBusinessFilter {
  location_ids: number[];
  tags: number[];
  /** 0 for all. */
  category: number;
  search: string;
  shop_type: ShopType;
}

export interface ProductCategory {
  id: number;
  description: string;
}

export interface ProductOption {
  id: Id;
  name: string;
  price?: Amount | null;
}

/** "RADIO": one option is chosen. "TOGGLE": the first option is switched on or off. */
export interface ProductVariant {
  id: Id;
  name: string;
  type: 'RADIO' | 'TOGGLE';
  options: ProductOption[];
}

/** "STEPPER": each option has a count. "CHECKBOX": each option is ticked or not. */
export interface ProductModifier {
  id: Id;
  name: string;
  type: 'STEPPER' | 'CHECKBOX';
  options: ProductOption[];
}

export interface CatalogueProduct {
  id: Id;
  name: string;
  amount?: Amount | null;
  description: string;
  media: MediaItem[];
  /** A rank: products with a higher one come first. Those with exactly 1 have the label "Featured". */
  is_feature: number;
  /** The product has options that the user chooses when ordering it. */
  additional_options: boolean;
  variants: ProductVariant[];
  modifiers: ProductModifier[];
}

export interface VariantSelection {
  id: Id;
  selected_option_id: Id;
}

export interface ModifierSelection {
  id: Id;
  /** With a quantity for options of a "STEPPER". */
  selected_options: { id: Id; quantity?: number }[];
}

/** Adds a product to the cart, or replaces a line. */
export interface CartItemRequest {
  business_id: Id;
  product_id: Id;
  quantity: number;
  variants?: VariantSelection[];
  modifiers?: ModifierSelection[];
  instruction: string;
}

export interface CartLine {
  /** Identifies the line in requests. */
  key: string;
  id?: Id;
  product_id: Id;
  name: string;
  quantity: number;
  /** The price of the whole line. */
  amount?: Amount | null;
  instruction: string;
  variants: (VariantSelection & { type?: string })[];
  modifiers: (ModifierSelection & { type?: string })[];
}

/** Count and total come from the platform. The app doesn't calculate them. */
export interface ShopCart {
  cart: CartLine[];
  /** Null if there is nothing to pay. */
  total: Amount | null;
  item_count: number;
}

export interface DeliveryRoute {
  id: number;
  description: string;
  /** The delivery fee. */
  amount?: Amount | null;
  location_id: number;
}

export interface UserAddress {
  id: number;
  nickname: string;
  line_1: string;
  line_2: string;
  line_3: string;
}

/** How a business hands over what the user buys. */
export interface DeliveryInfo {
  /** 1 if users can collect it. */
  has_collect: number;
  /** 1 if the business doesn't deliver. */
  delivery_type_id: number;
  delivery_routes: DeliveryRoute[];
  user_addresses: UserAddress[];
}

export interface NewAddress extends Omit<UserAddress, 'id'> {
  latitude: number;
  longitude: number;
  location_id: number;
}

export type CartInfoRequest = { business_id: Id; products: CartLine[] } & (
  | { delivery_type: 'COLLECT' }
  | { delivery_type: 'DELIVERY'; user_message: string | null; location_id: number; user_address_id: number }
);

/** The priced cart, for checkout. */
export interface ShopCheckoutInfo {
  data: { id: number; type: Extract<CheckoutProductType, 'ecommerce' | 'ecommerceV2'> };
  checkout: CheckoutCartRow[];
}

declare module '#/core/navigation/router' {
  interface SceneParams {
    shop: {
      /** "EATS" for eateries, anything else for stores. */
      selectedShopMainMenu?: string;
      app_id_value?: number | string | null;
    };
    shopProduct: {
      selectedBusiness?: ShopBusiness;
      /** Used if only the id of the business is known. */
      selectedBusinessId?: number | string | null;
    };
  }
}
