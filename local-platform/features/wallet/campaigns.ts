/*
 * Serves campaigns in which a user's payments fill a ladder of levels. The seeds put sample
 * campaigns and payments into the platform state, and `countSpending` adds later payments to the
 * same list. The level a user has reached is stored nowhere: the routes for the primary campaign,
 * the list and a single campaign call `progress`, which adds up the user's payments anew for each
 * request. A new payment therefore shows in the next answer without any further step.
 */
import { html } from 'hono/html';
import { sum } from '#/core/formats/money';
import type { Account } from '#/core/platform/records';
import type { TieredLoyalty, TieredLoyaltyLevel, TieredLoyaltyTransaction } from '#/features/wallet/records';
import { demoUsers } from '../../demoUsers';
import { page } from '../../pages';
import type { Feature, PlatformState } from '../../platform';
import { address, paginate, refuse } from '../../responses';
import { wallClock } from '../../wallClock';

/**
 * The stored row has the owner and the campaign in place of an id, and both are left out again
 * when the rows are sent.
 */
interface Spending extends Omit<TieredLoyaltyTransaction, 'id'> {
  user_id: number;
  campaign_id: number;
}

interface Campaign extends Pick<TieredLoyalty, 'id' | 'name' | 'image' | 'business' | 'description'> {
  /** In milliseconds from the start of the platform; negative for a campaign that is over. */
  lasts: number;
  ends_at: string;
  levels: Pick<TieredLoyaltyLevel, 'id' | 'order' | 'name' | 'goal' | 'color' | 'description' | 'prizes'>[];
}

declare module '../../platform' {
  interface PlatformState {
    campaigns: Campaign[];
    /** Payments that count towards the campaigns, newest first. */
    spendings: Spending[];
  }
}

/** Id of the campaign to which every payment counts. */
const MAIN = 1;
/**
 * The one `app_id` that has campaigns. With any other, the list is empty and the primary route
 * answers 404.
 */
const BUSINESS = 1716;
const PAGE = 5;

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;
const { selma, anil } = demoUsers;

const image = (name: string) => address(`/cdn/image/upload/v1/${name}`);

const prize = (name: string, picture: string) => ({ name, image: image(picture) });

/**
 * All campaigns share this one array, so its objects must not be written to; `progress` copies
 * each level before it adds a user's figures. A goal counts from the end of the level before:
 * Silver is complete after 500 + 1500 = 2000, Gold after 7000 and Legend after 27,000.
 */
const levels: Campaign['levels'] = [
  {
    id: 57,
    order: 1,
    name: 'Bronze',
    goal: 500,
    color: '#B5651D',
    description: 'A warm-up.',
    prizes: [prize('A coffee at any of our fuel stations', 'food-coffee')],
  },
  {
    id: 58,
    order: 2,
    name: 'Silver',
    goal: 1500,
    color: '',
    description:
      'Whoever gets here buys where they live: every baker, butcher and bookshop in town counts. Two prizes are drawn among all who reach this level before the campaign ends, and everybody gets the first one.',
    prizes: [prize('Car wash, inside and out', 'shops-wash'), prize('Dinner for two', 'food-dinner')],
  },
  {
    id: 59,
    order: 3,
    name: 'Gold',
    goal: 5000,
    color: '#EBAA08',
    description: 'For those who never stop.',
    prizes: [
      prize('A weekend at the lodge by the river, with breakfast and a guided walk', 'places-lodge'),
      prize('A full tank every month for a year', 'shops-fuel'),
      prize('Binoculars', 'shops-binoculars'),
      prize('5,000 Querl$', 'cards-coins'),
    ],
  },
  { id: 60, order: 4, name: 'Legend', goal: 20_000, color: '#7A5AC8', description: '', prizes: [] },
];

/**
 * The position of a row gives its campaign the id `MAIN + index`. The main campaign must therefore
 * stay first, or the payments would count towards another one.
 */
const names: [name: string, business: string, lasts: number][] = [
  ['Spend & climb', 'Orvan', 24 * DAY + 7 * 60 * MINUTE],
  ['Bread for a year', 'Bakery am Markt', 45 * MINUTE],
  ['Summer on the dunes', 'Kalahari Tours', 102 * DAY],
  ['Back to school', 'Oryx Bookshop, Port Louis', -2 * DAY],
  [
    'The long way home: a campaign for everybody who drives more than a thousand kilometres',
    'Orvan',
    9 * DAY,
  ],
  ['Read the winter away', 'Baobab Bookshop', 61 * DAY],
  ['Ten markets, ten stamps', 'Craft Centre', 33 * DAY],
  ['Late shopping', 'Kalahari Mall', 5 * DAY],
];

export const campaigns: Feature = platform => {
  platform.seed('campaigns', () =>
    names.map(([name, business, lasts], index) => ({
      id: MAIN + index,
      name,
      business: { name: business },
      image: image(`places-campaign-${index}`),
      description: 'Pay with the application, climb from level to level and collect the prizes of each.',
      lasts,
      ends_at: wallClock(Date.now() + lasts),
      levels,
    })),
  );
  // The rows run from one day old to 25 days old, which keeps each user's own payments newest
  // first; the routes filter by user before they page. The remainders always stay within the small
  // arrays, so the `??` fallbacks never apply. Selma's five amounts add up to 175 and come five
  // times, 875 in all.
  platform.seed('spendings', () => [
    ...Array.from({ length: 25 }, (_, index) => ({
      user_id: selma.id,
      campaign_id: MAIN,
      business: {
        name: ['Bakery am Markt', 'Kalahari Mall', 'Dune Hardware, Keetmanshoop'][index % 3] ?? '',
      },
      amount: [22.5, 32, 35, 38, 47.5][index % 5] ?? 0,
      description: ['Groceries', 'Lunch', 'Parking'][index % 3] ?? '',
      created_at: wallClock(Date.now() - (index + 1) * DAY),
    })),
    {
      user_id: anil.id,
      campaign_id: MAIN,
      business: { name: 'Kalahari Mall' },
      amount: 120,
      description: 'Shoes',
      created_at: wallClock(Date.now() - 3 * DAY),
    },
  ]);

  const LIST = '/api/rewards/loyalties/tiered';

  platform.get(`${LIST}/primary`, request => {
    if (request.number('app_id') !== BUSINESS) throw refuse(404, 'There is no campaign.');
    const { name, levels } = progress(platform.state, request.user, MAIN);
    // Once every level is complete none is current, and the last one is shown instead.
    const level = levels.find(({ current }) => current) ?? levels.at(-1);
    return { data: { name, spent: level?.spent, level } };
  });

  platform.get(LIST, request => {
    const { state } = platform;
    const found = request.number('app_id') === BUSINESS ? state.campaigns : [];
    const rows = found.map(({ id, name, image, business, ends_at }) => {
      // The whole progress is worked out for each row, though only the order of the level is kept.
      const level = progress(state, request.user, id).current_level_order;
      return { id, name, image, business, ends_at, level };
    });
    return { data: { ...paginate(rows, request, PAGE), perPage: PAGE } };
  });

  // An unknown id is refused with 404 inside `progress`.
  platform.get(`${LIST}/:id`, request => ({
    data: progress(platform.state, request.user, request.number('id')),
  }));

  platform.get(`${LIST}/:id/transactions`, request => {
    const id = request.number('id');
    // The filter keeps the order of the state, so the newest payment comes first. An id without a
    // campaign gives an empty page here and no 404, because the campaign itself isn't looked up.
    const rows = platform.state.spendings
      .filter(({ user_id, campaign_id }) => user_id === request.user.id && campaign_id === id)
      .map(({ business, amount, description, created_at }) => ({
        business,
        amount,
        description,
        created_at,
      }));
    return { data: { ...paginate(rows, request, 10), perPage: 10 } };
  });

  platform.get('/pages/campaign-terms', { auth: false }, () =>
    page(
      'Terms of the campaigns',
      html`<p>Every payment with the application counts, on the day it is made.</p>`,
    ),
  );
};

export function countSpending(
  { spendings }: PlatformState,
  user_id: number,
  { business, ...payment }: { amount: number; business: string; description: string },
) {
  // `unshift` and not `push`, since the list is kept newest first and is never sorted when it is
  // read. The business arrives as a plain name and is wrapped in an object, the shape in which the
  // rows are sent.
  spendings.unshift({
    ...payment,
    user_id,
    campaign_id: MAIN,
    business: { name: business },
    created_at: wallClock(Date.now()),
  });
}

/** The amount spent fills one level after the other. */
function progress({ campaigns, spendings }: PlatformState, user: Account, campaignId: number) {
  const campaign = campaigns.find(({ id }) => id === campaignId);
  if (!campaign) throw refuse(404, 'There is no such campaign.');
  const own = spendings.filter(
    ({ user_id, campaign_id }) => user_id === user.id && campaign_id === campaignId,
  );
  // What is still to be shared out among the levels. Without payments it starts at 0, and the
  // first level is then current with nothing spent.
  let left = sum(own.map(({ amount }) => amount));
  let isReached = true;
  // The callback carries `left` and `isReached` from one level to the next, so the levels must be
  // stored in ascending order. With 875 spent, Bronze takes 500 and is completed, Silver takes the
  // remaining 375 and is current, and Gold and Legend get 0.
  const levels = campaign.levels.map(level => {
    const spent = isReached ? Math.min(left, level.goal) : 0;
    left = sum([left, -spent]);
    const completed = isReached && spent >= level.goal;
    // At most one level is current: the first that isn't full. `isReached` turns false right after
    // it, which closes all later levels.
    const current = isReached && !completed;
    isReached = completed;
    return { ...level, spent, completed, current };
  });
  // `lasts` only serves to compute `ends_at` and is taken out of the answer.
  const { lasts, ...shown } = campaign;
  // `levels` has to come after the spread, so that the user's figures replace the bare levels of
  // the campaign. When no level is current, the number of levels stands in for the order of the
  // last one, which works because the orders count up from 1 without gaps.
  return {
    ...shown,
    terms_link: address('/pages/campaign-terms'),
    current_level_order: levels.find(({ current }) => current)?.order ?? levels.length,
    levels,
  };
}
