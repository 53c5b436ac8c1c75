/*
 * Lets users browse voucher offers, get them free, by payment or as a gift, and later show and
 * redeem them. Offers and held vouchers live in the platform state. A free offer becomes a held
 * voucher at once through `give`, while one with a price first becomes a checkout quote whose
 * `onPaid` callback calls `give`. The lists of held vouchers, the code pictures and the claims go
 * through `unclaimedOf`, so a single rule decides which vouchers a user can still use.
 */
import { randomUUID } from 'node:crypto';
import type { Account } from '#/core/platform/records';
import type { CheckoutCartRow } from '#/features/checkout';
import type { UserVoucher } from '#/features/wallet/records';
import { demoUsers } from '../../demoUsers';
import type { Feature, PlatformState } from '../../platform';
import type { PlatformRequest } from '../../request';
import { address, paginate, refuse } from '../../responses';
import { wallClock } from '../../wallClock';
import { saveQuote } from '../checkout/checkout';
import { categories, type Family, type Offer, seedOffers } from './offers';

/**
 * The stored form of a voucher. `sent` takes out the code, the holder and the claim flag before a
 * voucher goes into a list.
 */
interface HeldVoucher extends UserVoucher {
  /** Id of the user who holds the voucher or, after a gift, the phone number of the receiver. */
  holder: number | string;
  business_id: number;
  offer_id: number;
  /** The content of the voucher's QR code, which the business scans. */
  code: string;
  is_claimed: boolean;
}

declare module '../../platform' {
  interface PlatformState {
    offers: Offer[];
    /**
     * Newest first. The length of this list gives the next voucher its id, so claimed vouchers
     * stay in it; removing entries would make ids repeat.
     */
    heldVouchers: HeldVoucher[];
  }
}

/** Business id of the platform itself, which lists the offers of all businesses. */
const EVERYBODY = 1716;

const { selma } = demoUsers;

export const vouchers: Feature = platform => {
  platform.seed('offers', ({ merchants }) => seedOffers(merchants));
  platform.seed('heldVouchers', ({ offers }) => {
    // A price of 0 or none means that the offer is free, here as in the grab route.
    const paid = offers.filter(({ value_now }) => value_now);
    const gifts = paid.filter(({ is_gift }) => is_gift);
    // The index is both place and age: index 3 gets id 9004 and was created three days ago, so the
    // list starts with the newest. A gift among the first four paid offers occurs twice, under
    // different ids.
    const first = [...gifts.slice(0, 8), ...paid.slice(0, 4)].map((offer, index) =>
      held(offer, selma.id, index, index),
    );
    // One voucher has no value of its own, like an invitation.
    return first.map((voucher, index) => (index === 7 ? { ...voucher, value_nad: 0 } : voucher));
  });

  const list = (request: PlatformRequest<Account, '/:business/:family'>, category?: number) => {
    const family = familyOf(request.params.family);
    const business = request.number('business');
    // The three conditions must all hold. Without a category in the path `category` is undefined
    // and doesn't narrow the result.
    const found = platform.state.offers.filter(
      offer =>
        offer.family === family &&
        (business === EVERYBODY || offer.business_id === business) &&
        (category === undefined || offer.category_id === category),
    );
    // A property of the user, not of the offer, but it is copied into each offer of the page.
    const is_user_premium = request.user.premium_member === 1;
    return {
      data: paginate(
        found.map(offer => ({ ...offer, is_user_premium })),
        request,
      ),
    };
  };
  const LIST = '/api/grabvoucher/category/voucherstypelist/:business/:family';
  platform.get(LIST, request => list(request));
  platform.get(`${LIST}/:category`, request => list(request, request.number('category')));

  platform.get('/api/grabvoucher/categories/get', request => {
    request.number('app_id');
    return { data: categories[familyOf(request.text('type'))] };
  });

  platform.get('/api/grabvoucher/grab/:id', request => {
    const { state } = platform;
    const { user } = request;
    const offer = state.offers.find(({ id }) => id === request.number('id'));
    if (!offer) throw refuse(404, 'There is no such voucher.');
    // The premium check comes before the price check, so other users don't even get a quote for a
    // premium offer.
    if (offer.is_premium && !user.premium_member) throw refuse(403, 'This voucher is for premium members.');
    // Nothing is handed over yet. This return also skips the check for duplicates below, so a paid
    // offer can be bought repeatedly.
    if (offer.value_now) return { type: 'PAID', message: 'Please pay for it.', data: quote(offer, user) };
    // Redeemed and expired vouchers count too, so a user gets each free offer only once.
    if (state.heldVouchers.some(({ offer_id, holder }) => offer_id === offer.id && holder === user.id))
      throw refuse(422, 'You have grabbed this voucher already.');
    give(state, offer, user.id);
    return { type: 'FREE', message: `${offer.name} is yours. You find it under "Mine".` };
  });

  // Saves what is to be paid and what happens afterwards, and returns the rows for the checkout.
  // `offer` and `user` stay available to `onPaid`, which runs later.
  function quote(offer: Offer, user: Account): CheckoutCartRow[] {
    const product_type = offer.is_gift ? 'GIFTVOUCHER' : 'GRABVOUCHER';
    const [item, ...rows] = saveQuote(platform.state, user, {
      product: { type: offer.is_gift ? 'giftvoucher' : 'grabvoucher', id: offer.id },
      rows: [
        {
          type: 'ITEM',
          name: offer.name,
          desc: offer.business_name,
          amount: offer.value_now,
          image_name: offer.image_name ?? '',
        },
      ],
      onPaid({ cellphone, message }) {
        // The type of the holder tells the two cases apart later: a string is a phone number, a
        // number is a user id. `String` keeps a number typed for a gift from being taken for an
        // id.
        const holder = offer.is_gift ? String(cellphone) : user.id;
        give(platform.state, offer, holder);
        if (typeof holder === 'number')
          return { message: `${offer.name} is yours. You find it under "Mine".` };
        platform.sendMessage(
          holder,
          `${user.name} gives you "${offer.name}" from ${offer.business_name}: ${message}`,
        );
        return { message: `Your gift is on its way to ${holder}.` };
      },
    });
    // The first returned row is taken as the item, and only this row gets the product type.
    return [{ ...item, product_type } as CheckoutCartRow, ...rows];
  }

  platform.get('/api/user-voucher/get/all/unclaimed', ({ user }) => ({
    data: unclaimedOf(platform.state, user).map(sent),
  }));

  platform.post('/api/user-voucher/get/business/unclaimed', request => {
    const business = request.number('business_id');
    const here = unclaimedOf(platform.state, request.user).filter(
      ({ business_id }) => business_id === business,
    );
    return { data: here.map(sent) };
  });

  platform.get('/api/user-voucher/get/qr/:id', request => {
    // A redeemed or expired voucher is refused here, so its code can't be shown again.
    const { code } = unclaimed(platform.state, request.user, request.number('id'));
    return { data: address(`/cdn/image/upload/v1/qr-${code}`) };
  });

  platform.post('/api/user-voucher/claim', request => {
    for (const field of ['app_id', 'app_name']) request.text(field);
    const voucher = unclaimed(platform.state, request.user, request.number('user_voucher_id'));
    // `unclaimed` returns the stored object itself, not a copy, so this changes the state. A
    // second claim no longer finds the voucher and gets a 422.
    voucher.is_claimed = true;
    return { message: `${voucher.name} is redeemed.` };
  });
};

function familyOf(text: string): Family {
  // `hasOwn` ignores inherited names. With `in`, a text such as "toString" would pass as a family.
  if (!Object.hasOwn(categories, text)) throw refuse(404, 'There are no such vouchers.');
  return text as Family;
}

/**
 * Id of the voucher at place 0. The others count up from here.
 */
const FIRST = 9001;

/**
 * Adds a voucher at the front. The old length is the new place: after 12 vouchers with ids 9001 to
 * 9012 the next one gets 9013.
 */
function give(state: PlatformState, offer: Offer, holder: HeldVoucher['holder']) {
  const { heldVouchers } = state;
  state.heldVouchers = [held(offer, holder, heldVouchers.length), ...heldVouchers];
}

/** `age` in days. */
function held(offer: Offer, holder: HeldVoucher['holder'], place: number, age = 0): HeldVoucher {
  return {
    id: FIRST + place,
    holder,
    offer_id: offer.id,
    business_id: offer.business_id,
    code: randomUUID(),
    is_claimed: false,
    name: offer.name,
    business_name: offer.business_name,
    business_image_name: offer.image_name,
    image_name: offer.image_cover_name,
    short_detail: offer.short_detail,
    detail: offer.detail,
    created_at: wallClock(Date.now() - age * 86_400_000),
    expire_date: offer.end_date,
    value_nad: offer.value_was,
    discount: offer.discount,
    is_feature: offer.is_feature,
  };
}

/** Phone numbers can be typed with or without dial code, and with blanks, dashes or a leading zero. */
function hasNumber({ cellphone, cellphone_country_code }: Account, typed: string): boolean {
  // With code "+49" and number "170555", the typed "+49 (0)170-555" becomes "490170555" and
  // matches through the last prefix, "490". The number must match in full, not just at its end.
  const digits = typed.replace(/\D/g, '');
  const dialCode = cellphone_country_code.slice(1);
  return ['', '0', dialCode, `00${dialCode}`, `${dialCode}0`].some(start => digits === start + cellphone);
}

/**
 * Selects vouchers of this user that are neither redeemed nor expired. Gifts are matched by phone
 * number at each request, so the receiver needs no account when the gift is sent.
 */
const unclaimedOf = ({ heldVouchers }: PlatformState, user: Account) =>
  heldVouchers.filter(
    ({ holder, is_claimed, expire_date }) =>
      (typeof holder === 'number' ? holder === user.id : hasNumber(user, holder)) &&
      !is_claimed &&
      expire_date > wallClock(Date.now()),
  );

/** Lists don't contain the code. A separate request returns its picture. */
const sent = ({ code, holder, is_claimed, ...voucher }: HeldVoucher): UserVoucher => voucher;

/**
 * Finds one usable voucher by id. An unknown id and the voucher of another user get the same
 * refusal as a redeemed one.
 */
function unclaimed(state: PlatformState, user: Account, voucherId: number): HeldVoucher {
  const voucher = unclaimedOf(state, user).find(({ id }) => id === voucherId);
  if (!voucher) throw refuse(422, 'This voucher was redeemed or has expired.');
  return voucher;
}
