import type { CheckoutCartRow } from './records';

type Id = number | string;

interface VoucherPurchase {
  product: { voucher_id: Id };
}

/** What checkout has to know of a purchase beside its title and its cart. */
interface Purchases {
  airtime: { product: { code: Id } };
  airtimetopup: { phoneNumber: string };
  dstv: {
    product: {
      currentAmount?: Id;
      description?: string;
      number?: Id;
      status?: Id;
      /** As typed: a smart card's number or a customer's. */
      accountNumber: string;
    };
  };
  elecwater: { product: { meter: Id } };
  grabvoucher: VoucherPurchase;
  querlsvoucher: VoucherPurchase;
  giftvoucher: {
    product: { voucher_id: Id; cellphone: string; message: string; user_id: number | null };
  };
  merchant_payment: { product: { id: Id } };
  parking: { product: { location_guid: string; ticket_number: Id } };
  pay_merchant_direct: {
    product: { amount: Id };
    merchantBusinessId: number;
    cashback?: Id | null;
    reference?: string | null;
  };
  ecommerce: { cartId: number };
  ecommerceV2: { cartId: number };
  subscription: { product: { id: Id }; selected_date_id?: { id: Id } | null };
  listing_raffle_v2: { product: { id: Id }; raffleQuantity: Id };
  listing_product: { product: { id: Id } | { id: Id; quantity: number }[] };
  listing_once_off_payment: { product: { id: Id } };
  lotto: { product: object };
}

export type CheckoutProductType = keyof Purchases;

interface Common<Type> {
  title: string;
  productType: Type;
  /** The platform's record of what is bought. */
  product?: unknown;
  cart: CheckoutCartRow[];
}

type ParamsOf<Type extends CheckoutProductType> = Common<Type> & Purchases[Type];

export type CheckoutSceneParams = { [Type in CheckoutProductType]: ParamsOf<Type> }[CheckoutProductType];
