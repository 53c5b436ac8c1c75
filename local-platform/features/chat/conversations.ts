import type { Account } from '#/core/records';
import type { ChatMessage } from '#/features/chat/records';
import { refuse } from '../../answers';
import type { Platform, PlatformState } from '../../platform';
import type { PlatformRequest } from '../../request';
import { townspeople } from './people';

/** Who can be a member: a user, or somebody who has no account to sign in with. */
export type Person = Pick<Account, 'id' | 'name' | 'last_name' | 'image_name'>;

export interface Conversation {
  id: number;
  /** The chat channel that it began on; none in groups. */
  channel?: number;
  kind: 'business' | 'person' | 'group';
  /** Of the business or the group: two people each see the other's name, by `titleOf`. */
  name: string;
  image_name?: string | null;
  /** Nobody can write any more. */
  isClosed?: boolean;
  /** The members, by user id, with how many messages each hasn't read. */
  unread: Map<number, number>;
  /** User ids. */
  admins?: Set<number>;
  milestones?: Milestone[];
  /** Newest first. */
  messages: Message[];
}

/** A goal of a group, reached task by task. */
export interface Milestone {
  id: number;
  name: string;
  tasks: { id: number; name: string; isDone: boolean }[];
}

/** As it is sent in realtime. `time` is an ISO text. */
export interface Message extends ChatMessage {
  time: string;
}

declare module '../../platform' {
  interface PlatformState {
    conversations: Conversation[];
    /** Messages that were stored and that no member has been told of yet. */
    untold: { conversation: Conversation; message: Message }[];
  }
}

/** The application's own assistant: it reads this channel and answers by itself. */
export const ASSISTANT = 6;
const velmo: Person = { id: ASSISTANT, name: 'Velmo', last_name: '', image_name: 'people-velmo' };
const ANSWERS_AFTER = 900;

/** They write to the demo users, who are people too. */
const others: Person[] = [
  { id: 201, name: 'Tangeni', last_name: 'Hamunyela', image_name: 'people-tangeni' },
  { id: 202, name: 'Maria-Magdalena', last_name: 'von Schlettwein-Ndjoba', image_name: null },
  { id: 203, name: 'Ravi', last_name: 'Seegobin', image_name: 'people-ravi' },
  { id: 204, name: 'Ndapewa', last_name: 'Iipinge', image_name: 'people-ndapewa' },
];

export const personOf = ({ accounts }: PlatformState, id: number): Person | undefined =>
  [...accounts.users, ...others, ...townspeople].find(person => person.id === id);

/** The name and the picture under which a member finds the conversation. */
export function titleOf(state: PlatformState, conversation: Conversation, reader: Person) {
  const { kind, name, image_name, unread } = conversation;
  const other = kind === 'person' && [...unread.keys()].find(id => id !== reader.id);
  const person = other && personOf(state, other);
  return person
    ? { name: `${person.name} ${person.last_name}`, image_name: person.image_name }
    : { name, image_name };
}

/** The conversation that the request names in the field `name`. Only its members get it. */
export function conversationOf(
  { state }: Platform,
  request: PlatformRequest<Account>,
  name: string,
): Conversation {
  const conversation = state.conversations.find(({ id }) => id === request.number(name));
  if (!conversation) throw refuse(404, 'There is no such conversation.');
  if (!conversation.unread.has(request.user.id))
    throw refuse(403, 'You are not a member of this conversation.');
  return conversation;
}

/** Who wrote it, and what: a text alone, or the fields of a file or a voucher. */
export const messageBy = (
  author: Person,
  conversation: Pick<Conversation, 'id'>,
  content: string | Partial<ChatMessage>,
  time = new Date(),
): Message => ({
  userId: author.id,
  userName: author.name,
  userImageName: author.image_name,
  chatChannelId: conversation.id,
  message: '',
  file_type: '',
  pushType: typeof content === 'string' ? 'MESSAGE' : 'FILE',
  ...(typeof content === 'string' ? { message: content } : content),
  time: time.toISOString(),
});

/** Stores a message. Its members hear of it by `tellMembers`. */
export function write(platform: Platform, conversation: Conversation, message: Message): void {
  conversation.messages.unshift(message);
  for (const [member, unread] of conversation.unread) {
    if (member !== message.userId) conversation.unread.set(member, unread + 1);
  }
  platform.state.untold.push({ conversation, message });
  if (conversation.channel === ASSISTANT && message.userId !== ASSISTANT) answer(platform, conversation);
}

function answer(platform: Platform, conversation: Conversation) {
  const timer = setTimeout(() => {
    const isHeld = platform.state.conversations.includes(conversation);
    if (isHeld)
      say(platform, conversation, velmo, 'Thank you! I am looking into it: https://example.com/help');
  }, ANSWERS_AFTER);
  timer.unref();
}

/** Publishes what was stored since the last time, to the authors' other devices too. */
export function tellMembers(platform: Platform): void {
  for (const { conversation, message } of platform.state.untold.splice(0)) {
    for (const member of conversation.unread.keys())
      platform.publish(`user-chat-channel-${member}`, 'my-event', message);
  }
}

/** Writes and tells at once. */
export function say(
  platform: Platform,
  conversation: Conversation,
  author: Person,
  content: string | Partial<ChatMessage>,
): void {
  write(platform, conversation, messageBy(author, conversation, content));
  tellMembers(platform);
}
