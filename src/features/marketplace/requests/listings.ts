import { defineOperation, isNotRefused, isStatusOk } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { onlyRefusals } from '#/core/forms/useRemoteToggle';
import { notify } from '#/core/notices/notify';
import { api, type Token } from '#/core/platform/api';
import { type Path, path } from '#/core/platform/path';
import { listOf, numberOf, textOf } from '#/core/platform/read';
import type { KeywordTag, Town } from '#/core/platform/records';
import { readCart } from '#/features/checkout/slices/readCart';
import { defineFeedReads } from '#/features/feed/requests/reads';
import { readCategories } from '#/features/feed/slices/feed';
import type { ListingCheckoutInfo, MarketplaceListing } from '../records';
import { readItem, readListing } from './readListing';

type Id = number | string;

/** The category tree for marketplaces. The feed's request would replace the post categories in the store. */
export const getCategories = defineOperation({
  type: 'GET_MARKETPLACE_CATEGORIES',
  request: (ownerId: Id | null, token: Token) =>
    api.get(path`/api/marketplacefeed/categories`, token, { app_id: ownerId }),
  pick: readCategories,
  notice: 'alert',
});

export const { getPage: getListings, search: searchListings } = defineFeedReads({
  name: 'LISTINGS',
  type: 'MARKETPLACE',
  read: readItem,
});

const detail = {
  request: (id: number, token: Token) => api.get(path`/api/marketplace/listing/${id}`, token),
  accept: isNotRefused,
  pick: (body: { data: MarketplaceListing }) => readListing(body.data),
};

export const getListingDetail = defineOperation({ type: 'GET_LISTING_DETAIL', ...detail, notice: 'alert' });

/** Reads a listing again, for example after a lost response. The caller reports failures. */
export const rereadListing = defineOperation({ type: 'REREAD_LISTING', ...detail, notice: 'none' });

/** Turns a listing's heart on or off. Resolves with the listing's id. */
export const toggleFavourite = defineOperation({
  type: 'TOGGLE_LISTING_FAVOURITE',
  request: (listing_id: number, token: Token) =>
    api.post(path`/api/marketplace/listing/favourite`, token, { listing_id }),
  pick: (body: { data: Id }) => numberOf(body.data),
  notice: onlyRefusals(message => notify.alert('Error', message)),
});

interface Bid {
  listing_id: number;
  user_id?: number;
  amount: string;
}

/** The caller reports the outcome: after a lost response the bid may have been placed. */
export const addBid = defineOperation({
  type: 'ADD_BID',
  request: (bid: Bid, token: Token) => api.charge(path`/api/listing/bid`, token, bid),
  pick: (body: { message?: string }) => textOf(body.message),
  notice: 'none',
});

/** Defines a request that prices a purchase for checkout. */
const defineQuote = <Purchase extends unknown[]>(type: string, address: (...purchase: Purchase) => Path) =>
  defineOperation({
    type,
    request: (token: Token, ...purchase: Purchase) => api.get(address(...purchase), token),
    pick: (body, _token: Token, ..._purchase: Purchase): ListingCheckoutInfo => {
      const { data, checkout }: ListingCheckoutInfo = body.data;
      if (!data?.product_type) throw new TypeError('The purchase names no product');
      return { data, checkout: readCart(checkout) };
    },
    notice: 'alert',
  });

export const buyTickets = defineQuote(
  'BUY_RAFFLE_TICKETS',
  (id: number, businessId: Id, price: number, quantity: number) =>
    path`/api/marketplace/listing/v3/raffle/buy/${id}/${businessId}/${price}/${quantity}`,
);

export const buyProduct = defineQuote(
  'BUY_LISTED_PRODUCT',
  (id: number, businessId: Id, price: number) =>
    path`/api/marketplace/listing/v2/product/buy/${id}/${businessId}/${price}`,
);

export const payListing = defineQuote(
  'PAY_LISTING',
  (id: number, businessId: Id) => path`/api/marketplace/listing/v2/add/pay/${id}/${businessId}`,
);

export const getKeywords = defineOperation({
  type: 'GET_LISTING_KEYWORDS',
  request: (text: string, token: Token) =>
    api.get(path`/api/marketplace/listing/search/keywords/${text}`, token),
  pick: (body: { data?: KeywordTag[] }) => listOf(body.data),
  accept: isStatusOk,
  onlyNewest: true,
  notice: 'alert',
});

/** The towns of Namibia, where all listings are. */
export const getTowns = defineOperation({
  type: 'GET_MARKETPLACE_TOWNS',
  request: (token: Token) => api.get(path`/api/location/cities/get/by-country/129`, token),
  accept: isNotRefused,
  pick: (body: { obj: Town[] }) => wholeList(body.obj).rows,
  notice: 'alert',
});

interface ChoiceRow {
  id: Id;
  value?: string | null;
  name?: string | null;
  description?: string | null;
}

/** Loads the items of a choice. Their label is the field `shown`, or else the value or the name. */
const loadChoices = defineOperation({
  type: 'GET_LISTING_CHOICES',
  request: (address: Path, _shown: keyof ChoiceRow, token: Token) => api.get(address, token),
  accept: isNotRefused,
  pick: (body: { data?: ChoiceRow[] | null }, _address, shown) =>
    listOf(body.data).map(row => ({ id: row.id, name: textOf(row[shown] || row.value || row.name) })),
  notice: 'alert',
});

export const getChoices =
  (address: Path, shown: 'value' | 'description' = 'value') =>
  (token: Token) =>
    loadChoices(address, shown, token);

/** The fee as the platform formats it. */
export const getListingFee = defineOperation({
  type: 'GET_LISTING_FEE',
  request: (appId: Id, token: Token) => api.get(path`/api/marketplace/listing/businessfee/${appId}`, token),
  accept: isNotRefused,
  pick: (body: { data?: Id | null }) => textOf(body.data),
  // After a failure the button is shown without the fee.
  notice: 'none',
});
