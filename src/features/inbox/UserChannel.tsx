import { useEffect, useRef } from 'react';
import { reloadChanged } from '#/core/data/changes';
import type { Dispatch } from '#/core/data/operation';
import { useDispatch } from '#/core/data/store';
import { router, type SceneParams } from '#/core/navigation/router';
import { notify } from '#/core/notices/notify';
import { app } from '#/core/user/app';
import { keepAccount } from '#/core/user/session';
import { subscribe } from '#/device/realtime';
import { playSound } from '#/device/sounds';
import { useInFront } from '#/device/useInFront';
import { passOn } from './heardMessages';
import { interpretMessage, summaryOf } from './interpretMessage';
import type { InboxMessage } from './records';

/** The id of the conversation that is open on the screen. */
const openChat = () =>
  router.current() === 'chat' ? (router.currentParams() as SceneParams['chat']).channelInboxId : undefined;

const hearMessage = (message: InboxMessage, isRepeated: boolean) => (dispatch: Dispatch) => {
  // A repeated event is a second delivery or the same text written twice. Reload the inbox to find out.
  if (isRepeated) return void dispatch(reloadChanged(['inbox']));
  const heard = interpretMessage(message, app.get().account?.id, openChat());
  if (!heard) return;
  dispatch({ type: 'HEAR_MESSAGE', payload: heard });
  passOn(heard);
  if (heard.sound) playSound(heard.sound);
  if (heard.isNews) notify.message({ ...message, message: summaryOf(message) });
};

/** The platform has made the user a premium member. */
const becomePremium = (dispatch: Dispatch) => {
  const { account } = app.get();
  if (!account) return;
  playSound('chatnotif');
  keepAccount({ ...account, premium_member: 1 });
  dispatch(reloadChanged(['membership']));
};

/**
 * Listens to the user's realtime channel during the whole session, whatever scenes are open. It interprets the
 * messages for the store and for scenes. The inbox reloads after a reconnect and when the app returns to the
 * foreground: a connection that died while the phone slept may go unnoticed for minutes.
 */
export function UserChannel({ userId }: { userId: number }) {
  const dispatch = useDispatch();
  useEffect(() => {
    const channel = `user-chat-channel-${userId}`;
    const stops = [
      subscribe<InboxMessage>(
        channel,
        'my-event',
        (message, isRepeated) => dispatch(hearMessage(message, isRepeated)),
        () => dispatch(reloadChanged(['inbox'])),
      ),
      subscribe(channel, 'account-update', () => dispatch(becomePremium)),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [userId, dispatch]);

  const isInFront = useInFront();
  const wasAway = useRef(false);
  useEffect(() => {
    // Offline, a reload would only show an error.
    if (isInFront && wasAway.current && app.get().isConnected) dispatch(reloadChanged(['inbox']));
    wasAway.current = !isInFront;
  }, [isInFront, dispatch]);
  return null;
}
