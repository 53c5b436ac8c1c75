import { api, type Token } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import type { ApiResponse } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';

interface MenuState {
  /** The answer to the last redemption, wherever the code was entered. */
  userRedeemCodeSuccess: ApiResponse | null;
}

const initial: MenuState = { userRedeemCodeSuccess: null };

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
});

const fields = asyncFields<MenuState>();

export const MenuReducer = createReducer(initial, {
  ...fields(userRedeemCode, { result: 'userRedeemCodeSuccess', start: { userRedeemCodeSuccess: null } }),
});
