import { api, type Token } from './api';
import { defineOperation, type Operation } from './operation';
import { type Page, wholeList } from './page';
import { path } from './path';
import type { KeywordTag, Town } from './records';
import { asyncFields, type Handlers } from './reducer';

/** What several slices keep of the keywords and towns that narrow their lists. */
export interface TagLists {
  isFetchKeywordListLoading: boolean;
  keywordList: KeywordTag[];
  keywordListError: string | null;
  isFetchLocationListLoading: boolean;
  locationList: Town[];
  locationListError: string | null;
}

export const noTagLists: TagLists = {
  isFetchKeywordListLoading: false,
  keywordList: [],
  keywordListError: null,
  isFetchLocationListLoading: false,
  locationList: [],
  locationListError: null,
};

/** The same for every list. Its picker says when they can't be had. */
export const getKeywordTags = defineOperation({
  type: 'FETCH_KEYWORD_LIST',
  request: (token: Token) => api.get(path`/api/voduzuduziz/keywordtags`, token),
  pick: (body: { data: KeywordTag[] }) => wholeList(body.data),
  notice: 'none',
});

const fields = asyncFields<TagLists>();

/** Which towns there are depends on the list. */
export const tagListFields = <State extends TagLists>(towns: Operation<never[], Page<Town>>) =>
  ({
    ...fields(getKeywordTags, {
      loading: 'isFetchKeywordListLoading',
      error: 'keywordListError',
      rows: 'keywordList',
    }),
    ...fields(towns, {
      loading: 'isFetchLocationListLoading',
      error: 'locationListError',
      rows: 'locationList',
    }),
  }) as unknown as Handlers<State>;
