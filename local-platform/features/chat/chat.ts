/*
 * Answers how much a user hasn't read yet, for conversations and for notifications. The first
 * number is derived from the conversations on each call, the second is a stored counter.
 */
import { demoUsers } from '../../demoUsers';
import type { Feature } from '../../platform';
import { own } from '../../request';
import { type Conversation, say } from './conversations';

export { type Conversation, say };

declare module '../../platform' {
  interface PlatformState {
    /** How many notifications each user hasn't read. */
    unreadNotifications: Map<number, number>;
  }
}

const { selma } = demoUsers;

export const chat: Feature = platform => {
  platform.seed('unreadNotifications', () => new Map([[selma.id, 1]]));

  platform.get('/chat/unreadchats/:user/api', request => {
    const user = own(request, 'user');
    // Counts conversations, not messages: 3 unread in one and 1 in another give 2. Zero and a
    // missing entry both drop out, so conversations of others don't count.
    const unread = platform.state.conversations.filter(conversation => conversation.unread.get(user));
    return { obj: unread.length };
  });

  platform.get('/api/user/notifications/unread', request => ({
    data: platform.state.unreadNotifications.get(request.user.id) ?? 0,
  }));
};
