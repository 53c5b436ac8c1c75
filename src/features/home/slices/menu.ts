import { api, type Token } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import type { ApiResponse } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import { getQuerlsBalance } from './home';

interface MenuState {
  loadingStatus: boolean;
  isGetQuerlsBalanceLoading: boolean;
  /** Null until the first answer. */
  querlsBalance: number | null;
  getQuerlsBalanceError: string | null;
  isUserRedeemCodeLoading: boolean;
  /** The answer to the last redemption, wherever the code was entered. */
  userRedeemCodeSuccess: ApiResponse | null;
  userRedeemCodeError: string | null;
}

const initial: MenuState = {
  loadingStatus: false,
  isGetQuerlsBalanceLoading: false,
  querlsBalance: null,
  getQuerlsBalanceError: null,
  isUserRedeemCodeLoading: false,
  userRedeemCodeSuccess: null,
  userRedeemCodeError: null,
};

/** Referral and subscription codes report their success by the same type. */
export const userRedeemCode = defineOperation({
  type: 'USER_REDEEM_CODE',
  types: { success: 'REDEEM_CODE_SUCCESS' },
  request: ({ code }: { code: string | null }, token: Token) =>
    api.post(path`/api/user/code/redeem`, token, { code }),
  accept: ({ status, body }) => status === 200 && body?.success === true,
  pick: (body: ApiResponse) => body,
  notice: 'alert',
  emptyText: 'There was an error when submitting your request',
  changes: ['balance', 'history', 'vouchers'],
});

/** Only tells the platform: on the device the user stays signed in, until `signOut`. */
export const logoutAccount = defineOperation({
  type: 'LOGOUT_ACCOUNT',
  request: (token: Token) => api.post(path`/api/user/logout`, token),
  pick: (body: ApiResponse) => body,
  notice: 'none',
  unauthorized: 'refuse',
});

export const setLoadingStatus = (isLoading: boolean) => ({
  type: 'SET_MENU_LOADING_STATUS',
  payload: isLoading,
});

/** Empties every slice. */
export const clearState = (payload?: unknown) => ({ type: 'STATE_RESET', payload });

const fields = asyncFields<MenuState>();

export const MenuReducer = createReducer(initial, {
  ...fields(getQuerlsBalance, {
    loading: 'isGetQuerlsBalanceLoading',
    error: 'getQuerlsBalanceError',
    result: 'querlsBalance',
  }),
  ...fields(userRedeemCode, {
    loading: 'isUserRedeemCodeLoading',
    error: 'userRedeemCodeError',
    result: 'userRedeemCodeSuccess',
    start: { userRedeemCodeSuccess: null },
  }),
  ...fields(logoutAccount, { loading: 'loadingStatus' }),
  SET_MENU_LOADING_STATUS: (state, loadingStatus) => ({ ...state, loadingStatus }),
});
