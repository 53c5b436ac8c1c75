import type { Account } from '#/core/records';
import { refuse } from '../../answers';
import type { Feature, Platform } from '../../platform';
import { own, type PlatformRequest } from '../../request';
import { type Conversation, say } from './conversations';

/** The application's own assistant answers on this channel, any business on 5000 and its id. */
const ASSISTANT = 6;
const BUSINESSES = 5000;

/** How a conversation begins: with a first message to a channel. */
export const starts: Feature = platform => {
  platform.get('/chat/api/chatchannel/get/:business', request => ({
    obj: { id: BUSINESSES + request.number('business') },
  }));

  platform.post('/chat/api/initiatechat', request => {
    own(request, 'user_id');
    return begin(platform, request, request.number('chat_channel_id'));
  });

  platform.post('/chat/api/v2/initiatechat', request => {
    const isBusiness = request.text('type') === 'BUSINESS_ID';
    return begin(platform, request, request.number('id') + (isBusiness ? BUSINESSES : 0));
  });
};

/** A user has one conversation on each channel, however often it is begun. */
function begin(platform: Platform, request: PlatformRequest<Account>, channel: number) {
  if (channel !== ASSISTANT && channel <= BUSINESSES) throw refuse(404, 'There is no such channel.');
  const conversation = conversationOn(platform, channel, request.user);
  const text = request.text('message', '');
  if (text) say(platform, conversation, request.user, text);
  return { obj: { id: conversation.id } };
}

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
