import { api, type Reply, type Token } from '#/core/api';
import { notify } from '#/core/notify';
import { defineOperation, type Failure } from '#/core/operation';
import { countedPage } from '#/core/page';
import { path, withQuery } from '#/core/path';
import { isOff, listOf, sameId, textOf } from '#/core/read';
import type { Paginator } from '#/core/records';
import type { UserIdentifier } from '../records';

/** They may say neither yes nor no: then the work was done. */
const accept = ({ status, body }: Reply) => status < 300 && Boolean(body) && !isOff(body.success);

export const getIdentifiers = defineOperation({
  type: 'GET_IDENTIFIERS',
  request: (page: number, token: Token) => api.get(path`/api/user/identifiers`, token, { page }),
  accept,
  pick({ data }: { data?: Paginator<UserIdentifier> | null }, page) {
    // Who has linked none may get no list.
    const { rows, next } = countedPage({ ...data, data: listOf(data?.data) }, page);
    return {
      next,
      rows: rows.map(card => ({
        ...card,
        name: textOf(card.name),
        code: textOf(card.code),
        date: textOf(card.date),
        type: textOf(card.type),
      })),
    };
  },
  notice: 'alert',
});

/** The platform's word on a card, yes or no, passes by; a lost connection has to be seen. */
function tell({ kind, message }: Failure) {
  if (kind === 'refused') notify.toast(message);
  else notify.alert('Error', message);
}

export const deleteIdentifier = defineOperation({
  type: 'DELETE_IDENTIFIER',
  request: (id: number, token: Token) => api.post(path`/api/user/identifier/${id}/delete`, token),
  accept,
  pick: ({ message }: { message?: string }) => textOf(message),
  isDone: (id, token) => async () => {
    const linked = await getIdentifiers.ask(1, token);
    // It may stand on a later page.
    return linked.kind === 'ok' && !linked.data.next && !linked.data.rows.some(card => sameId(card.id, id));
  },
  notice: tell,
});

/** The code goes as the one query value, whatever it holds. */
export const linkIdentifier = defineOperation({
  type: 'LINK_IDENTIFIER',
  request: (code: string, token: Token) =>
    api.post(withQuery(path`/api/user/identifiers/link`, { code }), token),
  accept,
  pick: ({ message }: { message?: string }) => textOf(message),
  notice: 'reason',
});
