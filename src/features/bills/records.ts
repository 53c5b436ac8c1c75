import type { CheckoutCartRow } from '#/features/checkout';

/** The price of a bill, as rows for checkout. */
export interface VasCheckoutInfo {
  checkout: CheckoutCartRow[];
  /** The platform's own record of the purchase. */
  data?: object | null;
}

export interface AirtimeVoucher {
  code: string;
  /** The operator's name, the same as on its tab. */
  group: string;
  desc: string;
  price: number | string;
  message?: string | null;
  image_name?: string | null;
}

/** The account of a prepaid meter, for electricity or water. */
export interface ElectricityAccount {
  name: string;
  meter: string;
}

export interface DstvAccount {
  name: string;
  customerno: string;
  accounts: DstvAccountItem[];
}

/** A product that a satellite TV customer can pay for. */
export interface DstvAccountItem {
  image_name?: string | null;
  cart_name: string;
  amount: number | string;
  status?: string;
  description?: string;
  currentAmount?: number | string;
  number?: number | string;
}

/** The response to a meter or smart card number; `data.data` is null if it belongs to no account. */
export interface AccountResponse<Account> {
  data: { data: Account | null };
}
