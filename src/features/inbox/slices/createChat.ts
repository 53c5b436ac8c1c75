import { api, type Token } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import { asyncFields, createReducer } from '#/core/reducer';
import type { InitiateChatV2Request, StartedConversation } from '../records';
import { startRow, withReason } from './startRow';

interface CreateChatState {
  isInitiateCreateChatLoading: boolean;
  initiateCreateChatSuccess: StartedConversation | null;
  initiateCreateChatError: string | null;
}

const initial: CreateChatState = {
  isInitiateCreateChatLoading: false,
  initiateCreateChatSuccess: null,
  initiateCreateChatError: null,
};

/** Posts a first message to whom the request names. */
export const initiateChat = defineOperation({
  type: 'INITIATE_CREATE_CHAT',
  request: async ({ type, id, message }: InitiateChatV2Request, token: Token) =>
    withReason(await api.post(path`/chat/api/v2/initiatechat`, token, { type, id, message })),
  ...startRow,
});

const fields = asyncFields<CreateChatState>();

export const CreateChatReducer = createReducer(
  initial,
  fields(initiateChat, {
    loading: 'isInitiateCreateChatLoading',
    error: 'initiateCreateChatError',
    result: 'initiateCreateChatSuccess',
    start: { initiateCreateChatSuccess: null },
  }),
);
