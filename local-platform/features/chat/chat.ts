import type { Account } from '#/core/records';
import { refuse } from '../../answers';
import { demoUsers } from '../../demoUsers';
import type { Feature, Platform } from '../../platform';
import { own } from '../../request';

interface Message {
  userId: number;
  userName: string;
  userImageName?: string | null;
  chatChannelId: number;
  message: string;
  time: string;
  pushType: 'MESSAGE';
}

export interface Conversation {
  id: number;
  /** The business's chat channel that it began on; none between users. */
  channel?: number;
  name: string;
  /** How many messages each member hasn't read, by user id. */
  unread: Map<number, number>;
  /** Newest first. */
  messages: Message[];
}

declare module '../../platform' {
  interface PlatformState {
    conversations: Conversation[];
    /** How many notifications each user hasn't read. */
    unreadNotifications: Map<number, number>;
  }
}

/** The application's own assistant answers on this channel, any business on 5000 and its id. */
const ASSISTANT = 6;
const BUSINESSES = 5000;

const { selma, anil, johannes, marie } = demoUsers;

export const chat: Feature = platform => {
  platform.seed('conversations', () => [
    {
      id: 801,
      name: 'Johannes',
      unread: new Map([
        [selma.id, 2],
        [johannes.id, 0],
      ]),
      messages: [],
    },
    {
      id: 802,
      name: 'Marie',
      unread: new Map([
        [anil.id, 1],
        [marie.id, 0],
      ]),
      messages: [],
    },
  ]);
  platform.seed('unreadNotifications', () => new Map([[selma.id, 1]]));

  platform.get('/chat/api/chatchannel/get/:business', request => ({
    obj: { id: BUSINESSES + request.number('business') },
  }));

  platform.post('/chat/api/initiatechat', request => {
    own(request, 'user_id');
    const channel = request.number('chat_channel_id');
    const text = request.text('message');
    if (channel !== ASSISTANT && channel <= BUSINESSES) throw refuse(404, 'There is no such channel.');
    const conversation = conversationOn(platform, channel, request.user);
    say(platform, conversation, request.user, text);
    return { obj: { id: conversation.id } };
  });

  platform.get('/chat/unreadchats/:user/api', request => {
    const user = own(request, 'user');
    const unread = platform.state.conversations.filter(conversation => conversation.unread.get(user));
    return { obj: unread.length };
  });

  platform.get('/api/user/notifications/unread', request => ({
    data: platform.state.unreadNotifications.get(request.user.id) ?? 0,
  }));
};

function conversationOn({ state }: Platform, channel: number, user: Account) {
  const held = state.conversations.find(
    conversation => conversation.channel === channel && conversation.unread.has(user.id),
  );
  if (held) return held;
  const id = 801 + state.conversations.length;
  const name = channel === ASSISTANT ? 'Velmo' : `Business ${channel - BUSINESSES}`;
  const conversation: Conversation = { id, channel, name, unread: new Map([[user.id, 0]]), messages: [] };
  state.conversations.push(conversation);
  return conversation;
}

/** Adds a message and tells every member, the author's other devices included. */
export function say(platform: Platform, conversation: Conversation, author: Account, text: string) {
  const message: Message = {
    userId: author.id,
    userName: author.name,
    userImageName: author.image_name,
    chatChannelId: conversation.id,
    message: text,
    time: new Date().toISOString(),
    pushType: 'MESSAGE',
  };
  conversation.messages.unshift(message);
  for (const [member, unread] of conversation.unread) {
    if (member !== author.id) conversation.unread.set(member, unread + 1);
    platform.publish(`user-chat-channel-${member}`, 'my-event', message);
  }
}
