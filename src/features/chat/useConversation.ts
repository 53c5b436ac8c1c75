import { use, useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react';
import { useApp } from '#/core/appContext';
import { SceneShownContext } from '#/core/back';
import { notify } from '#/core/notify';
import { useDispatch } from '#/core/store';
import { useInFront } from '#/device/useInFront';
import { conversationOf } from './Conversation';
import type { ChatSceneParams } from './records';
import { pushTrigger } from './requests/messages';

/**
 * Follows a conversation while its scene is open, and tells the platform what the user has read: nothing while
 * another part of it than the messages shows.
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
  // Phones sleep: a line that has died meanwhile isn't known to be dead for minutes.
  useEffect(() => {
    if (isConnected && isInFront) conversation.readMissed();
  }, [isConnected, isInFront, conversation]);

  const hasOpened = useRef(false);
  const open = useEffectEvent(() => {
    if (hasOpened.current) return;
    hasOpened.current = true;
    conversation.readNewest();
    if (file) conversation.send('', file);
    // Not everybody who leads here knows.
    if (isUnread !== 0) conversation.tellRead();
    dispatch(pushTrigger(token));
  });
  useEffect(() => open(), []);

  useEffect(() => {
    // It may have come while another scene lay over this one.
    if (isShown) notify.messageRead(channelInboxId);
  }, [isShown, channelInboxId]);

  useEffect(() => {
    if (state.hasUnread && isSeen) conversation.tellRead();
  }, [state.hasUnread, isSeen, conversation]);

  return { conversation, ...state };
}
