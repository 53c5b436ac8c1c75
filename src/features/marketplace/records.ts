import type { CheckoutCartRow } from '#/features/checkout';
import type { FeedItem, FeedMedia } from '#/features/feed';

/** A listing as an entry of the feed. */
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
  /** The file name of the poster's picture. */
  posterImageName: string;
  media: FeedMedia[];
  /** As the platform formats it: "1,250.00". For a raffle it is the price of one ticket. */
  retailPrice: string;
  /** 0 while nobody has bid. */
  currentBid: number;
  /** 0 if the poster has set none. */
  minimumBid: number;
  /** Raffles are marked as auctions as well. */
  isRaffle: boolean;
  isAuction: boolean;
  isBusiness: boolean;
  /** The fee is unpaid, so nobody but the poster sees the listing. */
  isPending: boolean;
  isfavourite: boolean;
  /** When a raffle or an auction ends, in milliseconds; 0 if unknown. */
  endDate: number;
  /** "RAFFLE", "CAR", "PROPERTY" or another one. */
  typeGroupName: string;
  typeData: ListingTypeData | null;
  tagsAsString: string;
  locationAsString: string;
  acceptBid: boolean;
  acceptCall: boolean;
  acceptChat: boolean;
  /** Whether tickets can be bought. */
  acceptBuy: boolean;
  chatChannelId: number;
  chatChannelType: string;
  phone: string;
  shareLink: string;
}

/** The facts about a raffle, a car or a property. Facts that don't apply are empty. */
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

/** The priced purchase that checkout opens with: tickets, a product or the fee of a listing. */
export interface ListingCheckoutInfo {
  data: {
    id: number | string;
    product_type: 'listing_raffle_v2' | 'listing_product' | 'listing_once_off_payment';
  };
  checkout: CheckoutCartRow[];
}

declare module '#/core/navigation/router' {
  interface SceneParams {
    marketPlace: {
      /** The marketplace's type: the id of its entry in the category tree. */
      selectedMarketplaceType: number;
      /** The business whose marketplace is shown. */
      app_id_value?: number | string;
    };
  }
}
