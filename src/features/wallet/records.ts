import type { CheckoutCartRow } from '#/features/checkout';

/** 1 means yes. The platform may also send "1"; all its other values mean no, even `true`. */
type Mark = 0 | 1;

/** An extra reward, which shows as a coloured strip above a voucher or stamp card. */
export interface ExclusiveReward {
  /** Six hexadecimal digits without a "#". */
  hex_color_background: string;
  /** The text colour. */
  hex_color_name: string;
  description: string;
  /** The complete name. ".png" is added to the names of the other pictures here. */
  image_name?: string | null;
}

/** A voucher that a business offers. The user grabs it, or buys it for somebody else. */
export interface OfferVoucher {
  id: number;
  name: string;
  short_detail?: string | null;
  detail?: string | null;
  /** The logo of the business. */
  image_name?: string | null;
  image_cover_name?: string | null;
  /** The first day on which it can be redeemed. The next field is the last day. */
  created_at: string;
  end_date: string;
  /** Null if the platform sends no price. */
  value_was: number | null;
  value_now: number | null;
  /** In percent. */
  discount: number;
  /** The coins that a premium member earns with it. */
  value_premium_save: number | string;
  is_feature: Mark;
  /** For premium members only. */
  is_premium: Mark;
  /** Whether the user is a premium member, according to the platform. */
  is_user_premium: boolean;
  exclusive_reward?: ExclusiveReward | null;
}

/** A voucher that the user holds and hasn't redeemed. */
export interface UserVoucher {
  id: number;
  name: string;
  business_name?: string | null;
  business_image_name?: string | null;
  /** The cover picture. */
  image_name?: string | null;
  short_detail?: string | null;
  detail?: string | null;
  /** The first day on which it can be redeemed. The next field is the last day. */
  created_at: string;
  expire_date: string;
  /** If it is null, no prices are shown. */
  value_nad: number | null;
  /** In percent of the value. */
  discount: number;
  is_feature: Mark;
}

export interface VoucherClaimRequest {
  /** The id of the user's voucher, not of the offer that it came from. */
  user_voucher_id: number;
  app_name: string;
  app_id: number;
}

/** The kinds of vouchers: to grab, to give away, and the user's own. Links to the scene use these numbers. */
export const VoucherKind = { grab: 1, gift: 2, mine: 3 } as const;
export type VoucherKind = (typeof VoucherKind)[keyof typeof VoucherKind];
export type OfferKind = Exclude<VoucherKind, typeof VoucherKind.mine>;

/** A filter for offers or for stamp cards. */
export interface Category {
  id: number;
  name: string;
}

/** A stamp card: a business gives stamps for visits or purchases, which the platform counts. */
export interface LoyaltyCard {
  /** The platform sends no id, so this is the position in the response. */
  id: number;
  name: string;
  short_detail?: string | null;
  detail?: string | null;
  image_cover_name?: string | null;
  /** The logo of the business. */
  image_name?: string | null;
  is_feature: Mark;
  is_premium: Mark;
  /** The number of stamps that complete the card. */
  scan_quantity: number;
  user_scan_count: number;
  exclusive_reward?: ExclusiveReward | null;
}

/** A campaign of a business: users who spend enough reach higher levels, until it ends. */
export interface TieredLoyalty {
  id: number;
  name: string;
  /** A full URL. */
  image?: string | null;
  business: { name: string };
  ends_at: string;
  /** The user's level. Only lists contain it. */
  level?: number;
  description?: string | null;
  terms_link?: string | null;
  /** The `order` of the user's level. */
  current_level_order: number;
  levels: TieredLoyaltyLevel[];
}

export interface TieredLoyaltyLevel {
  id: number;
  order: number;
  completed: boolean;
  current: boolean;
  name: string;
  /** What the user has spent towards this level alone. */
  spent: number;
  goal: number;
  /** If it is empty, the colour of the business is used. */
  color?: string | null;
  description?: string | null;
  prizes: { name: string; image?: string | null }[];
}

/** A payment that counted towards a campaign. */
export interface TieredLoyaltyTransaction {
  id: string;
  business: { name: string };
  amount: number | null;
  description: string;
  created_at: string;
}

/** A transaction of the user's coins. */
export interface QuerlTransaction {
  /** The platform sends no id, so this is made from the position in the history. */
  id: string;
  /** "DEPOSIT" for coins that were received. All other types are expenses. */
  type: string;
  description: string;
  created_at: string;
  /** Never negative, even for expenses. */
  amount: number | null;
}

/** A game that the user can play now, on a web page of the platform. */
export interface Game {
  /** "SCRATCH" or "SPIN". The platform may add further types. */
  type: string;
  name: string;
  game_link: string;
}

export interface AvailableGames {
  /** The URL of today's game; empty once it has been played. */
  daily_game: string;
  my_games: Game[];
}

/** The response when the user grabs a voucher. */
export interface GrabVoucherResult {
  /** "FREE": the user has the voucher. "PAID": the cart must be paid first. The platform may add types. */
  type: string;
  message: string;
  /** The cart. If the voucher is for somebody else, the `product_type` of the first row is "GIFTVOUCHER". */
  data: (CheckoutCartRow & { product_type?: string })[];
}

/** One of the user's own subscriptions, to the platform or to a business. */
export interface UserSubscription {
  id: number;
  name: string;
  business_name: string;
  description: string;
  image_name?: string | null;
  amount: number | string;
  /** In days. */
  duration: number | string;
  /** "ONCE_OFF" for those that end by themselves. */
  type: string;
}

declare module '#/core/navigation/router' {
  interface SceneParams {
    walletPage: {
      /** The tab to start on, counted from 0. */
      showQuerlsTransaction?: number;
    };
    loyalty: {
      /** The business whose stamp cards are shown. */
      app_id_value?: number;
    };
    CampaignLoyalty: {
      /** The business whose campaigns are shown. */
      app_id?: number;
    };
    CampaignLoyaltyDetail: { tieredLoyaltyId: number | string };
    CampaignLoyaltyHistory: { tieredLoyaltyId: number | string };
    winMenu: {
      /** The business whose games are shown. */
      app_id_value?: number;
    };
    vouchers: {
      /** The business whose offers are shown. */
      app_id_value?: number;
      /** If it is set, the scene shows only this kind, without tabs. */
      selectedVoucherCategory?: number | null;
    };
  }
}
