/*
 * Serves a fixed list of three subscriptions, one page at a time. The list is the same for each
 * user and isn't kept in the platform state, so buying or cancelling doesn't affect it.
 */
import type { UserSubscription } from '#/features/wallet/records';
import { paginate } from '../../answers';
import type { Feature } from '../../platform';

/**
 * The first amount is text and the others are numbers. Code that calculates with them must accept
 * both forms.
 */
const subscriptions: UserSubscription[] = [
  {
    id: 1,
    name: 'Premium Membership',
    business_name: 'Velmo',
    description: 'More Querl$ and a WIN game with each payment',
    image_name: 'cards-premium',
    amount: '49.00',
    duration: 30,
    type: 'RECURRING',
  },
  {
    id: 2,
    name: 'Two loaves of farm bread and a dozen eggs on every Saturday morning',
    business_name: 'Bakery am Markt',
    description: 'Fetched at the counter before noon',
    image_name: 'food-bread',
    amount: 180,
    duration: 30,
    type: 'RECURRING',
  },
  {
    id: 3,
    name: 'Day pass',
    business_name: 'Kalahari Tours',
    description: 'All trips of one day',
    image_name: 'places-kalahari',
    amount: 350,
    duration: 1,
    type: 'ONCE_OFF',
  },
];

export const userSubscriptions: Feature = platform => {
  platform.get('/api/subscription/user/get', request => ({ data: paginate(subscriptions, request) }));
};
