/*
 * Turns stored conversations into the entries of a user's inbox. Private chats and groups are
 * listed page by page, those with businesses in one piece, and both go through the same filter,
 * order and conversion. A user sees a conversation if `unread` has an entry for them, even when
 * its count is 0.
 */
import type { Account } from '#/core/platform/records';
import type { InboxChannel } from '#/features/inbox/records';
import type { Feature, PlatformState } from '../../platform';
import { requireOwnId } from '../../request';
import { wallClock } from '../../wallClock';
import { type Conversation, titleOf } from './conversations';

/**
 * Stands in for the text of a message that has none. Other types of file are shown as "File".
 */
const summaries: Record<string, string> = { IMAGE: 'Photo', VIDEO: 'Video', AUDIO: 'Voice note' };

function channelOf(state: PlatformState, conversation: Conversation, user: Account): InboxChannel {
  // The newest message comes first. In a conversation without messages, `subject` and `updated_at`
  // stay undefined.
  const last = conversation.messages[0];
  return {
    id: conversation.id,
    ...titleOf(state, conversation, user),
    subject: last && (last.message || summaries[last.file_type ?? ''] || 'File'),
    type: conversation.kind === 'group' ? 'GROUP_CHAT' : 'SINGLE_CHANNEL',
    updated_at: last && wallClock(new Date(last.time)),
    pivot: { unread: conversation.unread.get(user.id) ?? 0 },
  };
}

/** Lists the conversations of a user, and counts those with unread messages. */
export const inbox: Feature = platform => {
  platform.get('/chat/unreadchats/:user/api', request => {
    const user = requireOwnId(request, 'user');
    // Counts conversations, not messages: unread counts of 3, 0 and 2 give 2. A missing entry is
    // skipped just like a 0.
    const unread = platform.state.conversations.filter(conversation => conversation.unread.get(user));
    return { obj: unread.length };
  });

  // `filter` makes a new array, so sorting it leaves the order in the state alone. Times are
  // compared as text, newest first, and a conversation without messages counts as '' and goes
  // last.
  const list = (user: Account, isBusiness: boolean) =>
    platform.state.conversations
      .filter(({ kind, unread }) => unread.has(user.id) && (kind === 'business') === isBusiness)
      .sort((one, other) => (other.messages[0]?.time ?? '').localeCompare(one.messages[0]?.time ?? ''))
      .map(conversation => channelOf(platform.state, conversation, user));

  platform.get('/chat/api/getpersonalinbox/pagination/:limit/:skip', request => {
    const skip = request.number('skip');
    return { obj: list(request.user, false).slice(skip, skip + request.number('limit')) };
  });

  platform.get('/chat/getbusinessinbox/:user/api', request => {
    requireOwnId(request, 'user');
    return { obj: list(request.user, true) };
  });
};
