import type { MediaItem } from '#/core/mediaItem';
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

/** A business that sells. A merchant who was scanned has `business_id` and little more than a name. */
export interface ShopBusiness {
  id?: number;
  business_id?: number;
  name: string;
  image_logo_name?: string | null;
  slider_images?: MediaItem[] | null;
  velmo_tags?: ShopTag[] | null;
  /** How expensive it is. */
  affordability?: Amount | null;
  average_collection_time_in_minutes?: Amount | null;
  average_delivery_time_in_minutes?: Amount | null;
  closed?: boolean;
  /** When a closed one opens next, in the platform's words. */
  opens_at?: string | null;
  /** Missing where nobody knows: then there is no heart. */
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

/** Of a "RADIO" one option is chosen; a "TOGGLE" stands for its first option, and is on or off. */
export interface ProductVariant {
  id: Id;
  name: string;
  type: 'RADIO' | 'TOGGLE';
  options: ProductOption[];
}

/** Each option of a "STEPPER" has a count; those of a "CHECKBOX" are ticked. */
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
  /** 1 for those that come first. */
  is_feature: number;
  /** It is ordered through its options. */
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
  /** With a count for those of a "STEPPER". */
  selected_options: { id: Id; quantity?: number }[];
}

/** What puts a product into the cart or takes the place of a line. */
export interface CartItemRequest {
  business_id: Id;
  product_id: Id;
  quantity: number;
  variants?: VariantSelection[];
  modifiers?: ModifierSelection[];
  instruction: string;
}

export interface CartLine {
  /** Addresses the line. */
  key: string;
  id?: Id;
  product_id: Id;
  name: string;
  quantity: number;
  /** Of the whole line. */
  amount?: Amount | null;
  instruction: string;
  variants: (VariantSelection & { type?: string })[];
  modifiers: (ModifierSelection & { type?: string })[];
}

/** The platform counts and sums: nothing of it is worked out here. */
export interface ShopCart {
  cart: CartLine[];
  /** None where there is nothing to pay. */
  total: Amount | null;
  item_count: number;
}

export interface DeliveryRoute {
  id: number;
  description: string;
  /** The fee. */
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

/** How a business hands over what is in the cart. */
export interface DeliveryInfo {
  /** 1 where it can be collected. */
  has_collect: number;
  /** 1 where nothing is delivered. */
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

/** The cart as checkout takes it. */
export interface ShopCheckoutInfo {
  data: { id: number; type: Extract<CheckoutProductType, 'ecommerce' | 'ecommerceV2'> };
  checkout: CheckoutCartRow[];
}

declare module '#/core/router' {
  interface SceneParams {
    shop: {
      /** Eateries or stores; by default these. */
      selectedShopMainMenu?: string;
      app_id_value?: number | string | null;
    };
    shopProduct: {
      selectedBusiness?: ShopBusiness;
      /** Where only the business is known. */
      selectedBusinessId?: number | string | null;
    };
  }
}
