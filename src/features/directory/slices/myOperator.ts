import { api, type Token } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { wholeList } from '#/core/page';
import { path } from '#/core/path';
import { textOf } from '#/core/read';
import { asyncFields, createReducer } from '#/core/reducer';
import type { ConciergeOperator } from '../records';

interface MyOperatorState {
  isOperatorListLoading: boolean;
  operatorList: ConciergeOperator[];
  operatorListError: string | null;
  isRemoveOperatorLoading: boolean;
  removeOperatorSuccess: object | null;
  removeOperatorError: string | null;
}

const initial: MyOperatorState = {
  isOperatorListLoading: false,
  operatorList: [],
  operatorListError: null,
  isRemoveOperatorLoading: false,
  removeOperatorSuccess: null,
  removeOperatorError: null,
};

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
  notice: 'alert',
});

const fields = asyncFields<MyOperatorState>();

export const MyOperatorReducer = createReducer(initial, {
  ...fields(getOperatorList, {
    loading: 'isOperatorListLoading',
    error: 'operatorListError',
    rows: 'operatorList',
  }),
  ...fields(removeOperator, {
    loading: 'isRemoveOperatorLoading',
    error: 'removeOperatorError',
    result: 'removeOperatorSuccess',
    start: { removeOperatorSuccess: null },
  }),
});
