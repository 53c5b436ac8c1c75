import { api, type Token } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { skippedPage, trackedPage, wholeList } from '#/core/page';
import { path } from '#/core/path';
import { numberOf, textOf } from '#/core/read';
import type { ApiResponse, Paginator } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import type {
  BusinessChatChannel,
  GroupMembership,
  InboxChannel,
  InboxKind,
  InitiateChatRequest,
  StartedConversation,
  UserNotification,
} from '../records';
import {
  addGroupChat,
  addGroupChatDepartmentMembershipTypesMembers,
  addGroupChatImage,
  getGroupChatDepartmentMembershipTypesMembers,
} from './groupSpace';
import { startRow, withReason } from './startRow';
import { tellFailure, tellReadFailure } from './tellFailure';

interface InboxState {
  isGetInboxLoading: boolean;
  inboxList: InboxChannel[];
  getInboxError: string | null;
  isGetMoreInboxLoading: boolean;
  isGetUserNotificationsLoading: boolean;
  userNotifications: UserNotification[];
  userNotificationsError: string | null;
  isGetMoreUserNotificationsLoading: boolean;
  /** The page to ask for next, if there is an address for it. */
  notificationCurrentPage: number;
  notificationNextPageUrl: string | null;
  isMarkNotificationAsReadLoading: boolean;
  markNotificationAsReadSuccess: ApiResponse | null;
  markNotificationAsReadError: string | null;
  isGetChannelIdLoading: boolean;
  channelId: BusinessChatChannel | null;
  channelIdError: string | null;
  isChatInitiateLoading: boolean;
  isChatInitiated: StartedConversation | false;
  isFetchGroupChatLoading: boolean;
  fetchGroupChatSuccess: StartedConversation | null;
  fetchGroupChatError: string | null;
  isAddGroupChatImageLoading: boolean;
  addGroupChatImageSuccess: object | null;
  addGroupChatImageError: string | null;
  isGetGroupChatDepartmentMembershipTypesMembersLoading: boolean;
  getGroupChatDepartmentMembershipTypesMembersError: string | null;
  departmentsList: GroupMembership['departments'];
  membershipTypesList: GroupMembership['membership_types'];
  membersList: GroupMembership['members'];
  isAddGroupChatDepartmentMembershipTypesMembersLoading: boolean;
  addGroupChatDepartmentMembershipTypesMembersSuccess: boolean | null;
  addGroupChatDepartmentMembershipTypesMembersError: string | null;
}

const initial: InboxState = {
  isGetInboxLoading: false,
  inboxList: [],
  getInboxError: null,
  isGetMoreInboxLoading: false,
  isGetUserNotificationsLoading: false,
  userNotifications: [],
  userNotificationsError: null,
  isGetMoreUserNotificationsLoading: false,
  notificationCurrentPage: 1,
  notificationNextPageUrl: null,
  isMarkNotificationAsReadLoading: false,
  markNotificationAsReadSuccess: null,
  markNotificationAsReadError: null,
  isGetChannelIdLoading: false,
  channelId: null,
  channelIdError: null,
  isChatInitiateLoading: false,
  isChatInitiated: false,
  isFetchGroupChatLoading: false,
  fetchGroupChatSuccess: null,
  fetchGroupChatError: null,
  isAddGroupChatImageLoading: false,
  addGroupChatImageSuccess: null,
  addGroupChatImageError: null,
  isGetGroupChatDepartmentMembershipTypesMembersLoading: false,
  getGroupChatDepartmentMembershipTypesMembersError: null,
  departmentsList: [],
  membershipTypesList: [],
  membersList: [],
  isAddGroupChatDepartmentMembershipTypesMembersLoading: false,
  addGroupChatDepartmentMembershipTypesMembersSuccess: null,
  addGroupChatDepartmentMembershipTypesMembersError: null,
};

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
  notice: tellReadFailure,
  emptyText: 'There was an error when sending request',
});

export const getUserNotifications = defineOperation({
  type: 'GET_USER_NOTIFICATIONS',
  request: (appId: number, search: string, page: number, token: Token) =>
    api.get(path`/api/user/notifications`, token, { page, app_id: appId, search: search || null }),
  pick: (body: { data: Paginator<UserNotification> }, _appId, _search, page) => trackedPage(body.data, page),
  more: (_appId, _search, page) => page > 1,
  notice: tellReadFailure,
});

/** All of the user's notifications, not only those on the screen. */
export const markNotificationAsRead = defineOperation({
  type: 'MARK_NOTIFICATION_AS_READ',
  request: (token: Token) => api.post(path`/api/user/notifications/read`, token),
  pick: (body: ApiResponse) => body,
  notice: tellFailure,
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

/** Posts a first message to a channel. */
export const initiateChat = defineOperation({
  type: 'SET_INBOX_INITIATE_CHAT',
  types: { start: 'SET_INBOX_INITIATE_CHAT_LOADING', success: 'SET_INBOX_INITIATE_CHAT' },
  request: async ({ channel_id, message, user_id }: InitiateChatRequest, token: Token) =>
    withReason(
      await api.post(path`/chat/api/initiatechat`, token, { chat_channel_id: channel_id, message, user_id }),
    ),
  ...startRow,
});

const fields = asyncFields<InboxState>();

export const InboxReducer = createReducer(initial, {
  ...fields(getInboxList, {
    loading: 'isGetInboxLoading',
    moreLoading: 'isGetMoreInboxLoading',
    error: 'getInboxError',
    rows: 'inboxList',
  }),
  ...fields(getUserNotifications, {
    loading: 'isGetUserNotificationsLoading',
    moreLoading: 'isGetMoreUserNotificationsLoading',
    error: 'userNotificationsError',
    rows: 'userNotifications',
    success: ({ currentPage, nextPageUrl }) => ({
      notificationCurrentPage: currentPage,
      notificationNextPageUrl: nextPageUrl,
    }),
  }),
  ...fields(markNotificationAsRead, {
    loading: 'isMarkNotificationAsReadLoading',
    error: 'markNotificationAsReadError',
    result: 'markNotificationAsReadSuccess',
  }),
  ...fields(getChannelId, {
    loading: 'isGetChannelIdLoading',
    error: 'channelIdError',
    result: 'channelId',
    start: { channelId: null },
  }),
  ...fields(initiateChat, { loading: 'isChatInitiateLoading', result: 'isChatInitiated' }),
  ...fields(addGroupChat, {
    loading: 'isFetchGroupChatLoading',
    error: 'fetchGroupChatError',
    result: 'fetchGroupChatSuccess',
    start: { fetchGroupChatSuccess: null },
  }),
  ...fields(addGroupChatImage, {
    loading: 'isAddGroupChatImageLoading',
    error: 'addGroupChatImageError',
    result: 'addGroupChatImageSuccess',
    start: { addGroupChatImageSuccess: null },
  }),
  ...fields(getGroupChatDepartmentMembershipTypesMembers, {
    loading: 'isGetGroupChatDepartmentMembershipTypesMembersLoading',
    error: 'getGroupChatDepartmentMembershipTypesMembersError',
    success: ({ departments, membership_types, members }) => ({
      departmentsList: departments,
      membershipTypesList: membership_types,
      membersList: members,
    }),
  }),
  ...fields(addGroupChatDepartmentMembershipTypesMembers, {
    loading: 'isAddGroupChatDepartmentMembershipTypesMembersLoading',
    error: 'addGroupChatDepartmentMembershipTypesMembersError',
    result: 'addGroupChatDepartmentMembershipTypesMembersSuccess',
    start: { addGroupChatDepartmentMembershipTypesMembersSuccess: null },
  }),
});
