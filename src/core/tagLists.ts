import type { Operation } from './operation';
import type { Page } from './page';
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

type Read<Row> = Operation<never[], Page<Row>>;

const fields = asyncFields<TagLists>();

export const tagListFields = <State extends TagLists>(keywords: Read<KeywordTag>, towns: Read<Town>) =>
  ({
    ...fields(keywords, {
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
