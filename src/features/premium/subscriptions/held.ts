import { defineOperation, isNotRefused } from '#/core/data/operation';
import { withAdvice } from '#/core/data/showFailure';
import { notify } from '#/core/notices/notify';
import { api, type Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import { path } from '#/core/platform/path';
import { isOn, textOf } from '#/core/platform/read';
import type { ApiResponse } from '#/core/platform/records';
import type { UserSubscriptionDetail } from '../records';

type Sent = { [Field in keyof UserSubscriptionDetail]?: unknown };

const readDetail = (data: Sent): UserSubscriptionDetail => ({
  image_name: textOf(data.image_name),
  title: textOf(data.title),
  business: textOf(data.business),
  duration: textOf(data.duration),
  end_date: textOf(data.end_date),
  recurring: isOn(data.recurring),
  currency: textOf(data.currency),
  amount: textOf(data.amount),
});

/** A 401 response to these requests doesn't end the session. */
const sharedOptions = {
  accept: isNotRefused,
  notice: 'reason',
  unauthorized: 'refuse',
} as const;

export const getHeld = defineOperation({
  ...sharedOptions,
  type: 'GET_HELD_SUBSCRIPTION',
  request: (id: number, token: Token) => api.get(path`/api/subscription/${id}/show`, token),
  pick: ({ data }: { data: Sent }) => readDetail(data),
});

/**
 * The end date of a subscription, for `snapshot` to compare: a payment moves it. Empty if the user doesn't have
 * the subscription, as after cancelling it.
 */
export async function snapshotEndDate(id: number, token: Token): Promise<string | undefined> {
  const held = await getHeld.ask(id, token);
  if (held.kind === 'refused') return '';
  return held.kind === 'ok' ? held.data.end_date : undefined;
}

/** The response may contain the changed subscription. */
export const cancelHeld = defineOperation({
  ...sharedOptions,
  type: 'CANCEL_HELD_SUBSCRIPTION',
  request: (id: number, token: Token) => api.get(path`/api/subscription/${id}/cancel`, token),
  pick: ({ data }: { data?: Sent | null }) => (data ? readDetail(data) : null),
  snapshot: snapshotEndDate,
  changes: ['subscriptions', 'membership'],
});

const MAY_BE_PAID =
  'Your payment may have gone through. Please check the next billing date of your subscription before you pay again.';

export const payHeld = defineOperation({
  ...sharedOptions,
  type: 'PAY_HELD_SUBSCRIPTION',
  request: (id: number, token: Token) =>
    api.get(path`/api/subscription/v2/pay/${id}/${AppConfig.APP_ID}`, token),
  pick: ({ message }: ApiResponse) => textOf(message),
  snapshot: snapshotEndDate,
  changes: ['subscriptions', 'balance', 'history'],
  notice: failure =>
    failure.kind === 'refused'
      ? notify.toast(failure.message)
      : notify.alert('Error', withAdvice(failure, MAY_BE_PAID)),
});
