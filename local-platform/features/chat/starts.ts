import type { Account } from '#/core/platform/records';
import type { Feature, Platform, PlatformState } from '../../platform';
import { type PlatformRequest, requireOwnId } from '../../request';
import { refuse } from '../../responses';
import { ASSISTANT, type Conversation, personOf, sendChatMessage } from './conversations';

/** The id of a chat channel is that of the business or the person plus one of these numbers. */
const BUSINESSES = 5000;
const PEOPLE = 100_000;

export const channelOfPerson = (id: number) => PEOPLE + id;
export const channelOfBusiness = (id: number) => BUSINESSES + id;

const OWNER = 1716;

/** Name and picture of a business, for its conversations. */
export function businessOf({ merchants }: PlatformState, id: number) {
  if (id === OWNER) return { name: 'Orvan', image_name: 'shops-orvan' };
  const merchant = merchants.find(({ business_id }) => business_id === id);
  return { name: merchant?.name ?? `Business ${id}`, image_name: merchant?.image_logo_name };
}

/** Starts conversations with businesses, people and the assistant. */
export const starts: Feature = platform => {
  platform.get('/chat/api/chatchannel/get/:business', request => ({
    obj: { id: channelOfBusiness(request.number('business')) },
  }));

  platform.post('/chat/api/initiatechat', request => {
    requireOwnId(request, 'user_id');
    return begin(platform, request, request.number('chat_channel_id'));
  });

  platform.post('/chat/api/v2/initiatechat', request => {
    const offset = { BUSINESS_ID: BUSINESSES, USER_ID: PEOPLE }[request.text('type')] ?? 0;
    return begin(platform, request, request.number('id') + offset);
  });
};

function begin(platform: Platform, request: PlatformRequest<Account>, channel: number) {
  const conversation = conversationOn(platform.state, channel, request.user);
  const text = request.text('message', '');
  if (text) sendChatMessage(platform, conversation, request.user, text);
  return { obj: { id: conversation.id } };
}

/** The conversation between a business and a user. It is created if there is none. */
export const conversationWith = (state: PlatformState, business: number, user: Account): Conversation =>
  conversationOn(state, BUSINESSES + business, user);

/** Finds the user's conversation on a channel, or creates it: there is never a second one. */
function conversationOn(state: PlatformState, channel: number, user: Account): Conversation {
  const { conversations } = state;
  const isPerson = channel > PEOPLE;
  const other = isPerson ? personOf(state, channel - PEOPLE) : undefined;
  const isKnown = channel === ASSISTANT || other || (channel > BUSINESSES && !isPerson);
  if (!isKnown || other?.id === user.id) throw refuse(404, 'There is no such channel.');

  const held = conversations.find(
    ({ kind, channel: own, unread }) =>
      unread.has(user.id) && (other ? kind === 'person' && unread.has(other.id) : own === channel),
  );
  if (held) return held;

  const { name, image_name }: Pick<Conversation, 'name' | 'image_name'> =
    channel === ASSISTANT ? { name: 'Velmo' } : (other ?? businessOf(state, channel - BUSINESSES));
  const begun: Conversation = {
    id: Math.max(800, ...conversations.map(({ id }) => id)) + 1,
    channel,
    name,
    image_name,
    kind: other ? 'person' : 'business',
    unread: new Map([user.id, ...(other ? [other.id] : [])].map(member => [member, 0])),
    messages: [],
  };
  conversations.push(begun);
  return begun;
}
