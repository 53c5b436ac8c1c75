import { type Dispatch, defineOperation, givesReason } from '#/core/data/operation';
import { notify } from '#/core/notices/notify';
import { api, type PlatformResponse, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { isOn } from '#/core/platform/read';
import type { Account } from '#/core/platform/records';
import { app } from '#/core/user/app';
import { keepAccount } from '#/core/user/session';
import { application } from './requests/application';

export const getAccount = defineOperation({
  type: 'GET_ACCOUNT',
  request: (token: Token) => api.get(path`/api/user`, token),
  // Unlike other responses, this one is the record itself, without `success` and `data`.
  accept: ({ status, body }: PlatformResponse) => status === 200 && Boolean(body?.id),
  pick: (body: Account) => body,
  // The user didn't ask for this request, so no message is shown if it fails.
  notice: 'none',
});

/**
 * Reloads and stores the signed-in user's account; resolves with whether that worked. Wrap it in `withTimeout`
 * where the user waits for it, since it may take long.
 */
export const reloadAccount =
  (token: Token) =>
  async (dispatch: Dispatch): Promise<boolean> => {
    const { account } = app.get();
    const outcome = await dispatch(getAccount(token));
    if (outcome.kind !== 'ok') return false;
    // The account was changed during the request, so this response may be outdated: load it again.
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
  // An empty response body also means success, but only with a 2xx status.
  accept: ({ status, body }: PlatformResponse) =>
    status >= 200 && status < 300 && (body === null || isOn(body?.success)),
  pick: () => null,
  // After a lost response: the token of a deleted account is rejected, which proves the deletion.
  isDone: (_reason, _password, token) => async () => (await getAccount.ask(token)).kind === 'unauthorized',
  notice: failure => (givesReason(failure) ? notify.alert(failure.message) : notify.toast(failure.message)),
  unauthorized: 'refuse',
});
