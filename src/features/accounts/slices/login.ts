import { api } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import type { Account } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import type { SignInRequest } from '../records';

interface LoginState {
  isFetchLoginLoading: boolean;
  fetchLoginError: string | null;
  account: Account | null;
  token: string | null;
}

const initial: LoginState = {
  isFetchLoginLoading: false,
  fetchLoginError: null,
  account: null,
  token: null,
};

const fields = asyncFields<LoginState>();

export const login = defineOperation({
  type: 'FETCH_LOGIN',
  request: (body: SignInRequest) => api.post(path`/api/v2/user/login`, null, { ...body }),
  accept: ({ status, body }) => status === 200 && body?.success === true,
  pick: (body: { user: Account; token: string }) => ({ account: body.user, token: body.token }),
  notice: 'alert',
  emptyText: 'There was an error when logging in',
  unauthorized: 'refuse',
});

export const LoginReducer = createReducer(initial, {
  ...fields(login, {
    loading: 'isFetchLoginLoading',
    error: 'fetchLoginError',
    success: signedIn => signedIn,
  }),
});
