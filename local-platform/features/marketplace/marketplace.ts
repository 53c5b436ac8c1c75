import { formatPrice, price } from '#/core/formats/money';
import type { Account } from '#/core/platform/records';
import type { Feature, PlatformState } from '../../platform';
import { type PlatformRequest, requireOwnId } from '../../request';
import { address, refuse } from '../../responses';
import { wallClock } from '../../wallClock';
import { channelOfBusiness } from '../chat/starts';
import { saveQuote } from '../checkout/checkout';
import type { FeedEntry } from '../feed/feed';
import { placeName } from '../places/places';
import { type Listing, listingTags, seedListings } from './listings';

declare module '../../platform' {
  interface PlatformState {
    listings: Listing[];
  }
}

/** Price of a private listing for users without a premium membership. */
const FEE = 30;

const listing = '/api/marketplace/listing';

/** Listings are also entries of the feed, next to the posts. */
export const marketplace: Feature = platform => {
  platform.seed('listings', state => {
    const listings = seedListings(state.merchants);
    state.feedEntries.push(...listings.map(entryOf));
    return listings;
  });

  platform.get(`${listing}/businessfee/:app`, () => ({ data: FEE }));

  platform.get(`${listing}/search/keywords/:text`, request => {
    const text = request.text('text').toLowerCase();
    const found = listingTags.filter(({ name }) => name?.toLowerCase().includes(text));
    return { data: found.map(({ id, name }) => ({ id, tag_value: name })) };
  });

  platform.post(`${listing}/favourite`, request => {
    const { id, hearts } = listingFor(platform.state, request, 'listing_id');
    if (!hearts.delete(request.user.id)) hearts.add(request.user.id);
    return { data: id };
  });

  platform.post('/api/listing/bid', request => {
    requireOwnId(request, 'user_id');
    const found = openFor(platform.state, request, 'listing_id');
    const amount = request.number('amount');
    if (found.group === 'RAFFLE') throw refuse(422, 'Tickets have a fixed price.');
    if (amount <= 0 || amount < found.minimumBid)
      throw refuse(422, `The lowest bid is ${formatPrice(found.minimumBid)}.`);
    found.currentBid = Math.max(found.currentBid, amount);
    return {
      message: `Your bid of ${price(request.user.app_country?.currency_symbol, amount)} stands.`,
      data: { listing_id: found.id, amount },
    };
  });

  platform.get(`${listing}/v3/raffle/buy/:id/:business/:price/:quantity`, request => {
    const found = openFor(platform.state, request);
    const quantity = request.number('quantity');
    if (found.group !== 'RAFFLE') throw refuse(422, 'This is no raffle.');
    if (!Number.isInteger(quantity) || quantity < 1) throw refuse(422, 'Please enter raffle quantity');
    return quote(platform.state, request.user, found, quantity);
  });

  platform.get(`${listing}/v2/product/buy/:id/:business/:price`, request => {
    const found = openFor(platform.state, request);
    if (!found.business || found.group === 'AUCTION') throw refuse(422, "This can't be bought here.");
    return quote(platform.state, request.user, found, 1);
  });

  platform.get(`${listing}/v2/add/pay/:id/:business`, request => {
    const found = ownListing(platform.state, request);
    if (!found.isPending) throw refuse(422, 'This listing is paid for.');
    const type = 'listing_once_off_payment' as const;
    const checkout = saveQuote(platform.state, request.user, {
      product: { type, id: found.id },
      rows: [{ type: 'ITEM', name: 'Listing fee', desc: found.name, amount: FEE, image_name: 'icon-tags' }],
      onPaid() {
        found.isPending = false;
        const entry = platform.state.feedEntries.find(({ id }) => id === found.id);
        if (entry) entry.ownerId = undefined;
        return { message: 'Your listing is published.' };
      },
    });
    return { data: { data: { id: found.id, product_type: type }, checkout } };
  });

  platform.post(`${listing}/delete/:id`, request => {
    const { state } = platform;
    const { id } = ownListing(state, request);
    state.listings = state.listings.filter(other => other.id !== id);
    state.feedEntries = state.feedEntries.filter(other => other.id !== id);
    return { message: '' };
  });

  platform.get(`${listing}/:id`, request => {
    // Only lists contain `isfavourite`.
    const { isfavourite: _, ...data } = dataOf(listingFor(platform.state, request), request.user);
    return { data };
  });
};

function listingFor({ listings }: PlatformState, request: PlatformRequest<Account>, field = 'id'): Listing {
  const found = listings.find(({ id }) => id === request.number(field));
  if (!found || (found.isPending && found.poster.id !== request.user.id))
    throw refuse(404, 'There is no such listing.');
  return found;
}

function ownListing(state: PlatformState, request: PlatformRequest<Account>): Listing {
  const found = listingFor(state, request);
  if (found.poster.id !== request.user.id) throw refuse(403, 'This belongs to somebody else.');
  return found;
}

/** Finds a listing for a buyer or bidder. It has to be somebody else's and must not be over. */
function openFor(state: PlatformState, request: PlatformRequest<Account>, field?: string): Listing {
  const found = listingFor(state, request, field);
  if (found.poster.id === request.user.id) throw refuse(422, 'This is your own listing.');
  if (found.endsAt && found.endsAt <= Date.now()) throw refuse(422, 'This is over.');
  return found;
}

function quote(state: PlatformState, user: Account, found: Listing, quantity: number) {
  const { id, name, price, media, left } = found;
  if (quantity > left) throw refuse(422, left ? `There are only ${left} left.` : 'Everything is sold.');
  const isRaffle = found.group === 'RAFFLE';
  const type = isRaffle ? 'listing_raffle_v2' : 'listing_product';
  const checkout = saveQuote(state, user, {
    product: isRaffle ? { type, id, quantity } : { type, id },
    rows: [
      {
        type: 'ITEM',
        name,
        desc: isRaffle ? `Tickets: ${quantity}` : found.business?.name,
        amount: price * quantity,
        image_name: media[0]?.name,
      },
    ],
    onPaid() {
      found.left = Math.max(0, found.left - quantity);
      return { message: isRaffle ? 'Good luck!' : 'Thank you. The seller will call you.' };
    },
  });
  return { data: { data: { id, name, product_type: type }, checkout } };
}

export const entryOf = (found: Listing): FeedEntry => ({
  id: found.id,
  type: 'MARKETPLACE',
  categories: found.categories,
  town: found.town,
  tags: found.tags.map(({ id }) => id),
  words: `${found.name} ${found.description}`,
  ownerId: found.isPending ? found.poster.id : undefined,
  show: user => ({ data: dataOf(found, user) }),
});

const flag = (isSet: boolean) => (isSet ? 1 : 0);

function dataOf(found: Listing, user: Account) {
  const { id, group, poster, business, endsAt } = found;
  const isRaffle = group === 'RAFFLE';
  const picture = business ? business.image_logo_name : poster.image_name;
  return {
    id,
    name: found.name,
    description: found.description,
    posterId: poster.id,
    posterName: business?.name ?? `${poster.name} ${poster.last_name ?? ''}`.trim(),
    posterImageName: picture,
    posterImageUrl: picture && address(`/cdn/image/upload/v1/${picture}`),
    media: found.media,
    retailPrice: formatPrice(found.price),
    currentBid: found.currentBid || null,
    minimumBid: String(found.minimumBid),
    isRaffle: flag(isRaffle),
    isAuction: flag(isRaffle || group === 'AUCTION'),
    isBusiness: flag(Boolean(business)),
    isPending: flag(found.isPending),
    isfavourite: found.hearts.has(user.id),
    endDate: endsAt ? wallClock(endsAt) : null,
    typeGroupName: group,
    typeData: isRaffle
      ? { raffleTicketsRemaining: found.left, raffleTicketsTotal: found.total }
      : found.facts,
    tagsAsString: found.tags.map(({ name }) => name).join(', '),
    locationAsString: placeName(found.town) ?? '',
    acceptBid: flag(found.acceptBid ?? !isRaffle),
    acceptCall: flag(found.acceptCall ?? id % 6 !== 0),
    acceptChat: flag(id % 8 !== 0),
    acceptBuy: flag(isRaffle),
    chatChannelId: business ? channelOfBusiness(business.business_id) : poster.id,
    // For a person, `chatChannelId` is a user id: the application starts the chat with that user.
    chatChannelType: business ? '' : 'USER_ID',
    phone: '+264 81 555 0123',
    shareLink: address(`/#marketplace/${id}`),
  };
}
