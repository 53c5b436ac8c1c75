import type { TimeLeft } from '#/core/formats/countdown';
import { formatPrice, readAmount } from '#/core/formats/money';
import { cdnUrl } from '#/core/platform/cdnUrl';
import { amountOf, sameId } from '#/core/platform/read';
import type { FeedMedia } from '#/features/feed';
import type { MarketplaceListing } from './records';

type Listing = MarketplaceListing;

/** The file name or address of a picture. For a video it is the first frame. */
export const posterOf = ({ type, url, name }: FeedMedia): string =>
  type === 'VIDEO' ? cdnUrl(name, { kind: 'video', extension: '.jpg' }) : name || url;

/** The picture of a listing in a list: the marked cover, or else the first photo or video. */
export function coverOf({ media }: Pick<Listing, 'media'>): string | undefined {
  const cover = media.find(item => item.default === 1) ?? media[0];
  return cover && posterOf(cover);
}

/** Whether the listing has an end time with a countdown. */
export const isTimed = ({ isRaffle, isAuction }: Pick<Listing, 'isRaffle' | 'isAuction'>): boolean =>
  isRaffle || isAuction;

/** "2d:5h:13m:9s" without the parts that are zero. The colon belongs to its part: one day is "1d:". */
export const clockText = ({ days, hours, minutes, seconds }: TimeLeft): string =>
  [days && `${days}d:`, hours && `${hours}h:`, minutes && `${minutes}m:`, seconds && `${seconds}s`]
    .filter(Boolean)
    .join('');

export type Badge = 'RAFFLE SALE' | 'AUCTION' | 'FOR SALE' | 'FOR RENT';

export function badgeOf({ isRaffle, isAuction, typeGroupName, typeData }: Listing): Badge | undefined {
  if (isRaffle) return 'RAFFLE SALE';
  if (isAuction) return 'AUCTION';
  if (typeGroupName !== 'PROPERTY') return undefined;
  if (typeData?.forSale) return 'FOR SALE';
  return typeData?.forRent ? 'FOR RENT' : undefined;
}

export type Fact = 'Transmission' | 'Fuel' | 'Year' | 'Bedrooms' | 'Garages' | 'Bathrooms';

/** Only the first letter of a word fits into the circle. */
const initialOf = (word: string) => word.charAt(0) || 'N/A';

/** The most important facts about a car or a property. */
export function factsOf({ typeGroupName, typeData }: Listing): [fact: Fact, text: string][] {
  if (!typeData) return [];
  const { transmissionType, fuelType, yearRegistered, bedrooms, garages, bathrooms } = typeData;
  if (typeGroupName === 'CAR')
    return [
      ['Transmission', initialOf(transmissionType)],
      ['Fuel', initialOf(fuelType)],
      ['Year', yearRegistered],
    ];
  if (typeGroupName === 'PROPERTY')
    return [
      ['Bedrooms', bedrooms],
      ['Garages', garages],
      ['Bathrooms', bathrooms],
    ];
  return [];
}

/** How many tickets are left and sold; undefined if the listing isn't a raffle. */
export function ticketsOf({ typeGroupName, typeData }: Listing): { left: string; sold: string } | undefined {
  if (typeGroupName !== 'RAFFLE' || !typeData) return undefined;
  const { raffleTicketsRemaining: left, raffleTicketsTotal: total } = typeData;
  return { left: `${left}/${total} Tickets left`, sold: `${Math.max(0, total - left)}/${total}` };
}

/**
 * The main action for a listing, besides sharing it. The poster pays the fee or has no such action; others
 * buy or bid, and may also call and chat.
 */
export type Offer = 'fee' | 'nothing' | 'tickets' | 'product' | 'bid';

export function offerOf(listing: Listing, userId: number | undefined): Offer {
  const { isPending, chatChannelId, typeGroupName, isBusiness, isAuction, isRaffle, acceptBuy } = listing;
  if (isPending) return 'fee';
  if (sameId(chatChannelId, userId)) return 'nothing';
  const isProduct = !['PROPERTY', 'CAR'].includes(typeGroupName) && isBusiness && !isAuction;
  const isOnTickets = (typeGroupName === 'RAFFLE' && acceptBuy) || (isRaffle && isAuction);
  if (!isProduct && !isOnTickets) return 'bid';
  return isRaffle ? 'tickets' : 'product';
}

/** Why a bid can't be placed; empty if it can. */
export function bidProblem(text: string, { minimumBid }: Pick<Listing, 'minimumBid'>): string {
  const amount = readAmount(text) ?? 0;
  // Prices on the page have commas, so users may write their bid the same way.
  if (!amount && /\d,\d/.test(text)) return 'Please enter your bid without commas, like 1000';
  if (amount <= 0) return 'Please enter bid amount';
  return amount < minimumBid
    ? `Bid amount must be greater than or equal to minimum bid (${formatPrice(minimumBid)})`
    : '';
}

/** The error message for a number of tickets, which has to be a whole number of at least 1. */
export const quantityProblem = (text: string): string =>
  /^\d+$/.test(text.trim()) && Number(text) > 0 ? '' : 'Please enter raffle quantity';

export const withBid =
  (amount: number) =>
  (listing: Listing): Listing =>
    amount > listing.currentBid ? { ...listing, currentBid: amount } : listing;

export const priceOf = ({ retailPrice }: Listing): number => amountOf(retailPrice);
