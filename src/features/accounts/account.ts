import { api, type Reply, type Token } from '#/core/api';
import { app } from '#/core/app';
import { notify } from '#/core/notify';
import { type Dispatch, defineOperation, givesReason } from '#/core/operation';
import { path } from '#/core/path';
import { isOn } from '#/core/read';
import type { Account } from '#/core/records';
import { keepAccount } from '#/core/session';
import { application } from './requests/application';

export const getAccount = defineOperation({
  type: 'GET_ACCOUNT',
  request: (token: Token) => api.get(path`/api/user`, token),
  // The one answer that is the record itself.
  accept: ({ status, body }: Reply) => status === 200 && Boolean(body?.id),
  pick: (body: Account) => body,
  // Nobody has asked for it: the next visit of the home screen tries again.
  notice: 'none',
});

/**
 * Keeps the signed-in user as the platform knows them now. True when it could be had. That may take long: whoever has
 * the user wait for it asks for it `inTime`.
 */
export const reloadAccount =
  (token: Token) =>
  async (dispatch: Dispatch): Promise<boolean> => {
    const { account } = app.get();
    const outcome = await dispatch(getAccount(token));
    if (outcome.kind !== 'ok') return false;
    // What has been saved since may be newer.
    if (app.get().account !== account) return dispatch(reloadAccount(token));
    await keepAccount(outcome.data);
    return true;
  };

export const deleteAccount = defineOperation({
  type: 'DELETE_ACCOUNT',
  request: (reason: string, password: string, token: Token) => {
    const form = new FormData();
    const fields = { reason, password, ...application };
    for (const [name, value] of Object.entries(fields)) form.append(name, String(value));
    return api.postForm(path`/api/user/delete`, token, form);
  },
  // An empty answer means success too, but only with a success status.
  accept: ({ status, body }: Reply) =>
    status >= 200 && status < 300 && (body === null || isOn(body?.success)),
  pick: () => null,
  // Nobody knows the token of an account that is gone.
  isDone: (_reason, _password, token) => async () => (await getAccount.ask(token)).kind === 'unauthorized',
  notice: failure => (givesReason(failure) ? notify.alert(failure.message) : notify.toast(failure.message)),
  unauthorized: 'refuse',
});
