import { defineOperation, isStatusOk } from '#/core/data/operation';
import { trackedPage } from '#/core/data/page';
import { noticeWithAdvice } from '#/core/data/showFailure';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path, withQuery } from '#/core/platform/path';
import { textOf } from '#/core/platform/read';
import type { ApiResponse, Paginator } from '#/core/platform/records';
import type { ContactsType, DirectoryContact, GiveQuerlsRequest } from '../records';
import { initiateChat } from './inbox';

/** The people of a business. Search results come as a single page. */
export const getContactList = defineOperation({
  type: 'FETCH_BUSINESS_CONTACT_LIST',
  request(appId: number, type: ContactsType, search: string, page: number, token: Token) {
    const query = { page, search: search || null };
    return type === 'directory'
      ? api.postForm(withQuery(path`/api/voduzuduziz/directory`, { app_id: appId, ...query }), token, {})
      : api.get(path`/api/v2/concierge/contacts/${appId}`, token, query);
  },
  accept: isStatusOk,
  pick({ data }: { data: Paginator<DirectoryContact> }, _appId, _type, search, page) {
    const { rows, next, ...place } = trackedPage(data, page);
    const contacts = rows.map(row => ({ ...row, name: textOf(row.name), telephone: textOf(row.telephone) }));
    return { ...place, rows: contacts, next: search ? null : next };
  },
  more: (_appId, _type, _search, page) => page > 1,
});

/** Gives some of the user's own coins to somebody. */
export const giveQuerls = defineOperation({
  type: 'GIVE_CONTACT_QUERLS',
  request: (request: GiveQuerlsRequest, token: Token) =>
    api.charge(withQuery(path`/api/wallet/querls/give`, { ...request }), token),
  pick: (body: ApiResponse) => body,
  changes: ['balance', 'history'],
  notice: noticeWithAdvice(
    'Your Querl$ may have been given. Please check your balance before you give again.',
  ),
});

export const ContactsReducer = defineSlice({
  /** The next page, or the last one if `nextPageUrl` is null. */
  currentPage: 1,
  nextPageUrl: null as string | null,
})
  .follow(
    getContactList,
    {
      loading: 'isFetchContactListLoading',
      moreLoading: 'isFetchMoreBusinessContactListLoading',
      error: 'fetchMoreContactListError',
      rows: 'businessContactList',
    },
    { success: ({ currentPage, nextPageUrl }) => ({ currentPage, nextPageUrl }) },
  )
  .follow(initiateChat, {
    loading: 'isInitiateContactChatLoading',
    error: 'initiateContactChatError',
    result: 'initiateContactChatSuccess',
    startsEmpty: true,
  })
  .follow(giveQuerls, {
    loading: 'isGiveContactQuerlsLoading',
    error: 'giveContactQuerlsError',
    result: 'giveContactQuerlsSuccess',
  });
