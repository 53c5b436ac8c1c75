import type { CheckoutCartRow } from '#/features/checkout';

type Flag = boolean | 0 | 1;

export interface MerchantDetail {
  business_id: number;
  /** Id of the list row; a scanned merchant has none. */
  id?: number;
  name: string;
  image_logo_name?: string | null;
  /** Colours have no "#". A missing colour may also be the text "null". */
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
  /** A text for scanned merchants, or if it isn't a number: the platform then says what is wrong. */
  amount: number | string;
  /** Cash that the merchant hands out in addition. */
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

/** Contains no amount: the platform decides how many coins the business gets. */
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
    /** Shown exactly as the platform sends it. */
    entry_date_time: string;
    amount: number | string;
    paid: boolean;
    location_guid: string;
  };
  checkout: CheckoutCartRow[];
}

/** A payment by card. The platform sends no id for it. */
export interface CardTransaction {
  /** Made on the device from the position in the history. */
  id: string;
  description: string;
  date: string;
  /** Shown exactly as the platform sends it. */
  amount: string;
}

/** A way to buy coins, described in texts by the platform. */
interface BuyMethod {
  cost: string;
  processing_time: string;
}

export interface BuyQuerlMethods {
  card: BuyMethod;
  other: (BuyMethod & { name: string; message: string })[];
}

/** An ID card that the user has linked, for example of a library, a gym or a school. */
export interface UserIdentifier {
  id: number;
  /** A full URL. */
  image?: string | null;
  name: string;
  /** The code printed on the card. */
  code: string;
  date: string;
  type: string;
}

/** The tabs of the pay scene, with the numbers that callers pass. */
export const PayTab = { scanner: 0, merchants: 1, parking: 2 } as const;
export type PayTab = (typeof PayTab)[keyof typeof PayTab];

declare module '#/core/navigation/router' {
  interface SceneParams {
    pay: {
      selectedPayTab?: number;
      /** The business whose merchants and parking locations are shown. */
      app_id_value?: number | string;
      /** Switches to the home tab without a reload. Undefined if the scene isn't a tab of "main". */
      handleSelectedTab?: (tab: 0, wallet: null, appId: null, payTab: 1) => void;
    };
  }
}
