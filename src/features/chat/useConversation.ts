import { use, useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react';
import { useApp } from '#/core/appContext';
import { SceneShownContext } from '#/core/back';
import { sameId } from '#/core/read';
import { localizeDate } from '#/core/serverTime';
import { useDispatch } from '#/core/store';
import { subscribe } from '#/device/realtime';
import { useInFront } from '#/device/useInFront';
import { conversationOf } from './Conversation';
import { readMessage } from './readRecords';
import type { ChatMessage, ChatSceneParams } from './records';
import { pushTrigger, readChat } from './requests/messages';

/** Follows a conversation while its scene is open, and tells the platform what the user has read. */
export function useConversation({ channelInboxId, userId, file, isUnread }: ChatSceneParams) {
  const dispatch = useDispatch();
  const { token, isConnected } = useApp();
  const isInFront = useInFront();
  const isSeen = use(SceneShownContext) && isInFront;
  const [conversation] = useState(() => conversationOf(channelInboxId, userId, dispatch));
  const state = useSyncExternalStore(conversation.subscribe, conversation.get, conversation.get);
  const [hasEnded, setEnded] = useState(false);
  const [hasUnread, setUnread] = useState(false);

  const hear = useEffectEvent((event: ChatMessage) => {
    const { userId: author, pushType, endChat } = event;
    // The end of a conversation may come without its id: then it is that of the open one.
    const id = event.chatChannelId ?? (author ? undefined : channelInboxId);
    if (!sameId(id, channelInboxId)) return;
    const isOwn = sameId(author, userId);
    if (author) {
      const message = readMessage(event);
      conversation.hear({ ...message, time: message.time || localizeDate(new Date().toISOString()) });
      if (!isOwn) setUnread(true);
    }
    const isOwnText = isOwn && pushType === 'MESSAGE';
    if (Number(endChat) === 1 && !isOwnText) setEnded(true);
  });
  const join = useEffectEvent(async () => {
    if (await conversation.readMissed()) setUnread(true);
  });
  useEffect(
    () => subscribe<ChatMessage>(`user-chat-channel-${userId}`, 'my-event', hear, () => join()),
    [userId],
  );

  useEffect(() => {
    if (isConnected) join();
  }, [isConnected]);

  const tellRead = useEffectEvent(() => {
    dispatch(readChat(channelInboxId, userId, token));
  });

  const hasOpened = useRef(false);
  const open = useEffectEvent(() => {
    if (hasOpened.current) return;
    hasOpened.current = true;
    conversation.readNewest();
    if (file) conversation.send('', file);
    if (isUnread) tellRead();
    dispatch(pushTrigger(token));
  });
  useEffect(() => open(), []);

  useEffect(() => {
    if (!hasUnread || !isSeen) return;
    setUnread(false);
    tellRead();
  }, [hasUnread, isSeen]);

  return { conversation, hasEnded, ...state };
}
