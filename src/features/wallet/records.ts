import type { CheckoutCartRow } from '#/features/checkout';

/** Lists show what is marked with 1; no other value counts, not even true. */
type Mark = 0 | 1;

/** A coloured strip above a voucher or a stamp card. */
export interface ExclusiveReward {
  /** Colours come as six digits without their "#". */
  hex_color_background: string;
  /** Of the text. */
  hex_color_name: string;
  description: string;
  /** The only picture that is stored with its extension. */
  image_name?: string | null;
}

/** What a business offers: the user grabs it, or buys it for somebody else. */
export interface OfferVoucher {
  id: number;
  name: string;
  short_detail?: string | null;
  detail?: string | null;
  /** The business. */
  image_name?: string | null;
  image_cover_name?: string | null;
  /** It can be redeemed from one day to the other. */
  created_at: string;
  end_date: string;
  /** Null where the platform has named none. */
  value_was: number | null;
  value_now: number | null;
  /** In percent. */
  discount: number;
  /** The coins that a premium member earns with it. */
  value_premium_save: number | string;
  is_feature: Mark;
  /** For premium members only. */
  is_premium: Mark;
  /** Whether the platform takes who asks for a premium member. */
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
  /** It can be redeemed from one day to the other. */
  created_at: string;
  expire_date: string;
  /** Without a value, no prices are shown. */
  value_nad: number | null;
  /** In percent of the value. */
  discount: number;
  is_feature: Mark;
}

export interface VoucherClaimRequest {
  /** The voucher that the user holds, not the offer that it came from. */
  user_voucher_id: number;
  app_name: string;
  app_id: number;
}

/** Offers to grab, offers to give away, and what the user holds: the numbers that callers use. */
export const VoucherKind = { grab: 1, gift: 2, mine: 3 } as const;
export type VoucherKind = (typeof VoucherKind)[keyof typeof VoucherKind];
export type OfferKind = Exclude<VoucherKind, typeof VoucherKind.mine>;

/** Narrows a list of offers or of stamp cards. */
export interface Category {
  id: number;
  name: string;
}

/** Stamps that a business gives for visits or purchases. The platform counts them. */
export interface LoyaltyCard {
  /** Its place among the cards that came with it. */
  id: number;
  name: string;
  short_detail?: string | null;
  detail?: string | null;
  image_cover_name?: string | null;
  /** The business. */
  image_name?: string | null;
  is_feature: Mark;
  is_premium: Mark;
  /** The stamps that complete the card. */
  scan_quantity: number;
  user_scan_count: number;
  exclusive_reward?: ExclusiveReward | null;
}

/** A contest of a business: who spends enough climbs from level to level, until it ends. */
export interface TieredLoyalty {
  id: number;
  name: string;
  /** Full address. */
  image?: string | null;
  business: { name: string };
  ends_at: string;
  /** In lists: the level that the user is at. */
  level?: number;
  description?: string | null;
  terms_link?: string | null;
  /** The level that the user is at. */
  current_level_order: number;
  levels: TieredLoyaltyLevel[];
}

export interface TieredLoyaltyLevel {
  id: number;
  order: number;
  completed: boolean;
  current: boolean;
  name: string;
  /** Towards this level alone. */
  spent: number;
  goal: number;
  /** Empty for the business's own. */
  color?: string | null;
  description?: string | null;
  prizes: { name: string; image?: string | null }[];
}

/** What counted towards a campaign. */
export interface TieredLoyaltyTransaction {
  id: string;
  business: { name: string };
  amount: number | null;
  description: string;
  created_at: string;
}

/** A movement of the user's coins. It comes without an id. */
export interface QuerlTransaction {
  /** Its place in the history. */
  id: string;
  /** "DEPOSIT" for what came in; all else went out. */
  type: string;
  description: string;
  created_at: string;
  /** Without a sign. */
  amount: number | null;
}

/** A game that the user may play now, on a page of the platform. */
export interface Game {
  /** "SCRATCH" or "SPIN". Later versions may know more. */
  type: string;
  name: string;
  game_link: string;
}

export interface AvailableGames {
  /** The address of today's game; empty once it is played. */
  daily_game: string;
  my_games: Game[];
}

/** What became of the wish to have a voucher. */
export interface GrabVoucherResult {
  /** "FREE": the user holds it. "PAID": the cart is to be paid. Later versions may know more. */
  type: string;
  message: string;
  /** The first row names what is bought: "GIFTVOUCHER" goes to somebody else. */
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

declare module '#/core/router' {
  interface SceneParams {
    walletPage: {
      /** The tab to start on, counted from 0. */
      showQuerlsTransaction?: number;
    };
    loyalty: {
      /** The business whose stamp cards show. */
      app_id_value?: number;
    };
    CampaignLoyalty: {
      /** The business whose campaigns show. */
      app_id?: number;
    };
    CampaignLoyaltyDetail: { tieredLoyaltyId: number | string };
    CampaignLoyaltyHistory: { tieredLoyaltyId: number | string };
    winMenu: {
      /** The business whose games show. */
      app_id_value?: number;
    };
    vouchers: {
      /** The business whose offers show. */
      app_id_value?: number;
      /** Shows one kind alone. */
      selectedVoucherCategory?: number | null;
    };
  }
}
