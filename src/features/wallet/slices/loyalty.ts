import { defineOperation } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { notify } from '#/core/notices/notify';
import { api, type Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import { path } from '#/core/platform/path';
import type { Category } from '../records';
import { readCards } from './mineLoyalty';

const notice = ({ status = 0, message }: { status?: number; message: string }) =>
  notify.toast(Math.floor(status / 100) === 2 ? message : 'Something went wrong, please try again.');

/** The stamp cards of a business, with the user's stamps. Category 0 means all categories. */
export const getLoyalties = defineOperation({
  type: 'GET_LOYALTIES',
  request(businessId: number, token: Token, categoryId: number) {
    const all = path`/api/loyalty/scan/getloyaltylistwithuser/${businessId}`;
    const some = path`/api/loyalty/scan/getloyaltylistwithuser/${businessId}/${categoryId}`;
    return api.get(categoryId ? some : all, token);
  },
  ...readCards,
  notice,
});

export const getLoyaltyCategories = defineOperation({
  type: 'GET_LOYALTY_CATEGORY',
  request: (appId: number | undefined, token: Token) =>
    api.get(path`/api/loyalty/categories/get`, token, { app_id: appId || AppConfig.APP_ID }),
  pick: (body: { data?: Category[] | null }) => wholeList(body.data ?? []),
  emptyText: readCards.emptyText,
  notice,
  unauthorized: 'oops',
});

export const LoyaltyReducer = defineSlice()
  .follow(getLoyalties, {
    loading: 'isGetLoyaltiesLoading',
    error: 'getLoyaltiesError',
    rows: 'loyaltyList',
    startsEmpty: true,
  })
  .follow(getLoyaltyCategories, {
    loading: 'isGetLoyaltyCategoryList',
    error: 'loyaltyCategoryListError',
    rows: 'loyaltyCategoryList',
    startsEmpty: true,
  });
