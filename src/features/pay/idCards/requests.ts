import { defineOperation, type Failure } from '#/core/data/operation';
import { countedPage } from '#/core/data/page';
import { notify } from '#/core/notices/notify';
import { api, type PlatformResponse, type Token } from '#/core/platform/api';
import { path, withQuery } from '#/core/platform/path';
import { isOff, listOf, sameId, textOf } from '#/core/platform/read';
import type { Paginator } from '#/core/platform/records';
import type { UserIdentifier } from '../records';

/** Responses may come without `success`, which means that the request has worked. */
const accept = ({ status, body }: PlatformResponse) => status < 300 && Boolean(body) && !isOff(body.success);

export const getIdentifiers = defineOperation({
  type: 'GET_IDENTIFIERS',
  request: (page: number, token: Token) => api.get(path`/api/user/identifiers`, token, { page }),
  accept,
  pick({ data }: { data?: Paginator<UserIdentifier> | null }, page) {
    // If the user has linked no cards, the list may be missing.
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

/** A refusal is shown as a toast. A lost response is shown as an alert, so that nobody misses it. */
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
    // If there are further pages, the card may still be on one of them.
    return linked.kind === 'ok' && !linked.data.next && !linked.data.rows.some(card => sameId(card.id, id));
  },
  notice: tell,
});

/** The scanned code may contain any characters, so `withQuery` encodes it. */
export const linkIdentifier = defineOperation({
  type: 'LINK_IDENTIFIER',
  request: (code: string, token: Token) =>
    api.post(withQuery(path`/api/user/identifiers/link`, { code }), token),
  accept,
  pick: ({ message }: { message?: string }) => textOf(message),
  notice: 'reason',
});
