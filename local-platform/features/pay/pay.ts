/*
 * Lets users search merchants, scan codes and pay, and shows a page of codes to try out. A scan
 * gives a typed result: a prepared one for a printed code, or the merchant whose code it is. A
 * payment is checked first and then priced by pricePayment, which saves a quote; once that is
 * paid, its onPaid adds stamps for the user. Merchants live in the platform state, which the seed
 * fills.
 */
import { randomInt } from 'node:crypto';
import { html } from 'hono/html';
import { price } from '#/core/formats/money';
import type { Account } from '#/core/platform/records';
import type { CheckoutCartRow } from '#/features/checkout';
import type { MerchantDetail, MerchantPaymentInfo, QrScanResult } from '#/features/pay/records';
import { page } from '../../pages';
import type { Feature, PlatformState } from '../../platform';
import { address, paginate, refuse } from '../../responses';
import { saveQuote } from '../checkout/checkout';
import { subscriptionName } from '../premium/catalogue';
import { addStamps } from '../wallet/stampCards';
import { seedMerchants } from './merchants';

declare module '../../platform' {
  interface PlatformState {
    merchants: MerchantDetail[];
  }
}

/**
 * The open second member leaves room for a type that the application does not know, such as STAMP.
 */
type ScanResult = QrScanResult | { type: string; data: unknown };

interface PrintedCode {
  code: string;
  says: string;
  /**
   * A function rather than a fixed value, because a payment needs a quote for the user who scans.
   * It runs at each scan.
   */
  resultFor: (state: PlatformState, user: Account) => ScanResult;
}

/** One code of each type, a harmful one, and one of an unknown type. Each merchant has a code as well. */
const printedCodes: PrintedCode[] = [
  {
    code: 'link-opening-hours',
    says: 'Opens a page',
    resultFor: () => ({ type: 'LINK', data: address('/pages/opening-hours') }),
  },
  {
    code: 'message-raffle',
    says: 'Says something',
    resultFor: () => ({ type: 'MESSAGE', data: 'You take part in the raffle. Good luck!' }),
  },
  {
    code: 'payment-breakfast',
    says: 'Asks for a payment',
    resultFor: (state, user) => ({ type: 'PAYMENT', data: priceBreakfast(state, user) }),
  },
  {
    code: 'link-script',
    says: 'A link that must not open',
    resultFor: () => ({ type: 'LINK', data: 'javascript:alert(document.cookie)' }),
  },
  {
    code: 'stamp-card',
    says: 'Something that the application does not know yet',
    resultFor: () => ({ type: 'STAMP', data: null }),
  },
];

export const pay: Feature = platform => {
  platform.seed('merchants', seedMerchants);

  platform.get('/api/app/merchant/v3/list', request => {
    request.number('app_id');
    const search = request.text('search', '').trim().toLowerCase();
    // Generated names end with their town, so a search for rundu also finds merchants by place.
    const found = platform.state.merchants.filter(({ name }) => name.toLowerCase().includes(search));
    return { data: paginate(found, request, 50) };
  });

  platform.post('/api/app/qrscanner', request => {
    request.number('business_id');
    const { state } = platform;
    const code = request.text('qr_code');
    // Printed codes are tried first. None of them starts with merchant-, so they can't hide the
    // code of a merchant.
    const printed = printedCodes.find(known => known.code === code);
    if (printed) return printed.resultFor(state, request.user);
    // Builds the code of each merchant and compares whole texts instead of reading a number out of
    // the scanned code. So merchant-2101 matches, and merchant-02101 does not.
    const merchant = state.merchants.find(({ business_id }) => codeOf(business_id) === code);
    if (!merchant) throw refuse(404, 'This code is not known here.');
    // The merchant's own id is left out of the answer; business_id stays and is what the payment
    // request asks for.
    const { id, ...scanned } = merchant;
    return { type: 'BUSINESS', data: scanned };
  });

  platform.post('/api/wallet/merchant/payment/info', request => {
    const { state } = platform;
    const id = request.number('business_id');
    const merchant = state.merchants.find(({ business_id }) => business_id === id);
    if (!merchant) throw refuse(404, 'There is no such merchant.');
    // All checks from here on throw before pricePayment is called, so a refused payment leaves no
    // quote behind.
    const amount = readSum(request.text('amount'));
    const cash = request.text('cashback', '0');
    // readSum refuses zero, so the text 0, which is also the default, has to be handled before it.
    // Other spellings such as 0.00 do go to readSum and are refused.
    const cashback = cash === '0' ? 0 : readSum(cash);
    if (cashback && !merchant.has_cashback) throw refuse(422, `${merchant.name} hands out no cash.`);
    const reference = request.text('reference', '');
    return { data: pricePayment(state, request.user, merchant, { amount, cashback, reference }) };
  });

  platform.get('/local/codes', { auth: false }, () => {
    // One merchant is enough as a sample here. It is the first of the seed, Bakery am Markt with
    // the code merchant-2101. The lists are read at each request, so a ticket that has just been
    // paid is shown as paid.
    const [merchant] = platform.state.merchants;
    const codes = [
      ...printedCodes,
      ...(merchant ? [{ code: codeOf(merchant.business_id), says: merchant.name }] : []),
      ...platform.state.parkingTickets.map(({ ticket_number, paid }) => ({
        code: ticket_number,
        says: paid ? 'Parking, paid' : 'Parking',
      })),
      ...platform.state.idCards
        .filter(({ user_id }) => !user_id)
        .map(({ code, name }) => ({ code, says: `${name}, to link as an ID card` })),
      ...[...platform.state.subscriptionCodes].map(([code, id]) => ({
        code,
        says: `Brings "${subscriptionName(id)}"`,
      })),
    ];
    // A code goes into the image path, so it is encoded there; the html tag escapes the texts that
    // it inserts.
    return page(
      'Codes to scan',
      codes.map(
        ({ code, says }) =>
          html`<article><img src="/cdn/image/upload/v1/qr-${encodeURIComponent(code)}" width="200" alt=""><br>${says}<br><small>${code}</small></article>`,
      ),
    );
  });
};

/**
 * The single place for the form of a merchant's code, shared by the scanner and the page of codes.
 * Defining it below its users works because the handlers run after the module has loaded.
 */
const codeOf = (businessId: number) => `merchant-${businessId}`;

function readSum(text: string): number {
  const sum = Number(text);
  // Written as a negation so that NaN is refused too: each comparison with NaN is false. The text
  // 12,50 becomes NaN and fails, 12.50 passes. Both limits are excluded, so 0 and 100000 are
  // refused.
  if (!(sum > 0 && sum < 100_000)) throw refuse(422, 'Please enter an amount like 50 or 12.50.');
  return sum;
}

interface Payment {
  amount: number;
  cashback: number;
  reference: string;
}

/** If the merchant has references or cashback, the product has the business id, otherwise a new id. */
function pricePayment(
  state: PlatformState,
  user: Account,
  merchant: MerchantDetail,
  { amount, cashback, reference }: Payment,
): MerchantPaymentInfo {
  const { business_id, name, image_logo_name, has_cashback, has_payment_reference } = merchant;
  // Either flag is enough. Merchant 2102 has both and gets pay_merchant_direct with the id 2102;
  // merchant 2101 has neither and gets merchant_payment with a random id from 1 to 999,999,999.
  const isDirect = Boolean(has_cashback || has_payment_reference);
  const product_type = isDirect ? 'pay_merchant_direct' : 'merchant_payment';
  const id = isDirect ? business_id : randomInt(1, 1e9);
  const rows: CheckoutCartRow[] = [
    { type: 'ITEM', name, amount, desc: reference, image_name: image_logo_name ?? '' },
  ];
  // Cash gets a row of its own, so it counts towards the total but not towards the amount that the
  // merchant is paid.
  if (cashback)
    rows.push({ type: 'ITEM', name: 'Cash for you', amount: cashback, desc: 'Handed out by the merchant' });
  // A direct product has the same id for each payment to a merchant, so the amount, cash and
  // reference go with it to tell what is being paid. For the other kind the spread of false adds
  // nothing.
  const checkout = saveQuote(state, user, {
    product: { type: product_type, id, ...(isDirect && { amount, cashback, reference }) },
    rows,
    // Stamps go to business_id and not to the product's id, which may be random. The message names
    // the amount without the cash.
    onPaid() {
      addStamps(state, business_id, user.id);
      return { message: `${name} has got ${price(user.app_country?.currency_symbol, amount)}.` };
    },
  });
  // The amount returned here leaves out the cash, while the checkout includes it: 12.5 here
  // against a total of 112.5.
  return { data: { product_type, id, amount }, checkout };
}

/**
 * Makes a quote with a fixed price for the printed breakfast code, as a merchant_payment with a
 * new random id at each scan. It has no onPaid, so paying it adds no stamps here. The 138 stands
 * in both the row and the result, and the two must stay equal.
 */
function priceBreakfast(state: PlatformState, user: Account): MerchantPaymentInfo {
  const id = randomInt(1, 1e9);
  const checkout = saveQuote(state, user, {
    product: { type: 'merchant_payment', id },
    rows: [
      {
        type: 'ITEM',
        name: 'Breakfast for two',
        amount: 138,
        desc: 'Bakery am Markt',
        image_name: 'food-breakfast',
      },
    ],
  });
  return { data: { product_type: 'merchant_payment', id, amount: 138 }, checkout };
}
