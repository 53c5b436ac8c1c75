import { api, type Token } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import { numberOf } from '#/core/read';
import { asyncFields, createReducer } from '#/core/reducer';
import type { BusinessChatChannel, InitiateChatRequest, StartedConversation } from '../records';
import { startRow, withReason } from './startRow';

interface InboxState {
  isGetChannelIdLoading: boolean;
  channelId: BusinessChatChannel | null;
  channelIdError: string | null;
  isChatInitiateLoading: boolean;
  isChatInitiated: StartedConversation | false;
}

const initial: InboxState = {
  isGetChannelIdLoading: false,
  channelId: null,
  channelIdError: null,
  isChatInitiateLoading: false,
  isChatInitiated: false,
};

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
  ...fields(getChannelId, {
    loading: 'isGetChannelIdLoading',
    error: 'channelIdError',
    result: 'channelId',
    start: { channelId: null },
  }),
  ...fields(initiateChat, { loading: 'isChatInitiateLoading', result: 'isChatInitiated' }),
});
