import { defineOperation } from '#/core/data/operation';
import { countedPage, wholeList } from '#/core/data/page';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import type { Paginator } from '#/core/platform/records';
import type { FeedFilter, FeedSearch } from '../records';
import type { FeedRow } from './readPost';

interface Entries<Item> {
  /** Part of the action types: "POSTS" gives "GET_POSTS" and "SEARCH_POSTS". */
  name: string;
  /** The feed contains posts and listings; only entries of this type are returned. */
  type: 'POST' | 'MARKETPLACE';
  read: (row: FeedRow) => Item;
}

/** Two requests for the feed of posts and listings: page by page, and a search with only one page. */
export function defineFeedReads<Item>({ name, type, read }: Entries<Item>) {
  /** An entry whose post or listing was deleted has no data, and is left out. */
  const wanted = (rows: FeedRow[]) => rows.filter(row => row.type === type && row.data).map(read);
  return {
    getPage: defineOperation({
      type: `GET_${name}`,
      request: ({ app_id, category, subcategory, location }: FeedFilter, page: number, token: Token) =>
        api.get(path`/api/marketplacefeed/feeds`, token, {
          app_id,
          // The platform expects no page number for the first page of listings.
          page: type === 'POST' || page > 1 ? page : null,
          category: category || null,
          'subcategory[0]': subcategory || null,
          'locations[0]': location || null,
        }),
      pick: (body: { data: Paginator<FeedRow> }, _filter, page) => {
        const { rows, next } = countedPage(body.data, page);
        return { rows: wanted(rows), next };
      },
      more: (_filter, page) => page > 1,
      notice: 'alert',
    }),

    search: defineOperation({
      type: `SEARCH_${name}`,
      request: ({ search, ...filter }: FeedSearch, token: Token) =>
        api.post(path`/api/marketplacefeed/search`, token, { ...filter, search: search || null, page: 1 }),
      pick: (body: { data: Paginator<FeedRow> }) => {
        const { rows } = wholeList(body.data.data);
        return { rows: wanted(rows), next: null };
      },
      notice: 'alert',
    }),
  };
}
