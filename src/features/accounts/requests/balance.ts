import { type Dispatch, defineOperation } from '#/core/data/operation';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { numberOf } from '#/core/platform/read';
import { app } from '#/core/user/app';

/** Several slices store the balance: this one request updates them all. */
export const getQuerlsBalance = defineOperation({
  type: 'GET_QUERLS_BALANCE',
  request: (token: Token) => api.get(path`/api/wallet/querls/balance`, token),
  pick: (body: { data: { balance: number | string } }) => numberOf(body.data.balance),
  onlyNewest: true,
});

/** The `snapshot` of requests that add coins, such as redeeming a code: a new balance proves success. */
export async function snapshotBalance(token: Token): Promise<number | undefined> {
  const balance = await getQuerlsBalance.ask(token);
  return balance.kind === 'ok' ? balance.data : undefined;
}

/** Reloads the balance. All scenes pass this function to `useReloadOnChange`, so it runs once for all of them. */
export const readBalance = (dispatch: Dispatch) => dispatch(getQuerlsBalance(app.get().token));
