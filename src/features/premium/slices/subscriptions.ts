import { type Action, defineOperation, isNotRefused } from '#/core/data/operation';
import { trackedPage } from '#/core/data/page';
import { withAdvice } from '#/core/data/showFailure';
import { defineSlice } from '#/core/data/slice';
import { notify } from '#/core/notices/notify';
import { api, type Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import { path } from '#/core/platform/path';
import { isOn, listOf, numberOf, textOf } from '#/core/platform/read';
import type { ApiResponse, Paginator } from '#/core/platform/records';
import { readCart } from '#/features/checkout/slices/readCart';
import { ListKind, type SubscriptionCartInfo, type SubscriptionItem } from '../records';
import { snapshotEndDate } from '../subscriptions/held';

type Id = number | string;
type SentItem = { [Field in keyof SubscriptionItem]?: unknown } & { business_name?: unknown };

const readSubscription = (sent: SentItem): SubscriptionItem => ({
  ...(sent as SubscriptionItem),
  id: numberOf(sent.id),
  name: textOf(sent.name),
  business: textOf(sent.business) || textOf(sent.business_name),
  description: textOf(sent.description),
  currency: textOf(sent.currency),
  amount: textOf(sent.amount),
  unit: textOf(sent.unit),
  recurring: String(sent.recurring) === '1' ? 1 : 0,
  recurring_available_dates: listOf(
    sent.recurring_available_dates as SubscriptionItem['recurring_available_dates'],
  ),
  recurring_message: textOf(sent.recurring_message),
  date_advice: textOf(sent.date_advice),
  error: textOf(sent.error),
  terms: textOf(sent.terms),
  subscribed: isOn(sent.subscribed),
  type: textOf(sent.type),
});

interface ListResponse {
  data: { subscriptions: Paginator<SentItem>; premium?: SentItem[] | null };
}

export const setSubscriptionsCurrentPage = (page: number): Action => ({
  type: 'SET_SUBSCRIPTIONS_CURRENT_PAGE',
  payload: page,
});

export const setLoadingStatus = (isLoading: boolean): Action => ({
  type: 'SET_MENU_LOADING_STATUS',
  payload: isLoading,
});

/** `search` has no effect on the list of the user's own subscriptions. */
export const getSubscriptions = defineOperation({
  type: 'GET_SUBSCRIPTIONS',
  request: (kind: ListKind, search: string, appId: number, page: number, token: Token) => {
    const later = page > 1 ? page : null;
    return kind === ListKind.mine
      ? api.get(path`/api/v3/app/subscriptions/mine`, token, { app_id: appId, page: later })
      : api.get(path`/api/v3/app/subscriptions`, token, {
          app_id: appId,
          search: search || null,
          page: later,
        });
  },
  accept: isNotRefused,
  pick({ data: { subscriptions, premium } }: ListResponse, kind, _search, _appId, page) {
    const { rows, ...place } = trackedPage(subscriptions, page);
    return {
      ...place,
      kind,
      rows: rows.map(readSubscription),
      premium: listOf(premium).map(readSubscription),
    };
  },
  afterSuccess: ({ currentPage, nextPageUrl }) => [
    { type: 'SET_SUBSCRIPTIONS_NEXT_PAGE_URL', payload: nextPageUrl },
    setSubscriptionsCurrentPage(currentPage),
  ],
  more: (_kind, _search, _appId, page) => page > 1,
});

export const getSubscriptionsInfo = defineOperation({
  type: 'GET_SUBSCRIPTIONS_INFO',
  request: (id: Id, token: Token) => api.get(path`/api/v2/app/subscriptions/${id}/show`, token),
  accept: isNotRefused,
  pick: ({ data }: { data: SentItem }) => readSubscription(data),
});

/** Requests the price of a subscription. Only a recurring one has a debit day. */
export const getSubscriptionsPaymentInfo = defineOperation({
  type: 'GET_SUBSCRIPTION_PAYMENT_INFO',
  request: (id: Id, appId: number, recurring: number, dayId: number | null, token: Token) =>
    api.get(path`/api/v2/app/subscriptions/${id}/cart`, token, {
      app_id: appId,
      recurring_date_id: recurring === 1 ? dayId : null,
    }),
  pick: ({ data }: { data: SubscriptionCartInfo }): SubscriptionCartInfo => ({
    ...data,
    checkout: readCart(data.checkout),
  }),
  notice: 'alert',
});

/**
 * The user's subscriptions as one text, for `snapshot` to compare. Some voucher codes add no subscription but
 * renew one, so the text includes all that can change then: debit day, problem and end date.
 */
export async function snapshotHeld(token: Token): Promise<string | undefined> {
  const outcome = await getSubscriptions.ask(ListKind.mine, '', AppConfig.APP_ID, 1, token);
  if (outcome.kind !== 'ok') return undefined;
  const all = [...outcome.data.premium, ...outcome.data.rows];
  const dates = await Promise.all(all.map(({ id }) => snapshotEndDate(id, token)));
  if (dates.includes(undefined)) return undefined;
  return JSON.stringify(
    all.map(({ id, date_advice, error }, place) => [id, date_advice, error, dates[place]]),
  );
}

/**
 * If the response is lost, the operation is a success only if `snapshot` shows that the subscription is cancelled.
 * Otherwise the notice says that the result is unknown.
 */
export const cancelSubscription = defineOperation({
  type: 'CANCEL_SUBSCRIPTION',
  request: (id: Id, appId: number, token: Token) =>
    api.get(path`/api/v2/app/subscriptions/${id}/cancel`, token, { app_id: appId }),
  accept: isNotRefused,
  pick: ({ message }: ApiResponse) => textOf(message),
  async snapshot(id, _appId, token) {
    const info = await getSubscriptionsInfo.ask(id, token);
    return info.kind === 'ok' ? info.data.subscribed : undefined;
  },
  changes: ['subscriptions', 'membership'],
  notice: failure =>
    failure.kind === 'refused'
      ? notify.alert('Error', failure.message)
      : notify.alert(
          'Cancel Subscription',
          withAdvice(failure, 'It may be cancelled already. Please check your subscriptions.'),
        ),
});

/** The request for referral codes uses the same action types, the one for promo codes only the success type. */
export const redeemCode = defineOperation({
  type: 'REDEEM_CODE',
  request: (code: string, token: Token) =>
    api.get(path`/api/subscription/redeem/${code}`, token, { app_name: AppConfig.APP_NAME }),
  pick: (body: ApiResponse) => body,
  snapshot: (_code, token) => snapshotHeld(token),
  changes: ['subscriptions', 'membership'],
  notice: 'reason',
});

const listNames = {
  [ListKind.available]: ['availableSubscriptionList', 'premiumSubscription'],
  [ListKind.mine]: ['mySubscriptionList', 'myPremiumSubscription'],
} as const;

export const SubscriptionsReducer = defineSlice({
  loadingStatus: false,
  availableSubscriptionList: [] as SubscriptionItem[],
  premiumSubscription: [] as SubscriptionItem[],
  mySubscriptionList: [] as SubscriptionItem[],
  myPremiumSubscription: [] as SubscriptionItem[],
  /** Belongs to the list that was loaded last, either of the two. */
  nextPageUrl: null as string | null,
  currentPage: 1,
})
  .on('SET_MENU_LOADING_STATUS', loadingStatus => ({ loadingStatus }))
  .follow(
    getSubscriptions,
    {
      loading: 'isGetSubscriptionsLoading',
      moreLoading: 'isGetMoreSubscriptionsLoading',
      error: 'subscriptionsError',
      moreError: 'getMoreSubscriptionListError',
    },
    {
      success({ kind, rows, premium }, state, isMore) {
        const [others, members] = listNames[kind];
        return { [others]: isMore ? [...state[others], ...rows] : rows, [members]: premium };
      },
    },
  )
  .on('SET_SUBSCRIPTIONS_CURRENT_PAGE', currentPage => ({ currentPage }))
  .on('SET_SUBSCRIPTIONS_NEXT_PAGE_URL', nextPageUrl => ({ nextPageUrl }))
  .follow(getSubscriptionsPaymentInfo, {
    loading: 'isPremiumPaymentLoading',
    error: 'premiumPaymentError',
    result: 'premiumPayment',
    startsEmpty: true,
  })
  .follow(getSubscriptionsInfo, {
    loading: 'isGetSubscriptionInfoLoading',
    error: 'subscriptionInfoError',
    result: 'subscriptionInfo',
    startsEmpty: true,
  })
  .follow(cancelSubscription, {
    loading: 'isCancelSubscriptionLoading',
    error: 'cancelSubscriptionError',
    result: 'cancelSubscriptionSuccess',
    startsEmpty: true,
  })
  .follow(redeemCode, {
    loading: 'isRedeemCodeLoading',
    error: 'redeemCodeError',
    result: 'redeemCodeSuccess',
    startsEmpty: true,
  });
