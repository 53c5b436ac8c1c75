/*
 * Sells vouchers, packages, airtime, electricity, water and TV subscriptions. A cart route checks
 * what is asked for and gives `saveQuote` the product, the rows to show and an `onPaid` function.
 * Whatever a purchase brings about, such as making a token or storing a number, is done in
 * `onPaid`, so asking for a price has no such effect. The numbers paid for are kept in
 * `paidNumbers`, which the history route reads.
 */
import { randomInt } from 'node:crypto';
import { price, sum } from '#/core/formats/money';
import type { Account } from '#/core/platform/records';
import { demoUsers } from '../../demoUsers';
import type { Feature, PlatformState } from '../../platform';
import { refuse } from '../../responses';
import { saveQuote } from '../checkout/checkout';
import { phoneOf } from '../checkout/securityPin';
import { catalogue, packages } from './catalogue';
import { meters, viewers } from './customers';

/** `elec` stands for electricity and water, which share one list of numbers. */
type Service = 'airtime' | 'elec' | 'dstv';

declare module '../../platform' {
  interface PlatformState {
    /** The numbers that each user has paid for, the latest first, by service and user id. */
    paidNumbers: Record<Service, Map<number, string[]>>;
  }
}

const { selma, johannes } = demoUsers;

export const bills: Feature = platform => {
  platform.seed('paidNumbers', () => ({
    airtime: new Map([
      [selma.id, ['0812345678', '0811234567', '0853334444']],
      [johannes.id, ['0812345678']],
    ]),
    elec: new Map([[selma.id, ['04012345678', '20330011']]]),
    dstv: new Map([[selma.id, ['4021557', '70223344778']]]),
  }));

  platform.get('/api/wallet/vas/history/:service', ({ user, params }) => {
    const { paidNumbers } = platform.state;
    // `hasOwn` refuses inherited names such as "constructor" too, which a plain lookup would find.
    // The cast in the next line relies on this check.
    if (!Object.hasOwn(paidNumbers, params.service)) throw refuse(404, 'There is no such service.');
    // A user who hasn't paid for anything in this service has no entry, and gets an empty list.
    return { data: paidNumbers[params.service as Service].get(user.id) ?? [] };
  });

  platform.get('/api/wallet/vas/vouchers', () => ({ data: { data: catalogue, next_page_url: null } }));

  platform.get('/api/wallet/vas/voucher/:code', ({ user, params }) => {
    const voucher = catalogue.find(({ code }) => code === params.code);
    // Status 200, like the other refusals for items that can't be bought: the client reads the
    // reason from the body.
    if (!voucher) throw refuse(200, 'This voucher is no longer sold.');
    // `price` is renamed because the imported formatter has the same name.
    const { code, group, desc, price: amount, image_name } = voucher;
    const checkout = saveQuote(platform.state, user, {
      product: { type: 'airtime', id: code },
      rows: [{ type: 'ITEM', name: desc, desc: group, amount, image_name: image_name ?? '' }],
      onPaid: giveRechargeCode,
    });
    return { data: { checkout, data: voucher } };
  });

  platform.get('/api/wallet/vas/aweh', () => ({ data: packages }));

  platform.get('/api/wallet/vas/aweh/:code', ({ user, params }) => {
    const bundle = packages.find(({ code }) => code === params.code);
    if (!bundle) throw refuse(200, 'This package is no longer sold.');
    const checkout = saveQuote(platform.state, user, {
      product: { type: 'airtime', id: bundle.code },
      rows: [
        {
          type: 'ITEM',
          name: bundle.name,
          desc: `For ${bundle.days} days`,
          amount: bundle.price,
          image_name: 'aweh',
        },
      ],
      onPaid: giveRechargeCode,
    });
    return { data: { checkout, data: bundle } };
  });

  // The price doesn't depend on the phone number, which comes with the payment.
  platform.get('/api/wallet/vas/airtime/:amount', ({ user, params }) => {
    const airtime = readAmount(params.amount);
    // The buyer pays VAT on top: 10 gives 10 + 1.5 = 11.5. The phone still gets 10, which is why
    // `airtime` and `total` stay apart.
    const total = sum([airtime, airtime * VAT]);
    const checkout = saveQuote(platform.state, user, {
      product: { type: 'airtimetopup' },
      rows: [
        {
          type: 'ITEM',
          name: 'Airtime',
          desc: `${money(user, airtime)} and VAT`,
          amount: total,
          image_name: 'airtime',
        },
      ],
      // The number is not part of the quote, so it is taken from the product that comes with the
      // payment. `String` makes it text, as `paidNumbers` holds.
      onPaid({ cellphone }) {
        const number = String(cellphone);
        remember(platform.state, 'airtime', user, number);
        const message = `${number} has got ${money(user, airtime)} of airtime. Reference: ${newCode(12)[1]}.`;
        return { message, share: message };
      },
    });
    return { data: { checkout, data: { amount: airtime, total } } };
  });

  // An unknown meter gives `null` here, since this only looks it up. The cart route below refuses
  // it, because nothing can be sold for it.
  platform.get('/api/wallet/vas/elec/:meter', ({ params }) => ({
    data: { data: meters.find(({ meter }) => meter === params.meter) ?? null },
  }));

  platform.get('/api/wallet/vas/elec/cart/:amount/:meter', ({ user, params }) => {
    const amount = readAmount(params.amount);
    const account = meters.find(({ meter }) => meter === params.meter);
    if (!account) throw refuse(200, 'There is no such meter.');
    const { meter, name, measures } = account;
    // The meter is fixed in the quote, unlike the phone number of a top-up, so `onPaid` uses the
    // one found here.
    const checkout = saveQuote(platform.state, user, {
      product: { type: 'elecwater', meterno: meter },
      rows: [{ type: 'ITEM', name: `${measures} for ${meter}`, desc: name, amount, image_name: measures }],
      onPaid() {
        remember(platform.state, 'elec', user, meter);
        // Made only now, so each payment gets its own token and an unpaid quote never shows one.
        const [token, text] = newCode(20);
        const share = `${measures} token for ${meter}: ${text}`;
        // The token also goes out as a message, so the user still has it after leaving the page
        // with the result.
        platform.sendMessage(phoneOf(user), share);
        return { message: `Your token is ${text}. Enter it on your meter.`, copy: token, share };
      },
    });
    return { data: { checkout, data: account } };
  });

  platform.get('/api/wallet/vas/dstv/:number', ({ params }) => ({
    data: { data: findViewer(params.number) ?? null },
  }));

  platform.get('/api/wallet/vas/dstv/cart/:amount', request => {
    const { user } = request;
    const amount = readAmount(request.params.amount);
    // These two come in the query, not in the path, so they are read with `text`.
    const [number, description] = [request.text('number'), request.text('description')];
    const viewer = findViewer(number);
    const item = viewer?.accounts.find(product => product.description === description);
    // Covers both an unknown number and a known customer without this product. After it, `viewer`
    // and `item` are certain to exist.
    if (!viewer || !item) throw refuse(200, 'This customer has no such product.');
    const checkout = saveQuote(platform.state, user, {
      product: { type: 'dstv', smartcardno: number, description },
      rows: [
        { type: 'ITEM', name: item.cart_name, desc: viewer.name, amount, image_name: item.image_name ?? '' },
      ],
      onPaid() {
        // Stores the number as it was entered, be it the customer number or that of the smartcard.
        // The same customer can therefore be listed under both.
        remember(platform.state, 'dstv', user, number);
        return { message: `${money(user, amount)} are paid for ${item.cart_name}.` };
      },
    });
    return { data: { checkout, data: item } };
  });
};

/**
 * Declared below `bills` but read only inside its handlers, which run after the module has loaded.
 */
const VAT = 0.15;
const MOST = 5000;

const money = (user: Account, amount: number) => price(user.app_country?.currency_symbol, amount);

function readAmount(text: string): number {
  const amount = Number(text);
  // Written as "not above zero" so that it catches `NaN` as well: "ten" and "12,50" become `NaN`,
  // for which `amount <= 0` would be false. An empty text becomes 0 and is refused too.
  if (!(amount > 0)) throw refuse(200, 'Please enter an amount like 50 or 12.50.');
  // Exactly 5000 is still allowed. "Infinity" passes the check above, but is stopped here.
  if (amount > MOST) throw refuse(200, 'You can pay up to 5,000 at a time.');
  return sum([amount]);
}

/** Viewers can be found by their customer number or by the number of their smartcard. */
const findViewer = (number: string) =>
  viewers.find(({ customerno, smartcardno }) => [customerno, smartcardno].includes(number));

/**
 * Puts the number first and removes its earlier place: paying for B when the list is A, B, C gives
 * B, A, C. A new array is stored, so a list that was read before stays as it was.
 */
function remember({ paidNumbers }: PlatformState, service: Service, { id }: Account, number: string) {
  const others = (paidNumbers[service].get(id) ?? []).filter(other => other !== number);
  paidNumbers[service].set(id, [number, ...others]);
}

/** Returns the same digits twice: without spaces to copy, and in groups of four to read. */
function newCode(length: number): [code: string, text: string] {
  // Built as text digit by digit, because a number would lose leading zeros, and 20 digits are
  // more than a JavaScript number can hold exactly.
  const code = Array.from({ length }, () => randomInt(10)).join('');
  // The lookahead adds a space only where another digit follows, so there is none at the end:
  // "123456789012" becomes "1234 5678 9012".
  return [code, code.replace(/\d{4}(?=\d)/g, '$& ')];
}

/**
 * Serves as `onPaid` for both vouchers and packages. It needs nothing from the quote, and as it
 * runs once per call, each call makes a new code of 16 digits. No phone number is involved, so
 * nothing is remembered.
 */
function giveRechargeCode() {
  const [copy, text] = newCode(16);
  return { message: `Your recharge code is ${text}.`, copy };
}
