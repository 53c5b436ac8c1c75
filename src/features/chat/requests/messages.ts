import { defineOperation, isStatusOk } from '#/core/data/operation';
import { skippedPage, wholeList } from '#/core/data/page';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { listOf } from '#/core/platform/read';
import { readFiles, readMainInfo, readMessages } from '../readRecords';
import type { ChatFile, ChatMainInfo, ChatMessage } from '../records';
import { isOkOrEmpty, unauthorized } from './responses';

/** Groups use this channel type too. */
const SINGLE_CHANNEL = 'SINGLE_CHANNEL';

interface Paging {
  messageLimit: number;
  /** How many of the newest messages to skip. */
  messageSkip: number;
}

export const getChatHistory = defineOperation({
  type: 'GET_CHAT_HISTORY',
  request: (inboxId: number, userId: number, { messageLimit, messageSkip }: Paging, token: Token) =>
    api.get(path`/chat/api/getallchat/${inboxId}/${messageLimit}/${messageSkip}/${userId}/json`, token),
  accept: isOkOrEmpty,
  pick: (body: { obj: { messages?: ChatMessage[] | null } }, _inboxId, _userId, paging) =>
    skippedPage(readMessages(listOf(body.obj.messages)), paging.messageSkip, paging.messageLimit),
  more: (_inboxId, _userId, { messageSkip }) => messageSkip > 0,
  // The user hasn't asked for most of these requests, so their failures are silent.
  notice: 'none',
  unauthorized,
});

export const getChatMainInfo = defineOperation({
  type: 'SET_CHAT_MAIN_INFO',
  request: (inboxId: number, userId: number, token: Token) =>
    api.get(path`/chat/api/getchatmaininfo/${inboxId}/${userId}/json`, token),
  accept: isOkOrEmpty,
  pick: (body: { obj: ChatMainInfo }) => readMainInfo(body.obj),
  unauthorized,
});

export const sendMessage = defineOperation({
  type: 'SEND_MESSAGE',
  request: (userId: number, inboxId: number, text: string, token: Token) =>
    api.post(path`/chat/api/sendmessage`, token, {
      user_id: userId,
      channel_type: SINGLE_CHANNEL,
      chat_channel_id: inboxId,
      user_message: text,
    }),
  pick: () => null,
  unauthorized,
});

export const sendFile = defineOperation({
  type: 'SEND_FILE',
  request: (inboxId: number, userId: number, base64: string, name: string, token: Token) =>
    api.postForm(path`/chat/api/mobile/sendfile`, token, {
      chat_single_channel_inbox_id: inboxId,
      user_id: userId,
      file: base64,
      file_name: name,
      channelType: SINGLE_CHANNEL,
    }),
  accept: isOkOrEmpty,
  pick: () => null,
  unauthorized,
});

const inSilence = { accept: () => true, pick: () => null, notice: 'none', unauthorized } as const;

/** Makes the platform send the realtime events for new messages. */
export const pushTrigger = defineOperation({
  type: 'PUSH_TRIGGER',
  request: (token: Token) => api.get(path`/chat/api/triggerpusher/json`, token),
  ...inSilence,
});

export const readChat = defineOperation({
  type: 'READ_CHAT',
  request: (inboxId: number, userId: number, token: Token) =>
    api.get(path`/chat/api/readchat/${inboxId}/${userId}`, token),
  ...inSilence,
  accept: isStatusOk,
  changes: ['inbox'],
});

export const getChatFiles = defineOperation({
  type: 'GET_CHAT_FILES',
  request: (token: Token, inboxId: number) =>
    api.get(path`/chat/api/getchatfiles/onefolder/${inboxId}`, token),
  pick: (body: { obj: { files: ChatFile[] } }) => wholeList(readFiles(body.obj.files)),
  emptyText: 'There was an error when getting files',
  unauthorized,
});
