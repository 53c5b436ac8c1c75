import { useState } from 'react';
import { useDispatch } from '#/core/data/store';
import { Conversation } from '#/features/chat/Conversation';
import { Composer } from '#/features/chat/messages/Composer';
import { MessagesTab } from '#/features/chat/messages/MessagesTab';
import type { ChatMessage } from '#/features/chat/records';
import { Phone, type Samples } from './Phone';

const lines = [
  'Are we still on for Saturday?',
  'Yes, of course.',
  'Shall I bring anything? '.repeat(4),
  'ok',
];

const stored = Array.from({ length: 5000 }, (_, index) => {
  const message: ChatMessage = {
    userId: 1 + (index % 3),
    userName: 'Johannes',
    userImageName: 'people-johannes',
    chatChannelId: 1,
    message: `${5000 - index}: ${lines[index % lines.length]}`,
    time: new Date(Date.UTC(2026, 0, 1) - index * 3_600_000).toISOString(),
  };
  return { key: index, message, time: 0 };
});

function LongConversation() {
  const dispatch = useDispatch();
  const [conversation] = useState(() => new Conversation(1, 1, dispatch));
  return (
    <Phone>
      <MessagesTab
        conversation={conversation}
        userId={1}
        messages={{ waiting: [], stored, isLoaded: true }}
        status="ready"
        hasMore={false}
      />
      <Composer conversation={conversation} />
    </Phone>
  );
}

export default { '5,000 messages': <LongConversation /> } satisfies Samples;
