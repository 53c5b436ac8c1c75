/*
 * Keeps loyalty cards on which payments at a business collect stamps. A card is stored once for
 * all users, with the stamps of each user in a map, and `sentTo` turns it into the view of one
 * user. `addStamps` changes that map in place, so the next list shows the new count. The lists
 * differ only in the condition by which they pick cards.
 */
import type { Account } from '#/core/platform/records';
import type { LoyaltyCard } from '#/features/wallet/records';
import { demoUsers } from '../../demoUsers';
import type { Feature, PlatformState } from '../../platform';
import { refuse } from '../../responses';
import { categories } from './offers';

interface StampCard extends Omit<LoyaltyCard, 'id' | 'user_scan_count'> {
  /**
   * Used to pick the cards and to add stamps; like the category and the map, it isn't sent.
   */
  business_id: number;
  category_id: number;
  /** By user id. */
  stamps: Map<number, number>;
}

declare module '../../platform' {
  interface PlatformState {
    stampCards: StampCard[];
  }
}

/** Business id of the platform itself, which lists the cards of all businesses. */
const EVERYBODY = 1716;

/** Sample cards. `place` is the index of the merchant, and `ofSelma` the number of stamps that Selma has. */
const cards: [
  place: number,
  name: string,
  stamps: number,
  ofSelma: number,
  category: number,
  picture: string,
][] = [
  [0, 'Your tenth loaf is free', 10, 7, 1, 'food-bread'],
  [1, 'Five tours, one for a friend', 5, 0, 4, 'places-dunes'],
  [2, 'Collect baskets', 20, 13, 2, 'shops-baskets'],
  [3, 'Park nine times, the tenth is on us', 9, 9, 2, 'shops-mall'],
  [4, 'Paint by numbers', 6, 2, 5, 'shops-tools'],
  [5, 'The book club of everybody who reads more than one novel a month', 12, 4, 2, 'shops-books'],
  [7, 'Every fourth cut half price', 4, 1, 3, 'people-hair'],
  [10, 'Burger card', 8, 0, 1, 'food-burger'],
];

export const stampCards: Feature = platform => {
  // Reads the merchants and offers from the state, so both must be there before the cards are
  // seeded.
  platform.seed('stampCards', ({ merchants, offers }) =>
    cards.flatMap(([place, name, scan_quantity, ofSelma, category_id, image_cover_name], index) => {
      const merchant = merchants[place];
      // `flatMap` drops the card when there is no merchant at that place.
      if (!merchant) return [];
      // A user without stamps gets no entry in the map, not an entry of 0, because the list of a
      // user's own cards goes by `has`. Two of the eight samples have 0 for Selma and are missing
      // from that list.
      return {
        name,
        short_detail: merchant.name,
        detail: `One stamp for each payment at ${merchant.name}. The full card is redeemed at the till.`,
        image_name: merchant.image_logo_name,
        image_cover_name,
        is_feature: index === 2 ? 1 : 0,
        is_premium: index === 5 ? 1 : 0,
        scan_quantity,
        exclusive_reward: index === 0 ? offers.find(offer => offer.exclusive_reward)?.exclusive_reward : null,
        business_id: merchant.business_id,
        category_id,
        stamps: new Map(ofSelma ? [[demoUsers.selma.id, ofSelma]] : []),
      };
    }),
  );

  const list = (user: Account, isWanted: (card: StampCard) => boolean) => ({
    obj: platform.state.stampCards.filter(isWanted).map(sentTo(user)),
  });
  // Takes the business first and returns the condition for a card, so that the route with a
  // category can add its own test to it.
  const isOf = (business: number) => (card: StampCard) =>
    business === EVERYBODY || card.business_id === business;

  const LIST = '/api/loyalty/scan/getloyaltylistwithuser/:business';
  platform.get(LIST, request => list(request.user, isOf(request.number('business'))));
  platform.get(`${LIST}/:category`, request => {
    const ofBusiness = isOf(request.number('business'));
    const category = request.number('category');
    // The category is compared by id, 1 to 5, and not by its index as in the deals of the offers.
    return list(request.user, card => ofBusiness(card) && card.category_id === category);
  });

  platform.get('/api/loyalty/getloyaltylist/peruser', ({ user }) =>
    list(user, ({ stamps }) => stamps.has(user.id)),
  );

  platform.get('/api/loyalty/categories/get', request => {
    // Only 0 or something that isn't a number is refused. Any other application gets the same
    // categories.
    if (!request.number('app_id')) throw refuse(422, 'There is no such application.');
    return { data: categories.GRABVOUCHER };
  });
};

/**
 * Splits off the three internal fields; the map would turn into an empty object in JSON. A user
 * who has no stamp on the card gets `null` as the count.
 */
const sentTo =
  (user: Account) =>
  ({ business_id, category_id, stamps, ...card }: StampCard) => ({
    ...card,
    user_scan_count: stamps.get(user.id) ?? null,
  });

/** The cards of one business, as its page in the directory shows them. */
export const stampCardsOf = ({ stampCards }: PlatformState, businessId: number, user: Account) =>
  stampCards.filter(({ business_id }) => business_id === businessId).map(sentTo(user)) as LoyaltyCard[];

/** Adds a stamp for a payment to each card of the business that isn't full yet. */
export function addStamps({ stampCards }: PlatformState, businessId: number, userId: number) {
  // The first payment starts from 0 and creates the user's entry, which also puts the card among
  // the user's own. The minimum keeps a full card as it is: with 9 of 9 stamps, a further payment
  // gives min(9, 10) = 9.
  for (const { business_id, scan_quantity, stamps } of stampCards)
    if (business_id === businessId)
      stamps.set(userId, Math.min(scan_quantity, (stamps.get(userId) ?? 0) + 1));
}
