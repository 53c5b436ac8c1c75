import { defineOperation } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import { path } from '#/core/platform/path';
import { amountOf, colorOf, isOn, listOf, numberOf, textOf } from '#/core/platform/read';
import type { UserAccountStatus } from '#/core/platform/records';
import { getQuerlsBalance } from '#/features/accounts/requests/balance';
import type { NavigationBanner, NavigationItem, NavigationResponse, TieredLoyaltySummary } from '../records';
import { readTile } from './readTile';

/** Loads only banners. The home screen gets its banners together with the tiles. */
export const getAppSlider = defineOperation({
  type: 'GET_APP_SLIDER',
  request: (token: Token) => api.get(path`/api/app/banners`, token, { app_id: AppConfig.APP_ID }),
  pick: (body: { data: NavigationBanner[] }) => wholeList(body.data),
  onlyNewest: true,
});

/** Tiles without an `order` come last. */
const inOrder = (tiles: NavigationItem[]) =>
  tiles.map(readTile).sort((a, b) => (a.order ?? Infinity) - (b.order ?? Infinity) || 0);

export const getDynamicNavigation = defineOperation({
  type: 'GET_DYNAMIC_NAVIGATION',
  types: { success: 'GET_NAVIGATION_INFO_SUCCESS' },
  request: (token: Token) =>
    api.get(path`/api/app/${AppConfig.APP_ID}/navigation`, token, { app_version: AppConfig.APP_VERSION }),
  pick: ({ data }: { data: NavigationResponse }): NavigationResponse => {
    const background = colorOf(data.background?.value);
    return {
      ...data,
      navigation: { data: inOrder(data.navigation.data) },
      banners: listOf(data.banners),
      background: background === undefined ? null : { value: background },
      accent_color: colorOf(data.accent_color),
    };
  },
  afterSuccess: ({ navigation, banners, user }) => [
    { type: 'GET_DYNAMIC_NAVIGATION_SUCCESS', payload: navigation.data },
    { type: 'GET_DYNAMIC_BANNER_SUCCESS', payload: banners },
    { type: 'GET_USER_ACCOUNT_PREMIUM_STATUS', payload: user },
  ],
  onlyNewest: true,
});

const readSummary = ({ name, spent, level }: TieredLoyaltySummary): TieredLoyaltySummary => ({
  name: textOf(name),
  spent: amountOf(spent),
  // The last level may have no goal.
  level: level && { name: textOf(level.name), order: numberOf(level.order), goal: amountOf(level.goal) },
});

/** If the business has no campaign, `success` is false, which isn't an error here. */
export const fetchLoyaltiesTieredPrimary = defineOperation({
  type: 'GET_LOYALTIES_TIERED_PRIMARY',
  request: (businessId: number, token: Token) =>
    api.get(path`/api/rewards/loyalties/tiered/primary`, token, { app_id: businessId }),
  accept: ({ body }) => Boolean(body),
  pick: (body: { success: boolean; data?: TieredLoyaltySummary | null }) =>
    isOn(body.success) && body.data ? readSummary(body.data) : null,
  onlyNewest: true,
  notice: 'none',
  unauthorized: 'refuse',
});

export const HomeReducer = defineSlice({
  dynamicNavigation: [] as NavigationItem[],
  dynamicBanner: [] as NavigationBanner[],
  navigationBackground: null as NavigationResponse['background'],
  userAccountStatus: null as UserAccountStatus | null,
  navigationInfo: undefined as NavigationResponse['additional'] | undefined,
})
  .follow(getQuerlsBalance, {
    loading: 'isGetQuerlsBalanceLoading',
    error: 'getQuerlsBalanceError',
    result: 'querlsBalance',
    empty: 0,
  })
  .follow(getAppSlider, { loading: 'isGetAppSliderLoading', error: 'appSliderError', rows: 'appSlider' })
  // `navigationData` keeps the last successful response during a reload, and after a failed one.
  .follow(
    getDynamicNavigation,
    { loading: 'isGetDynamicNavigationLoading', error: 'dynamicNavigationError', result: 'navigationData' },
    {
      start: { dynamicNavigation: [], dynamicBanner: [], navigationInfo: undefined },
      success: ({ additional, background }) => ({
        navigationInfo: additional,
        navigationBackground: background,
      }),
    },
  )
  .on('GET_DYNAMIC_NAVIGATION_SUCCESS', dynamicNavigation => ({ dynamicNavigation }))
  .on('GET_DYNAMIC_BANNER_SUCCESS', dynamicBanner => ({ dynamicBanner }))
  .on('GET_USER_ACCOUNT_PREMIUM_STATUS', userAccountStatus => ({ userAccountStatus }))
  // `loyaltiesData` is null if the business has no campaign.
  .follow(fetchLoyaltiesTieredPrimary, { loading: 'isLoyaltiesLoading', result: 'loyaltiesData' });
