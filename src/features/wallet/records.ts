/** A voucher that the user holds and hasn't redeemed. */
export interface UserVoucher {
  id: number;
  name: string;
  business_name?: string;
  business_image_name?: string;
  /** The cover picture. */
  image_name: string;
  short_detail?: string;
  detail?: string;
  /** It can be redeemed from one day to the other. */
  created_at: string;
  expire_date: string;
  /** Without a value, no prices are shown. */
  value_nad: number;
  /** In percent of the value. */
  discount: number;
  /** 1 for those that are listed first. */
  is_feature?: number;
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
  }
}
