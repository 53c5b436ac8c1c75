import type { Account } from '#/core/platform/records';
import type { ChatMessage } from '#/features/chat/records';
import type { Platform, PlatformState } from '../../platform';
import type { PlatformRequest } from '../../request';
import { refuse } from '../../responses';
import { townspeople } from './people';

/** A member of a conversation: a user, or a sample person without an account. */
export type Person = Pick<Account, 'id' | 'name' | 'last_name' | 'image_name'>;

export interface Conversation {
  id: number;
  /** The chat channel on which the conversation began, if there was one. */
  channel?: number;
  kind: 'business' | 'person' | 'group';
  /** Name of the business or the group. Two people see each other's names instead, see `titleOf`. */
  name: string;
  image_name?: string | null;
  /** Nobody can write any more. */
  isClosed?: boolean;
  /** The members by user id, each with the number of unread messages. */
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

/** A message in the format of the realtime service. `time` is an ISO text. */
export interface Message extends ChatMessage {
  time: string;
}

declare module '../../platform' {
  interface PlatformState {
    conversations: Conversation[];
    /** Stored messages that haven't been published to the members yet. */
    untold: { conversation: Conversation; message: Message }[];
  }
}

/** Id and chat channel of the assistant, which answers each message by itself. */
export const ASSISTANT = 6;
const velmo: Person = { id: ASSISTANT, name: 'Velmo', last_name: '', image_name: 'people-velmo' };
const ANSWERS_AFTER = 900;

/** People without an account, who have written to the demo users. */
const others: Person[] = [
  { id: 201, name: 'Tangeni', last_name: 'Hamunyela', image_name: 'people-tangeni' },
  { id: 202, name: 'Maria-Magdalena', last_name: 'von Schlettwein-Ndjoba', image_name: null },
  { id: 203, name: 'Ravi', last_name: 'Seegobin', image_name: 'people-ravi' },
  { id: 204, name: 'Ndapewa', last_name: 'Iipinge', image_name: 'people-ndapewa' },
];

export const personOf = ({ accounts }: PlatformState, id: number): Person | undefined =>
  [...accounts.users, ...others, ...townspeople].find(person => person.id === id);

/** The name and the picture of a conversation, as this member sees them. */
export function titleOf(state: PlatformState, conversation: Conversation, reader: Person) {
  const { kind, name, image_name, unread } = conversation;
  const other = kind === 'person' && [...unread.keys()].find(id => id !== reader.id);
  const person = other && personOf(state, other);
  return person
    ? { name: `${person.name} ${person.last_name}`, image_name: person.image_name }
    : { name, image_name };
}

/** Finds the conversation whose id is in this field of the request. Refuses users who aren't members. */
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

/** Builds a message from a text, or from the fields of a file or a voucher. */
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

/** Stores a message without publishing it. `publishMessages` publishes it. */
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
      sendChatMessage(
        platform,
        conversation,
        velmo,
        'Thank you! I am looking into it: https://example.com/help',
      );
  }, ANSWERS_AFTER);
  timer.unref();
}

/** Publishes the messages stored since the last call, also to their authors, who may have other devices. */
export function publishMessages(platform: Platform): void {
  for (const { conversation, message } of platform.state.untold.splice(0)) {
    for (const member of conversation.unread.keys())
      platform.publish(`user-chat-channel-${member}`, 'my-event', message);
  }
}

/** Stores a message and publishes it at once. */
export function sendChatMessage(
  platform: Platform,
  conversation: Conversation,
  author: Person,
  content: string | Partial<ChatMessage>,
): void {
  write(platform, conversation, messageBy(author, conversation, content));
  publishMessages(platform);
}
