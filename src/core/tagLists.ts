import { api, type Token } from './api';
import { defineOperation, type Operation } from './operation';
import { type Page, wholeList } from './page';
import { path } from './path';
import type { KeywordTag, Town } from './records';
import { defineSlice } from './slice';

/** The same for every list. Its picker says when they can't be had. */
export const getKeywordTags = defineOperation({
  type: 'FETCH_KEYWORD_LIST',
  request: (token: Token) => api.get(path`/api/voduzuduziz/keywordtags`, token),
  pick: (body: { data: KeywordTag[] }) => wholeList(body.data),
  notice: 'none',
});

/** What several slices keep of the keywords and towns that narrow their lists. Which towns there are depends on the list. */
export const tagLists = (towns: Operation<never[], Page<Town>>) =>
  defineSlice()
    .follow(getKeywordTags, {
      loading: 'isFetchKeywordListLoading',
      error: 'keywordListError',
      rows: 'keywordList',
    })
    .follow(towns, {
      loading: 'isFetchLocationListLoading',
      error: 'locationListError',
      rows: 'locationList',
    });
