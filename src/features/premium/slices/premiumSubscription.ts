import { defineOperation, isNotRefused } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { priceOf, textOf } from '#/core/platform/read';
import type { ApiResponse } from '#/core/platform/records';
import type { CheckoutCartRow } from '#/features/checkout';
import { readCart } from '#/features/checkout/slices/readCart';
import type { PremiumPackage, PremiumPaymentInfo } from '../records';
import { snapshotHeld } from './subscriptions';

const readPackage = (sent: PremiumPackage): PremiumPackage => ({
  ...sent,
  name: textOf(sent.name),
  description: textOf(sent.description),
  amount: priceOf(sent.amount),
});

/** The premium packages that can be bought. */
export const getSubscriptionList = defineOperation({
  type: 'GET_SUBSCRIPTION_LIST',
  request: (token: Token) => api.get(path`/api/quenzo/subscription/list`, token),
  accept: isNotRefused,
  pick: ({ data }: { data: PremiumPackage[] }) => wholeList(data.map(readPackage)),
});

export const getPremiumPaymentInfoModal = defineOperation({
  type: 'GET_PREMIUM_PAYMENT_INFO',
  request: (packageId: number, businessId: number, token: Token) =>
    api.get(path`/api/subscription/pay/${packageId}/${businessId}`, token),
  accept: isNotRefused,
  pick: (body: PremiumPaymentInfo): PremiumPaymentInfo => ({ ...body, checkout: readCart(body.checkout) }),
  notice: 'alert',
});

/** Requests the price of a package for the dialog `PremiumMembership`. */
export const grabPackage = defineOperation({
  type: 'GRAB_PREMIUM_PACKAGE',
  request: (packageId: number, token: Token) => api.get(path`/api/subscription/${packageId}/grab`, token),
  accept: isNotRefused,
  pick: ({ data }: { data: CheckoutCartRow[] }) => readCart(data),
  notice: 'alert',
});

export const redeemPremiumCode = defineOperation({
  type: 'REDEEM_PREMIUM_CODE',
  request: (code: string, token: Token) => api.get(path`/api/subscription/redeem/${code}`, token),
  pick: (body: ApiResponse) => body,
  snapshot: (_code, token) => snapshotHeld(token),
  changes: ['subscriptions', 'membership'],
  notice: 'reason',
});

export const PremiumSubscriptionReducer = defineSlice()
  .follow(getSubscriptionList, {
    loading: 'isSubscriptionListLoading',
    error: 'subscriptionListError',
    rows: 'subscriptionList',
  })
  .follow(getPremiumPaymentInfoModal, {
    loading: 'isPremiumPaymentLoading',
    error: 'premiumPaymentError',
    result: 'premiumPayment',
    startsEmpty: true,
  })
  .follow(redeemPremiumCode, {
    loading: 'isRedeemPremiumCodeLoading',
    error: 'redeemPremiumCodeError',
    result: 'redeemPremiumCodeSuccess',
    startsEmpty: true,
  });
