/*
 * Offers one ready-made purchase for each product type, so that checkout can be opened without the
 * feature that sells it. samplePurchase stores a quote with the fields that the pay request will
 * send, and returns the parameters that open checkout, with the cart in them. The payment itself
 * then runs through checkout.ts like any other.
 */
import type { Account } from '#/core/platform/records';
import type { CheckoutProductType, CheckoutSceneParams } from '#/features/checkout';
import type { Receipt } from '#/features/checkout/records';
import type { Feature, PlatformState } from '../../platform';
import { refuse } from '../../responses';
import { saveQuote } from './checkout';

/**
 * Picks the checkout parameters of one product type out of the union, so that a sample with the
 * wrong fields doesn't compile.
 */
type ParamsOf<Type> = Extract<CheckoutSceneParams, { productType: Type }>;

/**
 * Both parts describe the same purchase, often under different names: the meter of electricity is
 * sent as meterno. If `sent` differs from the real pay request in a single field, the quote isn't
 * found and the payment is refused.
 */
interface Sample<Type> {
  /** The parameters that the selling feature passes to checkout. */
  params: Omit<ParamsOf<Type>, 'productType' | 'cart'>;
  /** The product fields of the pay request. */
  sent: Record<string, unknown>;
  /**
   * Without a receipt the buyer gets the general thanks and no data. Otherwise the message is
   * split off, and the rest, such as the code to copy, becomes the data.
   */
  receipt?: Receipt;
}

const voucher = { voucher_id: 812 };
/**
 * The null matches a pay request that leaves user_id out, since quotes compare both as empty.
 */
const gift = { cellphone: '812345678', message: 'Happy birthday!', user_id: null };
const dstv = { currentAmount: 459, description: 'Compact', number: '1042', status: 'OPEN' };
/**
 * The nested lines are compared as JSON, so the numbers must come back in the same order.
 */
const ticket = { type: 'lotto', id: 'L-55', lines: [[3, 9, 14, 22, 31]] };

/** One purchase of each type, to try checkout without the feature that sells it. */
const samples: { [Type in CheckoutProductType]: Sample<Type> } = {
  airtime: {
    params: { title: 'Airtime & Data', product: { code: 'AWEH-30' } },
    sent: { id: 'AWEH-30' },
    receipt: { message: 'Your recharge code is 8841 2207 1953.', copy: '884122071953' },
  },
  airtimetopup: {
    params: { title: 'Airtime Topup', phoneNumber: '0811234567' },
    sent: { cellphone: '0811234567' },
  },
  dstv: {
    params: { title: 'DStv', product: { ...dstv, accountNumber: '4021557' } },
    sent: { ...dstv, customerno: '4021557', smartcardno: '4021557' },
  },
  elecwater: {
    params: { title: 'Electricity', product: { meter: '07123456789' } },
    sent: { meterno: '07123456789' },
    receipt: {
      message: 'Your token is 5521 0093 4471 8820 1365. Enter it on your meter.',
      copy: '55210093447188201365',
      share: 'Electricity token: 5521 0093 4471 8820 1365',
      redeem: { number: '+264 81 000 1234', message: 'LOAD 5521 0093 & more' },
    },
  },
  grabvoucher: { params: { title: 'Grab Voucher', product: voucher }, sent: { id: 812 } },
  querlsvoucher: { params: { title: 'Grab Voucher', product: voucher }, sent: { id: 812 } },
  giftvoucher: {
    params: { title: 'Grab Voucher', product: { ...voucher, ...gift } },
    sent: { id: 812, ...gift },
  },
  merchant_payment: { params: { title: 'Make Payment', product: { id: 5120 } }, sent: { id: 5120 } },
  parking: {
    params: { title: 'Pay Parking', product: { location_guid: 'post-street', ticket_number: 'A17' } },
    sent: { location_id: 'post-street', ticket_id: 'A17' },
  },
  pay_merchant_direct: {
    params: {
      title: 'Pay Merchant',
      product: { amount: 50 },
      merchantBusinessId: 2101,
      cashback: '25',
      reference: 'Table 4',
    },
    sent: { id: 2101, amount: 50, cashback: 25, reference: 'Table 4' },
  },
  ecommerce: { params: { title: 'Shop', cartId: 77 }, sent: { id: 77 } },
  ecommerceV2: { params: { title: 'Shop', cartId: 78 }, sent: { id: 78 } },
  subscription: {
    params: { title: 'Premium Membership', product: { id: 31 }, selected_date_id: { id: 2 } },
    sent: { id: 31, date_id: 2 },
  },
  listing_raffle_v2: {
    params: { title: 'MarketPlace Direct', product: { id: 640 }, raffleQuantity: '3' },
    sent: { id: 640, quantity: 3 },
  },
  listing_product: {
    params: { title: 'Products', product: [{ id: 11, quantity: 2 }] },
    sent: { products: [{ id: 11, quantity: 2 }] },
  },
  listing_once_off_payment: { params: { title: 'PAY LISTING', product: { id: 90 } }, sent: { id: 90 } },
  lotto: { params: { title: 'Lotto', product: ticket }, sent: ticket },
};

/**
 * The type of `samples` demands an entry for each product type, so this list is complete.
 */
export const sampleTypes = Object.keys(samples) as CheckoutProductType[];

export const samplePurchases: Feature = platform => {
  platform.get('/local/purchases', { auth: false }, () => sampleTypes);

  platform.post('/local/purchases/:type', request => {
    const { type } = request.params;
    // A plain lookup would also find inherited names such as "constructor".
    if (!Object.hasOwn(samples, type)) throw refuse(404, 'There is no such product type.');
    return samplePurchase(platform.state, request.user, type as CheckoutProductType);
  });
};

/** Prices a sample purchase and returns the parameters for checkout. */
export function samplePurchase(state: PlatformState, user: Account, type: CheckoutProductType) {
  const { params, sent, receipt } = samples[type];
  // The type comes last in the product, so it wins over a type inside `sent`. It also keeps
  // samples with equal fields apart, such as the two vouchers sent as id 812. The items add up to
  // 19.90 + 0.2 = 20.1, which the pay request has to name, and the fee brings the total to 21.6.
  // The reward doesn't count. Asking for the same sample again replaces its quote, so it can be
  // bought again.
  const cart = saveQuote(state, user, {
    product: { ...sent, type },
    rows: [
      { type: 'ITEM', name: params.title, desc: type, amount: '19.90', image_name: `shops-${type}` },
      { type: 'ITEM', name: 'Second item', desc: type, amount: 0.2, image_name: 'food-bread' },
      { type: 'FEE', name: 'Service fee', desc: 'For every purchase', amount: 1.5, image_name: 'cards-fee' },
      { type: 'REWARD', name: 'Querl$', desc: 'Cashback', spend_limit: 50, image_name: 'cards-coins' },
    ],
    onPaid: () => receipt,
  });
  // The cast is needed because TypeScript can't tell that these params belong to this type.
  return { ...params, productType: type, cart } as CheckoutSceneParams;
}
