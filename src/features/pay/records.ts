import type { CheckoutCartRow } from '#/features/checkout';

type Flag = boolean | 0 | 1;

export interface MerchantDetail {
  business_id: number;
  /** The row's own id; a scanned merchant has none. */
  id?: number;
  name: string;
  image_logo_name?: string | null;
  /** Colours come without their "#"; none at all may also be the text "null". */
  color_main_hex?: string | null;
  color_secondary_hex?: string | null;
  has_payment?: Flag;
  has_payment_reference?: Flag;
  has_cashback?: Flag;
  has_shop?: Flag;
  is_shop_open_now?: Flag;
  has_navigation_group?: Flag;
  navigation_group_id?: number | null;
}

export interface MerchantPaymentInfoRequest {
  business_id: number;
  /** A text only where it reads as no number: the platform says what is wrong with it. */
  amount: number | string;
  /** Cash that the merchant hands out on top. */
  cashback: number | string | null;
  reference: string | null;
}

/** A payment that the platform has priced. */
export interface MerchantPaymentInfo {
  data: {
    /** The platform decides how the merchant is paid. */
    product_type: 'merchant_payment' | 'pay_merchant_direct';
    id: number;
    amount: number | string;
  };
  checkout: CheckoutCartRow[];
}

export interface QrScanRequest {
  qr_code: string;
  business_id: number;
}

/** What a scanned code stands for. Later versions of the platform may know more types. */
export type QrScanResult =
  | { type: 'LINK'; data: string }
  | { type: 'MESSAGE'; data: string }
  | { type: 'PAYMENT'; data: MerchantPaymentInfo }
  | { type: 'BUSINESS'; data: MerchantDetail };

/** How many coins a business gets is up to the platform. */
export interface BusinessGiftRequest {
  business_id: number;
  app_name: string;
  app_id: number;
}

export interface ParkingLocation {
  id: number;
  name: string;
  image_name?: string | null;
  locationGuid: string;
}

export interface ParkingTicket {
  data: {
    ticket_number: number | string;
    /** Shown as it comes. */
    entry_date_time: string;
    amount: number | string;
    paid: boolean;
    location_guid: string;
  };
  checkout: CheckoutCartRow[];
}

/** A payment by card. It comes without an id. */
export interface CardTransaction {
  /** Its place in the history. */
  id: string;
  description: string;
  date: string;
  /** Shown as it comes. */
  amount: string;
}

/** A way to buy coins, in the platform's own words. */
interface BuyMethod {
  cost: string;
  processing_time: string;
}

export interface BuyQuerlMethods {
  card: BuyMethod;
  other: (BuyMethod & { name: string; message: string })[];
}

/** A card that the platform knows and the user has linked: for a library, a gym, a school. */
export interface UserIdentifier {
  id: number;
  /** Full address. */
  image?: string | null;
  name: string;
  /** What is printed on it. */
  code: string;
  date: string;
  type: string;
}

/** The parts of the pay screen, by the numbers that its callers use. */
export const PayTab = { scanner: 0, merchants: 1, parking: 2 } as const;
export type PayTab = (typeof PayTab)[keyof typeof PayTab];

declare module '#/core/router' {
  interface SceneParams {
    pay: {
      selectedPayTab?: number;
      /** The business whose merchants and parking locations show. */
      app_id_value?: number | string;
      /** Shows the home tab, as the user left it; absent where the pay screen stands by itself. */
      handleSelectedTab?: (tab: 0, wallet: null, appId: null, payTab: 1) => void;
    };
  }
}
