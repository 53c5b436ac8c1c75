import { serverTime } from '#/core/formats/serverTime';
import { amountOf, isOff, isOn, numberOf, textOf } from '#/core/platform/read';
import { type FeedRow, readMedia } from '#/features/feed/requests/readPost';
import type { ListingItem, ListingTypeData, MarketplaceListing } from '../records';

type Loose<Data> = { [Key in keyof Data]?: unknown };

function instantOf(time: unknown): number {
  const text = textOf(time);
  return (text && serverTime(text).valueOf()) || 0;
}

/** If there are no facts, some servers send an empty list. */
function readTypeData(data: unknown): ListingTypeData | null {
  if (!data || typeof data !== 'object' || Array.isArray(data)) return null;
  const facts: Loose<ListingTypeData> = data;
  return {
    raffleTicketsRemaining: amountOf(facts.raffleTicketsRemaining),
    raffleTicketsTotal: amountOf(facts.raffleTicketsTotal),
    transmissionType: textOf(facts.transmissionType),
    fuelType: textOf(facts.fuelType),
    yearRegistered: textOf(facts.yearRegistered),
    bedrooms: textOf(facts.bedrooms),
    garages: textOf(facts.garages),
    bathrooms: textOf(facts.bathrooms),
    forSale: isOn(facts.forSale),
    forRent: isOn(facts.forRent),
  };
}

/** For a row of a list, pass the row's id: it is the id of the listing, which the data may not contain. */
export function readListing(listing: Loose<MarketplaceListing>, id = listing.id): MarketplaceListing {
  return {
    id: numberOf(id),
    name: textOf(listing.name),
    description: textOf(listing.description),
    posterId: textOf(listing.posterId) || null,
    posterName: textOf(listing.posterName),
    posterImageUrl: textOf(listing.posterImageUrl),
    posterImageName: textOf(listing.posterImageName),
    media: readMedia(listing.media),
    retailPrice: textOf(listing.retailPrice),
    currentBid: amountOf(listing.currentBid),
    minimumBid: amountOf(listing.minimumBid),
    isRaffle: isOn(listing.isRaffle),
    isAuction: isOn(listing.isAuction),
    isBusiness: Boolean(listing.isBusiness) && !isOff(listing.isBusiness),
    isPending: isOn(listing.isPending),
    isfavourite: Boolean(listing.isfavourite) && !isOff(listing.isfavourite),
    endDate: instantOf(listing.endDate),
    typeGroupName: textOf(listing.typeGroupName),
    typeData: readTypeData(listing.typeData),
    tagsAsString: textOf(listing.tagsAsString),
    locationAsString: textOf(listing.locationAsString),
    acceptBid: !isOff(listing.acceptBid),
    acceptCall: !isOff(listing.acceptCall),
    acceptChat: !isOff(listing.acceptChat),
    acceptBuy: isOn(listing.acceptBuy),
    chatChannelId: amountOf(listing.chatChannelId),
    chatChannelType: textOf(listing.chatChannelType),
    phone: textOf(listing.phone),
    shareLink: textOf(listing.shareLink),
  };
}

export const readItem = ({ id, data }: FeedRow): ListingItem => ({
  id: numberOf(id),
  type: 'MARKETPLACE',
  data: readListing(data as Loose<MarketplaceListing>, id),
});
