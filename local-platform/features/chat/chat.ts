import type { Account } from '#/core/records';
import { refuse } from '../../answers';
import { demoUsers } from '../../demoUsers';
import type { Feature, Platform } from '../../platform';
import { own } from '../../request';
import { type Conversation, say } from './conversations';

export { type Conversation, say };

declare module '../../platform' {
  interface PlatformState {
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
      kind: 'person',
      name: 'Johannes',
      unread: new Map([
        [selma.id, 2],
        [johannes.id, 0],
      ]),
      messages: [],
    },
    {
      id: 802,
      kind: 'person',
      name: 'Marie',
      unread: new Map([
        [anil.id, 1],
        [marie.id, 0],
      ]),
      messages: [],
    },
  ]);
  platform.seed('untold', () => []);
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
  const conversation: Conversation = {
    id,
    channel,
    kind: 'business',
    name,
    unread: new Map([[user.id, 0]]),
    messages: [],
  };
  state.conversations.push(conversation);
  return conversation;
}
