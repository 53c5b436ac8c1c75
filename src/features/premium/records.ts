import type { CheckoutCartRow } from '#/features/checkout';

/** A day of the month, or of the week, on which a subscription is paid. */
export interface DebitDay {
  id: number;
  name: string;
}

/** A subscription that a business offers. Most texts are shown as the platform sends them. */
export interface SubscriptionItem {
  id: number;
  name: string;
  image_name?: string | null;
  /** The name of the business. */
  business: string;
  business_logo?: string | null;
  /** The complete URL. */
  business_logo_url?: string | null;
  description: string;
  /** Empty if the price is in the market's own currency. */
  currency: string;
  /** The price as the platform sends it. */
  amount: string;
  /** The billing period, such as "per month". */
  unit: string;
  recurring: 0 | 1;
  recurring_available_dates: DebitDay[];
  recurring_message: string;
  date_advice: string;
  /** A problem with the user's subscription, such as a failed debit; empty if there is none. */
  error: string;
  /** The URL of the terms, which the user has to accept before joining; empty if there are none. */
  terms: string;
  /** Whether the user has this subscription. */
  subscribed: boolean;
  /** Shown in place of "Recurring" if the subscription isn't recurring. */
  type: string;
}

/** The two lists of subscriptions: those the user can join, and the user's own. */
export const ListKind = { available: 0, mine: 1 } as const;
export type ListKind = (typeof ListKind)[keyof typeof ListKind];

/** The price of a subscription, as rows for checkout. */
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

/** The price of a package, as rows for checkout. */
export interface PremiumPaymentInfo {
  checkout: CheckoutCartRow[];
}

/** One of the user's subscriptions, as its details scene shows it. */
export interface UserSubscriptionDetail {
  image_name?: string | null;
  title: string;
  business: string;
  /** In days. */
  duration: string;
  /** The next billing date. */
  end_date: string;
  recurring: boolean;
  currency: string;
  amount: string;
}

declare module '#/core/navigation/router' {
  interface SceneParams {
    subscriptions: {
      /** The business whose subscriptions are shown; by default the app's own. */
      app_id_value?: number;
      /** Shows only the subscription with this id. */
      singleSubscriptionId?: number | string | null;
    };
    SubscriptionDetails: {
      /** The user's subscription; the scene loads the rest by its `id`. */
      data?: { id: number };
    };
  }
}
