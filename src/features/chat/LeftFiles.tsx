import { useEffect } from 'react';
import { useDispatch } from '#/core/data/store';
import { report } from '#/core/notices/report';
import { setBackgroundSender } from '#/features/inbox';

/** Sends the file for a new conversation if the user has left before the conversation opened. */
export function LeftFiles() {
  const dispatch = useDispatch();
  useEffect(
    () =>
      setBackgroundSender(async ({ inboxId, userId, file }) => {
        try {
          const { conversationOf } = await import('./Conversation');
          await conversationOf(inboxId, userId, dispatch).send('', file);
        } catch (failure) {
          report(failure, { operation: 'send a file that was left' });
        }
      }),
    [dispatch],
  );
  return null;
}
