import { useEffect } from 'react';
import { app } from '#/core/app';
import { announce } from '#/core/changes';
import { notify } from '#/core/notify';
import type { Dispatch } from '#/core/operation';
import { router } from '#/core/router';
import { keepAccount, session } from '#/core/session';
import { useDispatch } from '#/core/store';
import { subscribe } from '#/device/realtime';
import { playSound } from '#/device/sounds';
import type { ChatMessage, ChatSceneParams } from '#/features/chat';
import { passOn } from './heardMessages';
import { readMessage } from './readMessage';

const REOPEN_AFTER = 1000;

/** The conversation that the user looks at. */
const openChat = () =>
  router.current() === 'chat' ? (router.currentParams() as ChatSceneParams).channelInboxId : undefined;

const hearMessage = (message: ChatMessage) => (dispatch: Dispatch) => {
  const heard = readMessage(message, app.get().account?.id, openChat());
  if (!heard) return;
  dispatch({ type: 'HEAR_MESSAGE', payload: heard });
  passOn(heard);
  if (heard.sound) playSound(heard.sound);
  if (heard.isNews) notify.message(message);
};

/** The platform has made the user a premium member: the main screen starts anew to show it. */
const becomePremium = (dispatch: Dispatch) => {
  const { account } = app.get();
  if (!account) return;
  const { number } = session;
  playSound('chatnotif');
  keepAccount({ ...account, premium_member: 1 });
  dispatch(announce(['membership']));
  const reopen = (hasPaid: boolean) => {
    // The main screen that follows a payment shows it already.
    const isShown = hasPaid && router.current() === 'main';
    if (session.number === number && !isShown) router.open('main');
  };
  // Covered by another scene, a receipt would never be seen.
  setTimeout(() => router.whenLeft('checkout', reopen), REOPEN_AFTER);
};

/**
 * The one listener to the user's realtime channel, whatever scenes are open. It decides what a message means;
 * scenes draw what the store makes of it. After a cut, what shows the inbox is read anew.
 */
export function UserChannel({ userId }: { userId: number }) {
  const dispatch = useDispatch();
  useEffect(() => {
    const channel = `user-chat-channel-${userId}`;
    const stops = [
      subscribe<ChatMessage>(
        channel,
        'my-event',
        message => dispatch(hearMessage(message)),
        () => dispatch(announce(['inbox'])),
      ),
      subscribe(channel, 'account-update', () => dispatch(becomePremium)),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [userId, dispatch]);
  return null;
}
