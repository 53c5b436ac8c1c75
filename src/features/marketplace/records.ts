import type { CheckoutCartRow } from '#/features/checkout';
import type { FeedItem, FeedMedia } from '#/features/feed';

/** A listing as the feed lists it. */
export type ListingItem = FeedItem<'MARKETPLACE', MarketplaceListing>;

export interface MarketplaceListing {
  id: number;
  name: string;
  description: string;
  /** The user who has posted it. */
  posterId: number | string | null;
  /** A person or a business. */
  posterName: string;
  /** The full address of the poster's picture. */
  posterImageUrl: string;
  /** Its stored name. */
  posterImageName: string;
  media: FeedMedia[];
  /** As the platform writes it: "1,250.00". Of a raffle it is the price of a ticket. */
  retailPrice: string;
  /** 0 while nobody has bid. */
  currentBid: number;
  /** 0 where the poster names none. */
  minimumBid: number;
  /** Raffles are marked as auctions as well. */
  isRaffle: boolean;
  isAuction: boolean;
  isBusiness: boolean;
  /** Its fee is unpaid, and nobody else sees it. */
  isPending: boolean;
  isfavourite: boolean;
  /** When a raffle or an auction ends, in milliseconds; 0 where it isn't known. */
  endDate: number;
  /** "RAFFLE", "CAR", "PROPERTY" or another one. */
  typeGroupName: string;
  typeData: ListingTypeData | null;
  tagsAsString: string;
  locationAsString: string;
  acceptBid: boolean;
  acceptCall: boolean;
  acceptChat: boolean;
  /** Tickets can be bought. */
  acceptBuy: boolean;
  chatChannelId: number;
  chatChannelType: string;
  phone: string;
  shareLink: string;
}

/** What is told of a raffle, a car or a property; the facts of the others are empty. */
export interface ListingTypeData {
  raffleTicketsRemaining: number;
  raffleTicketsTotal: number;
  transmissionType: string;
  fuelType: string;
  yearRegistered: string;
  bedrooms: string;
  garages: string;
  bathrooms: string;
  forSale: boolean;
  forRent: boolean;
}

/** What the platform has priced: tickets, a product or the fee of a listing. */
export interface ListingCheckoutInfo {
  data: {
    id: number | string;
    product_type: 'listing_raffle_v2' | 'listing_product' | 'listing_once_off_payment';
  };
  checkout: CheckoutCartRow[];
}

declare module '#/core/router' {
  interface SceneParams {
    marketPlace: {
      /** The id of the kind's entry in the tree of categories. */
      selectedMarketplaceType: number;
      /** The business whose marketplace shows. */
      app_id_value?: number | string;
    };
  }
}
