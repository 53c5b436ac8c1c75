import { defineOperation } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { readMembers } from '../readRecords';
import type { GroupChatMember } from '../records';
import { unauthorized } from './responses';

interface MemberRemoval {
  chat_single_channel_inbox_id: number;
  user_id: number;
  user_to_remove_id: number;
}

const removal = {
  request: (body: MemberRemoval, token: Token) => api.post(path`/chat/groupchat/removeuser`, token, body),
  pick: () => null,
  notice: 'reason',
  unauthorized,
} as const;

/** Leaves a conversation: the user is removed from its members. */
export const deleteChat = defineOperation({ type: 'DELETE_CHAT', ...removal, changes: ['inbox'] });

export const deleteGroupChatMember = defineOperation({ type: 'DELETE_GROUP_CHAT_MEMBER', ...removal });

export const getGroupChatMembers = defineOperation({
  type: 'GET_GROUP_CHAT_MEMBERS',
  request: (inboxId: number, token: Token) => api.get(path`/chat/groupchat/members/${inboxId}`, token),
  // The response is the plain list. Any other body explains why there is none.
  accept: ({ status, body }) => status < 300 && Array.isArray(body),
  pick: (members: GroupChatMember[]) => wholeList(readMembers(members)),
  unauthorized,
});
