import type { CheckoutCartRow } from '#/features/checkout';

/** A day of the month, or of the week, on which a subscription is paid. */
export interface DebitDay {
  id: number;
  name: string;
}

/** What a business offers to subscribers. Most texts are the platform's own words. */
export interface SubscriptionItem {
  id: number;
  name: string;
  image_name?: string | null;
  /** The business, by its name. */
  business: string;
  business_logo?: string | null;
  /** Full address. */
  business_logo_url?: string | null;
  description: string;
  /** Empty for the market's own. */
  currency: string;
  /** As it came. */
  amount: string;
  /** Of time. */
  unit: string;
  recurring: 0 | 1;
  recurring_available_dates: DebitDay[];
  recurring_message: string;
  date_advice: string;
  /** What is wrong with the user's subscription. */
  error: string;
  /** The address of a page. With one, nobody joins without accepting it. */
  terms: string;
  /** The user holds it. */
  subscribed: boolean;
  /** Stands in the place of "Recurring" where it isn't. */
  type: string;
}

/** What can be joined, and what the user holds: the numbers that callers use. */
export const ListKind = { available: 0, mine: 1 } as const;
export type ListKind = (typeof ListKind)[keyof typeof ListKind];

/** A subscription that was priced. */
export interface SubscriptionCartInfo {
  checkout: CheckoutCartRow[];
}

export interface PremiumPackage {
  id: number;
  name: string;
  description: string;
  amount: number | null;
  image_name?: string | null;
}

/** A package that was priced. */
export interface PremiumPaymentInfo {
  checkout: CheckoutCartRow[];
}

/** A subscription that the user holds, as its own page shows it. */
export interface UserSubscriptionDetail {
  image_name?: string | null;
  title: string;
  business: string;
  /** In days. */
  duration: string;
  /** The next day on which it is paid. */
  end_date: string;
  recurring: boolean;
  currency: string;
  amount: string;
}

declare module '#/core/router' {
  interface SceneParams {
    subscriptions: {
      /** The application whose subscriptions show. */
      app_id_value?: number;
      /** Shows this one alone. */
      singleSubscriptionId?: number | string | null;
    };
    SubscriptionDetails: {
      /** The user's subscription; the scene loads the rest by its `id`. */
      data?: { id: number };
    };
  }
}
