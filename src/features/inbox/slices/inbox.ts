import { api, type Token } from '#/core/api';
import { notify } from '#/core/notify';
import { defineOperation, type Failure } from '#/core/operation';
import { skippedPage, trackedPage, wholeList } from '#/core/page';
import { path } from '#/core/path';
import { numberOf, textOf } from '#/core/read';
import type { ApiResponse, Paginator } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import type {
  BusinessChatChannel,
  InboxChannel,
  InboxKind,
  InitiateChatRequest,
  StartedConversation,
  UserNotification,
} from '../records';
import { startRow, withReason } from './startRow';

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
};

/** How all failures of the inbox are told. */
export const tellFailure = ({ kind, message, status = 0 }: Failure): void => {
  const isReason = kind === 'refused' && status < 400;
  notify.toast(isReason ? message : 'Something went wrong, please try again.');
};

const PAGE = 10;

const readChannel = (channel: InboxChannel): InboxChannel => ({
  ...channel,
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
  notice: tellFailure,
});

export const getUserNotifications = defineOperation({
  type: 'GET_USER_NOTIFICATIONS',
  request: (appId: number, search: string, page: number, token: Token) =>
    api.get(path`/api/user/notifications`, token, { page, app_id: appId, search: search || null }),
  pick: (body: { data: Paginator<UserNotification> }, _appId, _search, page) => trackedPage(body.data, page),
  more: (_appId, _search, page) => page > 1,
  notice: tellFailure,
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
});
