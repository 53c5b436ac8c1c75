import { defineOperation, isConfirmed } from '#/core/data/operation';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import type { ApiResponse } from '#/core/platform/records';
import { getQuerlsBalance, snapshotBalance } from '#/features/accounts/requests/balance';

/** Redeeming a referral or subscription code dispatches the same success type. */
export const userRedeemCode = defineOperation({
  type: 'USER_REDEEM_CODE',
  types: { success: 'REDEEM_CODE_SUCCESS' },
  request: ({ code }: { code: string | null }, token: Token) =>
    api.post(path`/api/user/code/redeem`, token, { code }),
  accept: isConfirmed,
  pick: (body: ApiResponse) => body,
  snapshot: (_request, token) => snapshotBalance(token),
  notice: 'alert',
  emptyText: 'There was an error when submitting your request',
  changes: ['balance', 'history', 'vouchers'],
});

/** Only informs the platform. On the device the session ends with `signOut`. */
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

export const MenuReducer = defineSlice()
  // `querlsBalance` is null until the first response.
  .follow(getQuerlsBalance, {
    loading: 'isGetQuerlsBalanceLoading',
    error: 'getQuerlsBalanceError',
    result: 'querlsBalance',
  })
  // `userRedeemCodeSuccess` is the response to the last redeemed code, in whichever scene it was entered.
  .follow(userRedeemCode, {
    loading: 'isUserRedeemCodeLoading',
    error: 'userRedeemCodeError',
    result: 'userRedeemCodeSuccess',
    startsEmpty: true,
  })
  .follow(logoutAccount, { loading: 'loadingStatus' })
  .on('SET_MENU_LOADING_STATUS', loadingStatus => ({ loadingStatus }));
