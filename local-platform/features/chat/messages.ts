/*
 * Serves the history of a conversation, takes new texts and files, and lists the files sent so
 * far. Both ways of sending build a message and pass it to `write`, and a later request publishes
 * what has been written. An uploaded file is first put into `state.files`, and the message carries
 * just its name and type. Times are converted on the way out, as the stored messages keep another
 * format.
 */
import type { Account } from '#/core/platform/records';
import type { ChatFile, ChatMessage, FileType } from '#/features/chat/records';
import { fileOf, newName } from '../../media';
import type { Feature, Platform } from '../../platform';
import { type PlatformRequest, requireOwnId } from '../../request';
import { address, refuse } from '../../responses';
import { wallClock } from '../../wallClock';
import { conversationOf, type Message, messageBy, publishMessages, titleOf, write } from './conversations';
import { seedInbox } from './inboxSeeds';
import { sampleConversations } from './samples';

/** Reads and writes the messages of a conversation, and its files. */
export const messages: Feature = platform => {
  // The samples go before the generated conversations, and `messages.test.ts` finds one of them by
  // its position.
  platform.seed('conversations', state => [...sampleConversations(state), ...seedInbox()]);
  platform.seed('untold', () => []);

  // The picture is sent in one of two places: in `inbox` for a group, in `chatBusiness` for any
  // other conversation, including one between two people.
  platform.get('/chat/api/getchatmaininfo/:inbox/:user/json', request => {
    requireOwnId(request, 'user');
    const conversation = conversationOf(platform, request, 'inbox');
    const { name, image_name } = titleOf(platform.state, conversation, request.user);
    const isGroup = conversation.kind === 'group';
    return {
      obj: {
        group_chat: isGroup ? 'Y' : 'N',
        inbox: {
          id: conversation.id,
          channel_name: name,
          image_name: isGroup ? image_name : null,
          done: conversation.isClosed ? 'Y' : 'N',
        },
        chatBusiness: isGroup ? null : { image_logo_name: image_name },
      },
    };
  });

  platform.get('/chat/api/getallchat/:inbox/:limit/:skip/:user/json', request => {
    requireOwnId(request, 'user');
    const conversation = conversationOf(platform, request, 'inbox');
    const skip = request.number('skip');
    // Messages are stored newest first, so `skip` counts back from the latest: a limit of 20 and a
    // skip of 20 give the positions 20 to 39. Past the end the page is empty.
    const page = conversation.messages.slice(skip, skip + request.number('limit'));
    return { obj: { messages: page.map(stored) } };
  });

  platform.post('/chat/api/sendmessage', request => {
    requireOwnId(request, 'user_id');
    request.text('channel_type');
    const conversation = openConversation(platform, request, 'chat_channel_id');
    const { user_message: text } = request.body;
    // Refuses an empty text as well as a missing one or a value of another type.
    if (typeof text !== 'string' || !text) throw refuse(422, 'The user_message field is required.');
    write(platform, conversation, messageBy(request.user, conversation, text));
  });

  platform.post('/chat/api/mobile/sendfile', request => {
    requireOwnId(request, 'user_id');
    request.text('channelType');
    const conversation = openConversation(platform, request, 'chat_single_channel_inbox_id');
    // The file is kept after the checks on the conversation, so a refused sender leaves nothing in
    // the state.
    const file = keep(platform, request.text('file'), request.text('file_name'));
    write(platform, conversation, messageBy(request.user, conversation, file));
  });

  // Sending a message doesn't publish it. The application has to ask for that.
  platform.get('/chat/api/triggerpusher/json', () => publishMessages(platform));

  platform.get('/chat/api/readchat/:inbox/:user', request => {
    // Setting a count for somebody new would make them a member. The conversation is therefore
    // looked up for the user first, and the id has to be their own.
    conversationOf(platform, request, 'inbox').unread.set(requireOwnId(request, 'user'), 0);
  });

  platform.get('/chat/api/getchatfiles/onefolder/:inbox', request => {
    const { messages } = conversationOf(platform, request, 'inbox');
    return { obj: { files: messages.filter(({ file_type }) => file_type).map(listed) } };
  });
};

/**
 * For sending. Reading uses `conversationOf` directly, so the history of an ended conversation
 * stays available.
 */
function openConversation(platform: Platform, request: PlatformRequest<Account>, name: string) {
  const conversation = conversationOf(platform, request, name);
  if (conversation.isClosed) throw refuse(422, 'This conversation has ended.');
  return conversation;
}

/** The message history has another time format than the realtime service. */
const stored = ({ time, ...message }: Message): ChatMessage => ({
  ...message,
  created_at: wallClock(new Date(time)),
});

/**
 * Matched against the media type of the file. What fits none of these, such as a spreadsheet,
 * becomes `FILE`.
 */
const kinds: [FileType, RegExp][] = [
  ['IMAGE', /^image/],
  ['VIDEO', /^video/],
  ['AUDIO', /^audio/],
  ['PDF', /pdf$/],
];

/** Each file gets its own folder, in which it keeps its name. The name of a PDF loses its extension. */
function keep({ state }: Platform, base64: string, name: string): Partial<ChatMessage> {
  // The type comes from the content alone, so a misleading extension in the name doesn't change
  // it.
  const file = fileOf(base64);
  const file_type = kinds.find(([, type]) => type.test(file.type))?.[0] ?? 'FILE';
  // Splits at the last dot: "a.b.txt" gives "a.b" and "txt". A name without an extension doesn't
  // match and is the stem as a whole.
  const [, stem = name, extension = ''] = name.match(/^(.+)\.(\w+)$/) ?? [];
  const folder = newName();
  // The key never has the extension, although `file_name` keeps it for types other than PDF.
  // "photo.png" is stored as "photo" in its folder, so a delivery has to look it up without the
  // ending.
  state.files.set(`${folder}/${stem}`, file);
  return {
    file_type,
    file_name: `${folder}/${file_type === 'PDF' ? stem : name}`,
    original_ext: extension,
  };
}

/**
 * Audio shares the folder of videos. Types without an entry here are linked from `files`.
 */
const places: Partial<Record<FileType, string>> = { IMAGE: 'image', VIDEO: 'video', AUDIO: 'video' };

function listed({ file_type, file_name, original_ext, time }: Message): ChatFile {
  const type = file_type || 'FILE';
  // Puts back the extension that `keep` took off the name of a PDF.
  const extension = type === 'PDF' ? '.pdf' : '';
  return {
    type,
    file_name: file_name ?? '',
    file_image: address(`/cdn/image/upload/c_fill,h_100,w_100/v1/${file_name}.png`),
    link: address(`/cdn/${places[type] ?? 'files'}/upload/v1/${file_name}${extension}`),
    file_ext: `.${original_ext}`,
    created_at: { date: `${wallClock(new Date(time))}.000000` },
  };
}
