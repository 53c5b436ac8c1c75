/** Records of the platform that every feature uses. A feature's own records are in its folder. */

/** The JSON envelope of the platform's responses. */
export interface ApiResponse<Data = unknown> {
  success?: boolean;
  /** A sentence for the user. */
  message?: string;
  data?: Data;
  /** The payload of some responses, in place of `data`. */
  obj?: Data;
  /** Why a sign-in or a referral code was refused. */
  error?: string;
  /** The user who has signed in or up, and the token of the new session. */
  user?: Account;
  token?: string;
}

/** One page of a list, inside `data`. */
export interface Paginator<Row> {
  data: Row[];
  next_page_url?: string | null;
  prev_page_url?: string | null;
}

/** A market: a country in which the application runs. */
export interface AppCountry {
  id: number;
  name: string;
  /** Full address of the flag. */
  image_name?: string | null;
  /** 1 when users can move to this market. */
  selectable: number;
  currency_symbol: string;
}

export interface FeedBusiness {
  id: number;
  name: string;
  /** Missing for some businesses. */
  image_logo_name?: string | null;
}

export interface Account {
  id: number;
  name: string;
  last_name: string;
  first_name?: string;
  email: string;
  /** Without the dial code. */
  cellphone: string;
  /** The dial code with its "+". */
  cellphone_country_code: string;
  gender?: 'M' | 'F' | null;
  date_of_birth?: string | null;
  location_id?: number | null;
  location_name?: string | null;
  image_name?: string | null;
  img_url?: string | null;
  udid?: string;
  badge_url?: string | null;
  /** 1 for a premium member. */
  premium_member: number;
  app_country?: AppCountry;
  medical_aid?: string | null;
  medical_aid_member_number?: string | null;
  /** The businesses for which the user may post and sell. */
  feed_businesses?: FeedBusiness[] | null;
}

/** The `user` in the response of the home navigation. */
export interface UserAccountStatus {
  premium_member: number;
  has_security_pin: number;
  app_country_id: number;
  app_country_name: string;
  app_country_image?: string | null;
}

/** The business whose home screen is shown, and its accent colour. */
export interface NavigationInfo {
  business_id?: number;
  business_name?: string;
  business_image?: string;
  accent_color?: string;
}

/** The application's own branding. Colours start with "#". */
export interface BusinessTheme {
  id: number;
  color_main_hex: string;
  color_secondary_hex: string;
  color_grey_hex: string;
}

/** Decimal degrees: numbers from the device, texts in the default location. */
export interface GeoPoint {
  lat: number | string;
  lng: number | string;
}

export interface Suburb {
  id: number;
  name: string;
}

export interface Town extends Suburb {
  suburbs?: Suburb[];
}

/** Some keyword suggestions have their label in `tag_value` instead of `name`. */
export interface KeywordTag {
  id: number;
  name?: string;
  tag_value?: string;
}

/** A keyword or town that was chosen in a filter, as the list returned it. */
export type FilterTag = KeywordTag | Town;
