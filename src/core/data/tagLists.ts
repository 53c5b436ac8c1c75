import { api, type Token } from '../platform/api';
import { path } from '../platform/path';
import type { KeywordTag, Town } from '../platform/records';
import { defineOperation, type Operation } from './operation';
import { type Page, wholeList } from './page';
import { defineSlice } from './slice';

/** The keywords are the same for every list. If they can't be loaded, the picker says so. */
export const getKeywordTags = defineOperation({
  type: 'FETCH_KEYWORD_LIST',
  request: (token: Token) => api.get(path`/api/voduzuduziz/keywordtags`, token),
  pick: (body: { data: KeywordTag[] }) => wholeList(body.data),
  notice: 'none',
});

/** The keywords and towns for filtering a list, as several slices store them. Each list has its own towns. */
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
