import { useEffect, useRef } from 'react';
import { app } from '#/core/app';
import { announce } from '#/core/changes';
import { notify } from '#/core/notify';
import type { Dispatch } from '#/core/operation';
import { router, type SceneParams } from '#/core/router';
import { keepAccount } from '#/core/session';
import { useDispatch } from '#/core/store';
import { subscribe } from '#/device/realtime';
import { playSound } from '#/device/sounds';
import { useInFront } from '#/device/useInFront';
import { passOn } from './heardMessages';
import { interpretMessage, summaryOf } from './interpretMessage';
import type { InboxMessage } from './records';

/** The conversation that the user looks at. */
const openChat = () =>
  router.current() === 'chat' ? (router.currentParams() as SceneParams['chat']).channelInboxId : undefined;

const hearMessage = (message: InboxMessage, isAgain: boolean) => (dispatch: Dispatch) => {
  // Whether it was sent twice or written twice, the inbox knows.
  if (isAgain) return void dispatch(announce(['inbox']));
  const heard = interpretMessage(message, app.get().account?.id, openChat());
  if (!heard) return;
  dispatch({ type: 'HEAR_MESSAGE', payload: heard });
  passOn(heard);
  if (heard.sound) playSound(heard.sound);
  if (heard.isNews) notify.message({ ...message, message: summaryOf(message) });
};

/** The platform has made the user a premium member. Nobody is led away from what they do: home shows it where it is. */
const becomePremium = (dispatch: Dispatch) => {
  const { account } = app.get();
  if (!account) return;
  playSound('chatnotif');
  keepAccount({ ...account, premium_member: 1 });
  dispatch(announce(['membership']));
};

/**
 * The one listener to the user's realtime channel, whatever scenes are open. It decides what a message means;
 * scenes draw what the store makes of it. After a cut, what shows the inbox is read anew, and after a phone has slept:
 * a line that has died meanwhile isn't known to be dead for minutes.
 */
export function UserChannel({ userId }: { userId: number }) {
  const dispatch = useDispatch();
  useEffect(() => {
    const channel = `user-chat-channel-${userId}`;
    const stops = [
      subscribe<InboxMessage>(
        channel,
        'my-event',
        (message, isAgain) => dispatch(hearMessage(message, isAgain)),
        () => dispatch(announce(['inbox'])),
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
    // Without a connection it would only be told that nothing can be read.
    if (isInFront && wasAway.current && app.get().isConnected) dispatch(announce(['inbox']));
    wasAway.current = !isInFront;
  }, [isInFront, dispatch]);
  return null;
}
