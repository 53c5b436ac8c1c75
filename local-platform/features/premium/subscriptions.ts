/*
 * Lists, sells, renews and cancels subscriptions, and sells premium packages. The held records
 * live in the platform state, at most one per user and subscription. Buying takes two steps: the
 * cart route saves a quote, and its onPaid callback then calls hold(), which writes the record. A
 * redeemed code calls hold() directly, and renewal takes Querl$ at once without a quote. Packages
 * leave no record here; paying one just makes the user a premium member.
 */
import type { Account } from '#/core/platform/records';
import type { CheckoutCartRow } from '#/features/checkout';
import type { UserSubscription } from '#/features/wallet/records';
import { demoUsers } from '../../demoUsers';
import type { Feature, Platform, PlatformState } from '../../platform';
import type { PlatformRequest } from '../../request';
import { address, paginate, refuse, withoutSuccessField } from '../../responses';
import { wallClock } from '../../wallClock';
import { saveQuote } from '../checkout/checkout';
import { addCoins } from '../wallet/wallet';
import { catalogue, type Offered, packages } from './catalogue';

/**
 * Prices and names are not copied into the record; they are looked up in the catalogue by
 * subscription_id, so that id must exist there.
 */
interface Held {
  user_id: number;
  subscription_id: number;
  /** Id of the day on which the price is debited. */
  day_id?: number;
  /** The last debit has failed and still has to be paid. */
  isOverdue: boolean;
  end_date: string;
}

/**
 * Adds these fields to the shared state type. Both need a seed in the feature below, since the
 * routes read them without checking that they exist.
 */
declare module '../../platform' {
  interface PlatformState {
    /** Subscriptions of all users, newest first. */
    subscriptions: Held[];
    /** By code: the id of the subscription or membership that it gives. A redeemed code is removed. */
    subscriptionCodes: Map<string, number>;
  }
}

/**
 * Milliseconds in a day: 24 × 60 × 60 × 1000.
 */
const DAY = 86_400_000;
const { selma } = demoUsers;
const PREMIUM = 51;

/**
 * Counts from now, so it suits a new period. Renewal extends the stored end date instead.
 */
const endOf = ({ duration }: Offered) => wallClock(Date.now() + duration * DAY);

function offered(id: number): Offered {
  const found = catalogue.find(subscription => subscription.id === id);
  if (!found) throw refuse(404, 'There is no such subscription.');
  return found;
}

/**
 * Keeps the order of the state. With an id the result has one entry or none, because hold()
 * replaces an earlier record of the same subscription; callers therefore take just the first.
 */
const heldBy = ({ subscriptions }: PlatformState, user: Account, id?: number) =>
  subscriptions.filter(held => held.user_id === user.id && (id === undefined || held.subscription_id === id));

export const subscriptions: Feature = platform => {
  // Selma starts with four subscriptions. Index 2 makes number 2 the overdue one, and number 4 is
  // bought once, so it has no day and its day_id is undefined.
  platform.seed('subscriptions', () =>
    [PREMIUM, 1, 2, 4].map((subscription_id, index) => ({
      user_id: selma.id,
      subscription_id,
      day_id: offered(subscription_id).days[0]?.id,
      isOverdue: index === 2,
      end_date: endOf(offered(subscription_id)),
    })),
  );
  platform.seed(
    'subscriptionCodes',
    () =>
      new Map([
        ['COFFEE6', 6],
        ['PAPER3', 3],
        ['GOPREMIUM', PREMIUM],
      ]),
  );

  // Joins a catalogue entry with what this user holds of it. If nothing is held, day_id is
  // undefined and matches no day, so the advice and error are null.
  const listed = (subscription: Offered, user: Account) => {
    const [held] = heldBy(platform.state, user, subscription.id);
    const day = subscription.days.find(({ id }) => id === held?.day_id);
    // Takes out the fields that are sent under another name or in another form; the rest goes out
    // unchanged.
    const { isRecurring, isPremium, days, duration, business_logo, ...shown } = subscription;
    return {
      ...shown,
      business_name: shown.business,
      business_logo,
      business_logo_url: address(`/cdn/image/upload/v1/${business_logo}`),
      currency: user.app_country?.currency_symbol,
      recurring: isRecurring ? 1 : 0,
      recurring_available_dates: days,
      recurring_message: isRecurring ? 'We take it from your wallet or card on that day.' : null,
      date_advice: held && day ? `Paid on: ${day.name}` : null,
      error: held?.isOverdue ? "The last debit has failed: there weren't enough Querl$." : null,
      subscribed: Boolean(held),
      type: isRecurring ? null : 'Once only',
      assigned_to_user: held ? 1 : 0,
    };
  };

  const list = (request: PlatformRequest<Account>, found: Offered[]) => {
    request.number('app_id');
    const rows = found.map(subscription => listed(subscription, request.user));
    // The rows no longer carry isPremium, so it is looked up again by id.
    const isPremium = ({ id }: { id: number }) => offered(id).isPremium;
    // Just the ordinary rows are paged. The premium ones come in full with each page.
    return {
      data: {
        subscriptions: paginate(
          rows.filter(row => !isPremium(row)),
          request,
        ),
        premium: rows.filter(isPremium),
      },
    };
  };

  platform.get('/api/v3/app/subscriptions', request => {
    const search = request.text('search', '').trim().toLowerCase();
    // An empty search matches everything, since every string includes the empty one. Joining name
    // and business lets "kalahari" find the offers of both Kalahari businesses.
    return list(
      request,
      catalogue.filter(({ name, business }) => `${name} ${business}`.toLowerCase().includes(search)),
    );
  });
  platform.get('/api/v3/app/subscriptions/mine', request =>
    list(
      request,
      heldBy(platform.state, request.user).map(held => offered(held.subscription_id)),
    ),
  );

  platform.get('/api/v2/app/subscriptions/:id/show', request => ({
    data: listed(offered(request.number('id')), request.user),
  }));

  // Saves a quote and gives its rows, but starts nothing yet. The subscription begins when the
  // quote is paid.
  platform.get('/api/v2/app/subscriptions/:id/cart', request => {
    request.number('app_id');
    const { user, query } = request;
    const subscription = offered(request.number('id'));
    const [held] = heldBy(platform.state, user, subscription.id);
    if (held) {
      if (!held.isOverdue) throw refuse(422, 'You have this subscription already.');
      // For a failed debit the stored day is used, and a day in the query is ignored.
      return { data: { checkout: quote(platform, user, subscription, held.day_id) } };
    }
    const { days } = subscription;
    // Query values are text, so the id is converted for the comparison. This also lets "0" find
    // Saturdays.
    const day = days.find(({ id }) => String(id) === query.recurring_date_id);
    // Refuses a missing or unknown day if there are days to choose from, and any given day if
    // there are none. Number 4 without a day passes, with undefined as its day.
    if (!day && (days.length || query.recurring_date_id)) throw refuse(422, 'Please choose another day.');
    return { data: { checkout: quote(platform, user, subscription, day?.id, true) } };
  });

  platform.get('/api/v2/app/subscriptions/:id/cancel', request => {
    request.number('app_id');
    const { name } = cancel(platform.state, request.user, request.number('id'));
    return { message: `${name} is cancelled.` };
  });

  platform.get('/api/quenzo/subscription/list', () => ({ data: packages }));

  // Used by two routes that differ just in how they wrap the rows. Since onPaid doesn't call
  // hold(), a bought package isn't shown among the user's subscriptions.
  const quotePackage = (request: PlatformRequest<Account>) => {
    const found = packages.find(({ id }) => id === request.number('id'));
    if (!found) throw refuse(404, 'There is no such package.');
    const { id, name, amount, image_name } = found;
    return saveQuote(platform.state, request.user, {
      product: { type: 'subscription', id },
      rows: [{ type: 'ITEM', name: 'Premium Membership', desc: name, amount, image_name: image_name ?? '' }],
      onPaid() {
        welcome(platform, request.user);
        return { message: 'Welcome! You are a premium member now.' };
      },
    });
  };
  platform.get('/api/subscription/pay/:id/:business', request =>
    withoutSuccessField({ checkout: quotePackage(request) }),
  );
  platform.get('/api/subscription/:id/grab', request => ({ data: quotePackage(request) }));

  platform.get('/api/subscription/redeem/:code', ({ user, params }) => {
    const { state } = platform;
    // Codes are stored in capitals, so " coffee6 " works as well.
    const code = params.code.trim().toUpperCase();
    const id = state.subscriptionCodes.get(code);
    if (!id) throw refuse(422, 'This code is wrong or was used before.');
    const subscription = offered(id);
    // Checked before the code is deleted, so a user who has the subscription already doesn't use
    // up the code.
    if (heldBy(state, user, id).length) throw refuse(422, 'You have this subscription already.');
    state.subscriptionCodes.delete(code);
    // There is no choice of day here, so the first one is taken, or none if the list is empty.
    hold(platform, user, subscription, subscription.days[0]?.id);
    return { message: `${subscription.name} is yours.` };
  });

  platform.get('/api/subscription/user/get', request => ({
    data: paginate(
      heldBy(platform.state, request.user).map(({ subscription_id }): UserSubscription => {
        const { id, name, business, description, image_name, amount, duration, isRecurring } =
          offered(subscription_id);
        const type = isRecurring ? 'RECURRING' : 'ONCE_OFF';
        return { id, name, business_name: business, description, image_name, amount, duration, type };
      }),
      request,
    ),
  }));

  // The amount is sent as text with two decimals, so 95.5 becomes "95.50". A cancelled
  // subscription shows no end date and doesn't count as recurring.
  const detail = (held: Held, user: Account, isCancelled = false) => {
    const { name, business, duration, image_name, amount, isRecurring } = offered(held.subscription_id);
    return {
      title: name,
      business,
      duration,
      image_name,
      amount: amount.toFixed(2),
      currency: user.app_country?.currency_symbol,
      end_date: isCancelled ? null : held.end_date,
      recurring: isRecurring && !isCancelled ? 1 : 0,
    };
  };
  // Looks among the user's own records, so a subscription held by somebody else gives 404 like an
  // unknown one.
  const ownOf = (request: PlatformRequest<Account>): Held => {
    const [held] = heldBy(platform.state, request.user, request.number('id'));
    if (!held) throw refuse(404, "You don't have this subscription.");
    return held;
  };

  platform.get('/api/subscription/:id/show', request => ({ data: detail(ownOf(request), request.user) }));
  platform.get('/api/subscription/:id/cancel', request => {
    // Fetched before cancelling, because the answer still describes the record after it has left
    // the state.
    const held = ownOf(request);
    cancel(platform.state, request.user, held.subscription_id);
    return { message: 'It is cancelled.', data: detail(held, request.user, true) };
  });
  platform.get('/api/subscription/v2/pay/:id/:app', request => {
    const held = ownOf(request);
    const { name, amount, duration } = offered(held.subscription_id);
    // Only the next period can be paid, so that a double tap doesn't pay twice.
    if (Date.parse(held.end_date) > Date.now() + (duration + 1) * DAY)
      throw refuse(422, 'The next period is paid already.');
    // A user without an entry counts as having 0. Both checks come before the coins are taken, so
    // a refused request changes nothing.
    if ((platform.state.coins.get(request.user.id) ?? 0) < amount)
      throw refuse(422, "You don't have enough Querl$.");
    addCoins(platform.state, request.user.id, -amount, name);
    held.isOverdue = false;
    // Extends from the old end and not from today, so paying early loses no days. The record is
    // changed in place and keeps its position in the list.
    held.end_date = wallClock(Date.parse(held.end_date) + duration * DAY);
    return { message: `${name} is paid.` };
  });
};

/** Only the payment of a new subscription names the debit day. After a failed debit the day stays. */
function quote(
  platform: Platform,
  user: Account,
  subscription: Offered,
  dayId?: number,
  isNew = false,
): CheckoutCartRow[] {
  const { id, name, business, amount, image_name } = subscription;
  return saveQuote(platform.state, user, {
    product: { type: 'subscription', id, date_id: isNew ? dayId : undefined },
    rows: [{ type: 'ITEM', name, desc: business, amount, image_name }],
    // Runs on payment, for new and overdue subscriptions alike. The day was fixed when the quote
    // was made.
    onPaid() {
      hold(platform, user, subscription, dayId);
      return { message: `${name} is yours. You find it under "My Subscriptions".` };
    },
  });
}

/**
 * Starts a subscription or restarts an overdue one. An earlier record of the same user and
 * subscription is dropped, which clears the failed debit and keeps the pair unique. The new one
 * goes to the front to keep the newest first, with a full period from now.
 */
function hold(platform: Platform, user: Account, subscription: Offered, day_id?: number) {
  const { state } = platform;
  const others = state.subscriptions.filter(held => !heldBy(state, user, subscription.id).includes(held));
  const held = { user_id: user.id, subscription_id: subscription.id, day_id, isOverdue: false };
  state.subscriptions = [{ ...held, end_date: endOf(subscription) }, ...others];
  if (subscription.isPremium) welcome(platform, user);
}

/** The user stays a premium member, since the current period is paid. */
function cancel(state: PlatformState, user: Account, id: number): Offered {
  const [held] = heldBy(state, user, id);
  if (!held) throw refuse(422, "You don't have this subscription.");
  // Compares the objects themselves, so records of other users with the same subscription stay.
  state.subscriptions = state.subscriptions.filter(other => other !== held);
  return offered(id);
}

/**
 * Changes the account itself, then publishes the change on the user's own channel, so that a
 * listening client learns of it without asking again.
 */
function welcome(platform: Platform, user: Account) {
  user.premium_member = 1;
  platform.publish(`user-chat-channel-${user.id}`, 'account-update', { premium_member: 1 });
}
