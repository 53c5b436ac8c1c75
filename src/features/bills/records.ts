import type { CheckoutCartRow } from '#/features/checkout';

/** What the platform asks for a bill. */
export interface VasCheckoutInfo {
  checkout: CheckoutCartRow[];
  /** The platform's own record of it. */
  data?: object | null;
}

export interface AirtimeVoucher {
  code: string;
  /** The operator, by the name that its tab shows. */
  group: string;
  desc: string;
  price: number | string;
  message?: string | null;
  image_name?: string | null;
}

/** A prepaid meter. Water meters have the same form. */
export interface ElectricityAccount {
  name: string;
  meter: string;
}

export interface DstvAccount {
  name: string;
  customerno: string;
  accounts: DstvAccountItem[];
}

/** What a customer of satellite TV can pay for. */
export interface DstvAccountItem {
  image_name?: string | null;
  cart_name: string;
  amount: number | string;
  status?: string;
  description?: string;
  currentAmount?: number | string;
  number?: number | string;
}

/** The answer to the number of a meter or a smart card; there may be no account for it. */
export interface AccountAnswer<Account> {
  data: { data: Account | null };
}
