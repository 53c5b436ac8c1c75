import { use, useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react';
import { useDispatch } from '#/core/data/store';
import { SceneShownContext } from '#/core/navigation/back';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { useInFront } from '#/device/useInFront';
import { conversationOf } from './Conversation';
import type { ChatSceneParams } from './records';
import { pushTrigger } from './requests/messages';

/**
 * Keeps a conversation up to date while its scene is open, and marks its messages as read, but only while the
 * tab with the messages is shown.
 */
export function useConversation(
  { channelInboxId, userId, file, isUnread }: ChatSceneParams,
  hasMessages: boolean,
) {
  const dispatch = useDispatch();
  const { token, isConnected } = useApp();
  const isInFront = useInFront();
  const isShown = use(SceneShownContext) && isInFront;
  const isSeen = isShown && hasMessages;
  const [conversation] = useState(() => conversationOf(channelInboxId, userId, dispatch));
  const state = useSyncExternalStore(conversation.subscribe, conversation.get, conversation.get);

  useEffect(() => conversation.follow(), [conversation]);
  useEffect(() => (isShown ? conversation.view() : undefined), [isShown, conversation]);
  // A phone that has slept may take minutes to notice a dead connection, so load what was missed.
  useEffect(() => {
    if (isConnected && isInFront) conversation.readNewest();
  }, [isConnected, isInFront, conversation]);

  const hasOpened = useRef(false);
  const open = useEffectEvent(() => {
    if (hasOpened.current) return;
    hasOpened.current = true;
    // `isUnread` may be missing: then the conversation may have unread messages.
    if (isUnread !== 0) conversation.markLater();
    conversation.readNewest();
    if (file) conversation.send('', file);
    dispatch(pushTrigger(token));
  });
  useEffect(() => open(), []);

  useEffect(() => {
    // The message banner may have appeared while another scene covered this one.
    if (isShown) notify.messageRead(channelInboxId);
  }, [isShown, channelInboxId]);

  useEffect(() => {
    if (state.hasUnread && isSeen) conversation.markAsRead();
  }, [state.hasUnread, isSeen, conversation]);

  return { conversation, ...state };
}
