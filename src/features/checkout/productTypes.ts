import { toCents } from '#/core/formats/money';
import { textOf } from '#/core/platform/read';
import type { CheckoutCartRow } from './records';

type Id = number | string;

interface VoucherPurchase {
  product: { voucher_id: Id };
}

/** The parameters that checkout needs for each product type, besides the title and the cart. */
interface Purchases {
  airtime: { product: { code: Id } };
  airtimetopup: { phoneNumber: string };
  dstv: {
    product: {
      currentAmount?: Id;
      description?: string;
      number?: Id;
      status?: Id;
      /** A smart card number or a customer number, whichever the user typed. */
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
  /** The platform's record of the product. */
  product?: unknown;
  cart: CheckoutCartRow[];
  /** Key of the form draft behind this purchase; the draft is cleared once the purchase is paid. */
  draft?: string;
}

type ParamsOf<Type extends CheckoutProductType> = Common<Type> & Purchases[Type];

export type CheckoutSceneParams = { [Type in CheckoutProductType]: ParamsOf<Type> }[CheckoutProductType];

/** The offer that users without a premium membership see. */
interface Upsell {
  title: string;
  description: string;
}

/** Describes the purchase in the pay request. The platform looks up the price by it. */
export type CheckoutProductParam = object;

interface ProductEntry<Params> {
  describe: (params: Params) => CheckoutProductParam;
  /** The phone, meter or card number that receives the purchase. */
  recipient?: (params: Params) => Id;
  /** Replaces the general offer. */
  upsell?: Upsell;
}

const CASHBACK = 'Receive up to 30% Querl$ cashback and a Premium WIN Game.';
const WIN_GAME = 'Receive a Premium WIN Game each time you pay.';

// Keep the titles as they are: they differ in capital letters, and some end with a space.
const earn: Upsell = { title: 'GO Premium, Earn Querl$', description: CASHBACK };
const win: Upsell = { title: 'Go Premium, Win Airtime', description: WIN_GAME };

const byId = ({ product }: { product: { id: Id } }) => ({ id: product.id });
const byCart = ({ cartId }: { cartId: number }) => ({ id: cartId });
const byVoucher = ({ product }: VoucherPurchase) => ({ id: product.voucher_id });

const productTypes: { [Type in CheckoutProductType]: ProductEntry<ParamsOf<Type>> } = {
  airtime: { describe: ({ product }) => ({ id: product.code }), upsell: earn },
  airtimetopup: {
    describe: ({ phoneNumber }) => ({ cellphone: phoneNumber }),
    recipient: ({ phoneNumber }) => phoneNumber,
    upsell: earn,
  },
  dstv: {
    describe: ({ product: { currentAmount, description, number, status, accountNumber } }) => ({
      currentAmount,
      description,
      number,
      status,
      customerno: accountNumber,
      smartcardno: accountNumber,
    }),
    recipient: ({ product }) => product.accountNumber,
    upsell: win,
  },
  elecwater: {
    describe: ({ product }) => ({ meterno: product.meter }),
    recipient: ({ product }) => product.meter,
    upsell: win,
  },
  grabvoucher: { describe: byVoucher },
  querlsvoucher: { describe: byVoucher },
  giftvoucher: {
    describe: ({ product: { voucher_id: id, cellphone, message, user_id } }) => ({
      id,
      cellphone,
      message,
      user_id,
    }),
    recipient: ({ product }) => product.cellphone,
  },
  merchant_payment: { describe: byId, upsell: win },
  parking: {
    describe: ({ product }) => ({ location_id: product.location_guid, ticket_id: product.ticket_number }),
    upsell: { title: 'Go Premium, Win Querl$ ', description: WIN_GAME },
  },
  pay_merchant_direct: {
    describe: ({ merchantBusinessId, product, cashback, reference }) => ({
      id: merchantBusinessId,
      amount: product.amount,
      cashback: Number(cashback ?? 0),
      reference: reference || undefined,
    }),
    upsell: win,
  },
  ecommerce: { describe: byCart, upsell: { ...earn, title: 'Go Premium, Earn Querl$' } },
  ecommerceV2: { describe: byCart, upsell: { ...earn, title: 'Go Premium, Earn Querl$' } },
  subscription: {
    describe: ({ product, selected_date_id }) => ({ id: product.id, date_id: selected_date_id?.id }),
  },
  listing_raffle_v2: {
    describe: ({ product, raffleQuantity }) => ({ id: product.id, quantity: raffleQuantity }),
  },
  listing_product: {
    describe: ({ product }) => (Array.isArray(product) ? { products: product } : { id: product.id }),
    upsell: earn,
  },
  listing_once_off_payment: {
    describe: byId,
    upsell: { title: 'GO Premium, List for FREE', description: 'Never pay for an ad again.' },
  },
  lotto: { describe: ({ product }) => product },
};

/** Undefined for product types that this version of the app doesn't know. */
const entryOf = ({ productType }: CheckoutSceneParams) =>
  (Object.hasOwn(productTypes, productType) ? productTypes[productType] : undefined) as
    | ProductEntry<CheckoutSceneParams>
    | undefined;

export function getProductParam(params: CheckoutSceneParams): [CheckoutProductParam | null] {
  const entry = entryOf(params);
  if (!entry) return [null];
  const description = entry.describe(params);
  return [params.productType === 'lotto' ? description : { type: params.productType, ...description }];
}

/** The phone, meter or card number that receives the purchase; empty if there is none. */
export const recipientOf = (params: CheckoutSceneParams): string =>
  textOf(entryOf(params)?.recipient?.(params));

/** Names a purchase in messages, because the user may already be looking at another one. */
export function subjectOf(purchase: CheckoutSceneParams, amount: string): string {
  const [item, ...more] = purchase.cart.filter(({ type }) => type === 'ITEM');
  return [purchase.title, recipientOf(purchase) || (!more.length && item?.name), amount]
    .filter(Boolean)
    .join(', ');
}

/**
 * The same for every attempt to pay for the same things, even if the cart was requested again, or the merchant
 * was scanned the first time and chosen from the list the second time.
 */
export function getPurchaseKey(purchase: CheckoutSceneParams): string {
  const { productType, cart } = purchase;
  const items = cart.filter(({ type }) => type === 'ITEM').map(({ name }) => name);
  const total = cart.find(({ type }) => type === 'TOTAL');
  return [productType, recipientOf(purchase), ...items, toCents(total?.amount)].join(' ');
}

/** Further product types that the platform may send. They are needed only to choose the offer. */
const otherUpsells = new Map<string, Upsell>([
  ['listing_raffle', earn],
  ['voucher', { ...earn, title: 'GO Premium, Earn Querl$ ' }],
]);

export const upsellFor = (params: CheckoutSceneParams): Upsell =>
  entryOf(params)?.upsell ??
  otherUpsells.get(params.productType) ?? {
    title: 'Go Premium, Earn Querl$ ',
    description: params.title === 'Lotto' ? CASHBACK : 'Receive more $$$ when you pay!',
  };
