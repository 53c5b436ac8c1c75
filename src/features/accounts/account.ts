import { api, type Reply, type Token } from '#/core/api';
import { ERROR_MESSAGE, notify } from '#/core/notify';
import { type Dispatch, defineOperation, inTime } from '#/core/operation';
import { path } from '#/core/path';
import { isOn } from '#/core/read';
import type { Account } from '#/core/records';
import { keepAccount } from '#/core/session';
import { application } from './requests/application';

const getAccount = defineOperation({
  type: 'GET_ACCOUNT',
  request: (token: Token) => api.get(path`/api/user`, token),
  // The one answer that is the record itself.
  accept: ({ status, body }: Reply) => status === 200 && Boolean(body?.id),
  pick: (body: Account) => body,
  // Nobody has asked for it: the next visit of the home screen tries again.
  notice: 'none',
});

/** Keeps the signed-in user as the platform knows them now. True when it could be had. */
export const reloadAccount =
  (token: Token) =>
  async (dispatch: Dispatch): Promise<boolean> => {
    const outcome = await inTime(dispatch(getAccount(token)));
    if (outcome?.kind === 'ok') await keepAccount(outcome.data);
    return outcome?.kind === 'ok';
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
  notice: outcome => {
    const hasReason = 'message' in outcome && outcome.message !== ERROR_MESSAGE;
    if (hasReason) notify.alert(outcome.message);
    else notify.toast(ERROR_MESSAGE);
  },
  unauthorized: 'refuse',
});
