import { api, type Token } from '#/core/api';
import { AppConfig } from '#/core/config';
import { ERROR_MESSAGE, notify } from '#/core/notify';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import { asyncFields, createReducer } from '#/core/reducer';
import type {
  InitiateChatRequest,
  NavigationItem,
  NavigationResponse,
  TieredLoyaltySummary,
} from '../records';

interface HomeState {
  /** Null until the first answer. */
  querlsBalance: number | null;
  getQuerlsBalanceError: string | null;
  dynamicNavigationError: string | null;
  /** The last good answer: it stays while a newer one is awaited and when that one fails. */
  navigationData: NavigationResponse | null;
  isLoyaltiesLoading: boolean;
  /** Null where the business has no campaign. */
  loyaltiesData: TieredLoyaltySummary | null;
}

const initial: HomeState = {
  querlsBalance: null,
  getQuerlsBalanceError: null,
  dynamicNavigationError: null,
  navigationData: null,
  isLoyaltiesLoading: false,
  loyaltiesData: null,
};

/** Several slices keep the balance: one fetch updates them all. */
export const getQuerlsBalance = defineOperation({
  type: 'GET_QUERLS_BALANCE',
  request: (token: Token) => api.get(path`/api/wallet/querls/balance`, token),
  pick: (body: { data: { balance: number | string } }) => Number(body.data.balance),
  newest: () => 'balance',
});

/** Tiles without a place stand behind the others. */
const inOrder = (tiles: NavigationItem[]) =>
  [...tiles].sort((a, b) => (a.order ?? Infinity) - (b.order ?? Infinity) || 0);

export const getDynamicNavigation = defineOperation({
  type: 'GET_DYNAMIC_NAVIGATION',
  request: (token: Token) =>
    api.get(path`/api/app/${AppConfig.APP_ID}/navigation`, token, { app_version: AppConfig.APP_VERSION }),
  pick: ({ data }: { data: NavigationResponse }): NavigationResponse => ({
    ...data,
    navigation: { data: inOrder(data.navigation.data) },
    banners: data.banners ?? [],
  }),
  newest: () => 'home',
});

/** A business without a campaign answers too, and says no. */
export const getLoyaltiesTieredPrimary = defineOperation({
  type: 'GET_LOYALTIES_TIERED_PRIMARY',
  request: (businessId: number, token: Token) =>
    api.get(path`/api/rewards/loyalties/tiered/primary`, token, { app_id: businessId }),
  accept: ({ body }) => Boolean(body),
  pick: (body: { success: boolean; data: TieredLoyaltySummary }) => (body.success ? body.data : null),
  newest: () => 'primary',
  notice: 'none',
  unauthorized: 'refuse',
});

/** The chat channel of a business. */
export const getNavigationChannelId = defineOperation({
  type: 'FETCH_NAVIGATION_BUSINESS_CHANNEL_ID',
  request: (businessId: number, token: Token) =>
    api.get(path`/chat/api/chatchannel/get/${businessId}`, token),
  accept: ({ status, body }) => status === 200 && Boolean(body?.obj?.id),
  pick: (body: { obj: { id: number } }) => body.obj.id,
  notice: () => notify.alert(ERROR_MESSAGE),
});

/** Posts a first message and tells which conversation it began. */
export const initiateChat = defineOperation({
  type: 'SET_HOME_INITIATE_CHAT',
  request: ({ channel_id, message, user_id }: InitiateChatRequest, token: Token) =>
    api.post(path`/chat/api/initiatechat`, token, { chat_channel_id: channel_id, message, user_id }),
  pick: (body: { obj: { id: number } }) => body.obj.id,
  notice: 'alert',
  unauthorized: 'refuse',
});

const fields = asyncFields<HomeState>();

export const HomeReducer = createReducer(initial, {
  ...fields(getQuerlsBalance, { error: 'getQuerlsBalanceError', result: 'querlsBalance' }),
  ...fields(getDynamicNavigation, { error: 'dynamicNavigationError', result: 'navigationData' }),
  ...fields(getLoyaltiesTieredPrimary, { loading: 'isLoyaltiesLoading', result: 'loyaltiesData' }),
});
