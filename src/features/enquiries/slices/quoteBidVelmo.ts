import { defineOperation } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { noticeWithAdvice } from '#/core/data/showFailure';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { listOf, numberOf, textOf } from '#/core/platform/read';
import type { QuoteBidCategory, QuoteBidRequest } from '../records';

/** The categories of requests, the same for every user. */
export const getQuoteBidInitiate = defineOperation({
  type: 'FETCH_QUOTE_BID_INITIATE',
  request: () => api.get(path`/api/bidquote/categories/get`, null),
  pick: (body: { data: QuoteBidCategory[] }) =>
    wholeList(
      wholeList(body.data).rows.map(category => ({
        ...category,
        id: numberOf(category.id),
        name: textOf(category.name),
        categorysubs: listOf(category.categorysubs),
      })),
    ),
  notice: 'none',
  unauthorized: 'refuse',
});

/** Shared by the operations that send a request to businesses. */
export const posted = {
  pick: (body: { data?: unknown }) => body.data ?? null,
  notice: noticeWithAdvice(
    'Your request may have been sent. Please check your inbox before you send it again.',
  ),
  changes: ['inbox'],
} as const;

export const toOneBusiness = (request: QuoteBidRequest, token: Token) =>
  api.charge(path`/api/bidquote/create/business`, token, request);

export const postQuoteBid = defineOperation({
  ...posted,
  type: 'POST_QUOTE_BID',
  request: (request: QuoteBidRequest, businessId: number | undefined, token: Token) =>
    businessId ? toOneBusiness(request, token) : api.charge(path`/api/bidquote/create`, token, request),
});

export const QuoteBidVelmoReducer = defineSlice()
  .follow(getQuoteBidInitiate, {
    loading: 'isQuoteBidInitiateLoading',
    error: 'quoteBidInitiateError',
    rows: 'quoteBidInitiate',
  })
  .follow(postQuoteBid, {
    loading: 'isPostQuoteBidLoading',
    error: 'postQuoteBidError',
    result: 'postQuoteBidSuccess',
    startsEmpty: true,
  });
