import { defineOperation } from '#/core/data/operation';
import { skippedPage, trackedPage, wholeList } from '#/core/data/page';
import { showFailure, showReadFailure } from '#/core/data/showFailure';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { numberOf, textOf } from '#/core/platform/read';
import type { ApiResponse, Paginator } from '#/core/platform/records';
import type {
  BusinessChatChannel,
  GroupMembership,
  InboxChannel,
  InboxKind,
  InitiateChatRequest,
  UserNotification,
} from '../records';
import {
  addGroupChat,
  addGroupChatDepartmentMembershipTypesMembers,
  addGroupChatImage,
  getGroupChatDepartmentMembershipTypesMembers,
} from './groupSpace';
import { startOptions, withReason } from './startOptions';

const PAGE = 10;

const readChannel = (channel: InboxChannel): InboxChannel => ({
  ...channel,
  id: numberOf(channel.id),
  name: textOf(channel.name),
  pivot: { unread: Number(channel.pivot?.unread) || 0 },
});

/** One kind of the user's conversations: the personal ones page by page, those with businesses all at once. */
export const getInboxList = defineOperation({
  type: 'GET_INBOX',
  request: (userId: number, kind: InboxKind, skip: number, token: Token) =>
    kind === 'business'
      ? api.get(path`/chat/getbusinessinbox/${userId}/api`, token)
      : api.get(path`/chat/api/getpersonalinbox/pagination/${PAGE}/${skip}`, token),
  pick(body: { obj: InboxChannel[] }, _userId, kind, skip) {
    const channels = body.obj.map(readChannel);
    return kind === 'business' ? wholeList(channels) : skippedPage(channels, skip, PAGE);
  },
  more: (_userId, _kind, skip) => skip > 0,
  notice: showReadFailure,
  emptyText: 'There was an error when sending request',
});

export const getUserNotifications = defineOperation({
  type: 'GET_USER_NOTIFICATIONS',
  request: (appId: number, search: string, page: number, token: Token) =>
    api.get(path`/api/user/notifications`, token, { page, app_id: appId, search: search || null }),
  pick: (body: { data: Paginator<UserNotification> }, _appId, _search, page) => trackedPage(body.data, page),
  more: (_appId, _search, page) => page > 1,
  notice: showReadFailure,
});

/** Marks all of the user's notifications as read, not only those on the screen. */
export const markNotificationAsRead = defineOperation({
  type: 'MARK_NOTIFICATION_AS_READ',
  request: (token: Token) => api.post(path`/api/user/notifications/read`, token),
  pick: (body: ApiResponse) => body,
  // The number of unread ones may have been requested before, and its response may come later.
  changes: ['unread'],
  notice: showFailure,
  unauthorized: 'refuse',
});

/** The chat channel of a business. */
export const getChannelId = defineOperation({
  type: 'GET_BUSINESS_CHANNEL_ID',
  request: async (businessId: number, token: Token) =>
    withReason(await api.get(path`/chat/api/chatchannel/get/${businessId}`, token)),
  accept: ({ status, body }) => status === 200 && Boolean(body?.obj?.id),
  pick: ({ obj }: { obj: BusinessChatChannel }): BusinessChatChannel => ({ ...obj, id: numberOf(obj.id) }),
  notice: 'none',
});

/** Sends the first message to a channel. */
export const initiateChat = defineOperation({
  type: 'SET_INBOX_INITIATE_CHAT',
  types: { start: 'SET_INBOX_INITIATE_CHAT_LOADING', success: 'SET_INBOX_INITIATE_CHAT' },
  request: async ({ channel_id, message, user_id }: InitiateChatRequest, token: Token) =>
    withReason(
      await api.post(path`/chat/api/initiatechat`, token, { chat_channel_id: channel_id, message, user_id }),
    ),
  ...startOptions,
});

export const InboxReducer = defineSlice({
  /** The next page, or the last one if `notificationNextPageUrl` is null. */
  notificationCurrentPage: 1,
  notificationNextPageUrl: null as string | null,
  departmentsList: [] as GroupMembership['departments'],
  membershipTypesList: [] as GroupMembership['membership_types'],
  membersList: [] as GroupMembership['members'],
})
  .follow(getInboxList, {
    loading: 'isGetInboxLoading',
    moreLoading: 'isGetMoreInboxLoading',
    error: 'getInboxError',
    rows: 'inboxList',
  })
  .follow(
    getUserNotifications,
    {
      loading: 'isGetUserNotificationsLoading',
      moreLoading: 'isGetMoreUserNotificationsLoading',
      error: 'userNotificationsError',
      rows: 'userNotifications',
    },
    {
      success: ({ currentPage, nextPageUrl }) => ({
        notificationCurrentPage: currentPage,
        notificationNextPageUrl: nextPageUrl,
      }),
    },
  )
  .follow(markNotificationAsRead, {
    loading: 'isMarkNotificationAsReadLoading',
    error: 'markNotificationAsReadError',
    result: 'markNotificationAsReadSuccess',
  })
  .follow(getChannelId, {
    loading: 'isGetChannelIdLoading',
    error: 'channelIdError',
    result: 'channelId',
    startsEmpty: true,
  })
  .follow(initiateChat, { loading: 'isChatInitiateLoading', result: 'isChatInitiated', empty: false })
  .follow(addGroupChat, {
    loading: 'isFetchGroupChatLoading',
    error: 'fetchGroupChatError',
    result: 'fetchGroupChatSuccess',
    startsEmpty: true,
  })
  .follow(addGroupChatImage, {
    loading: 'isAddGroupChatImageLoading',
    error: 'addGroupChatImageError',
    result: 'addGroupChatImageSuccess',
    startsEmpty: true,
  })
  .follow(
    getGroupChatDepartmentMembershipTypesMembers,
    {
      loading: 'isGetGroupChatDepartmentMembershipTypesMembersLoading',
      error: 'getGroupChatDepartmentMembershipTypesMembersError',
    },
    {
      success: ({ departments, membership_types, members }) => ({
        departmentsList: departments,
        membershipTypesList: membership_types,
        membersList: members,
      }),
    },
  )
  .follow(addGroupChatDepartmentMembershipTypesMembers, {
    loading: 'isAddGroupChatDepartmentMembershipTypesMembersLoading',
    error: 'addGroupChatDepartmentMembershipTypesMembersError',
    result: 'addGroupChatDepartmentMembershipTypesMembersSuccess',
    startsEmpty: true,
  });
