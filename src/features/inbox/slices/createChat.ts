import { defineOperation } from '#/core/data/operation';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import type { InitiateChatV2Request } from '../records';
import { startOptions, withReason } from './startOptions';

/** Sends the first message to the recipient that `type` and `id` name. */
export const initiateChat = defineOperation({
  type: 'INITIATE_CREATE_CHAT',
  request: async ({ type, id, message }: InitiateChatV2Request, token: Token) =>
    withReason(await api.post(path`/chat/api/v2/initiatechat`, token, { type, id, message })),
  ...startOptions,
});

export const CreateChatReducer = defineSlice().follow(initiateChat, {
  loading: 'isInitiateCreateChatLoading',
  error: 'initiateCreateChatError',
  result: 'initiateCreateChatSuccess',
  startsEmpty: true,
});
