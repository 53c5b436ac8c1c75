import { useEffect, useState } from 'react';
import { app } from '#/core/app';
import { type MessageBanner, notify } from '#/core/notify';
import type { Dispatch } from '#/core/operation';
import { router } from '#/core/router';
import { keepAccount, session } from '#/core/session';
import { useDispatch } from '#/core/store';
import { subscribe } from '#/device/realtime';
import { playSound } from '#/device/sounds';
import { countInboxMessage } from '../slices/footerMenu';

interface ChatMessage extends MessageBanner {
  /** Who wrote it. */
  userId: number;
}

const REOPEN_AFTER = 1000;

function hearMessage(message: ChatMessage, dispatch: Dispatch) {
  dispatch(countInboxMessage);
  if (message.userId === app.get().account?.id || router.current() === 'chat') return;
  playSound('chatnotif');
  notify.message(message);
}

/** The platform has made the user a premium member: the main screen starts anew to show it. */
function becomePremium() {
  const { account } = app.get();
  if (!account) return;
  const { number } = session;
  playSound('chatnotif');
  keepAccount({ ...account, premium_member: 1 });
  setTimeout(() => session.number === number && router.open('main'), REOPEN_AFTER);
}

/** The open main screens, each by a number of its own, the topmost last. */
const mainScreens: number[] = [];
let lastNumber = 0;

/** Follows the user's realtime channel. Of several main screens on the stack only the topmost reacts. */
export function useUserChannel(userId: number | undefined, isListening: boolean): void {
  const dispatch = useDispatch();
  const [number] = useState(() => ++lastNumber);

  useEffect(() => {
    mainScreens.push(number);
    return () => {
      mainScreens.splice(mainScreens.indexOf(number), 1);
    };
  }, [number]);

  useEffect(() => {
    if (!userId || !isListening) return;
    const channel = `user-chat-channel-${userId}`;
    const isTopmost = () => mainScreens.at(-1) === number;
    const stops = [
      subscribe<ChatMessage>(channel, 'my-event', message => isTopmost() && hearMessage(message, dispatch)),
      subscribe(channel, 'account-update', () => isTopmost() && becomePremium()),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [userId, isListening, number, dispatch]);
}
