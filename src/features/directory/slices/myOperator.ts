import { defineOperation } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { sameId, textOf } from '#/core/platform/read';
import type { ConciergeOperator } from '../records';

export const getOperatorList = defineOperation({
  type: 'GET_OPERATOR_LIST',
  request: (token: Token) => api.get(path`/api/voduzuduziz/operator/list`, token),
  pick: (body: { data: ConciergeOperator[] }) =>
    wholeList(
      wholeList(body.data).rows.map(operator => ({
        ...operator,
        business_name: textOf(operator.business_name),
        url: textOf(operator.url),
      })),
    ),
  emptyText: 'There was an error when getting Operator List',
});

export const removeOperator = defineOperation({
  type: 'REMOVE_OPERATOR',
  request: (id: number, token: Token) => api.post(path`/api/voduzuduziz/operator/${id}/remove`, token),
  pick: (body: object) => body,
  isDone: (id, token) => async () => {
    const outcome = await getOperatorList.ask(token);
    return outcome.kind === 'ok' && !outcome.data.rows.some(operator => sameId(operator.id, id));
  },
  notice: 'alert',
});

export const MyOperatorReducer = defineSlice()
  .follow(getOperatorList, {
    loading: 'isOperatorListLoading',
    error: 'operatorListError',
    rows: 'operatorList',
  })
  .follow(removeOperator, {
    loading: 'isRemoveOperatorLoading',
    error: 'removeOperatorError',
    result: 'removeOperatorSuccess',
    startsEmpty: true,
  });
