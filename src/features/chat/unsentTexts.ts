import { storage, type UnsentText } from '#/core/storage/storage';
import { session } from '#/core/user/session';
import { hasConfirmedEqual, type Messages } from './messageList';

/**
 * Stores the unsent texts of a conversation on the device. Phones may end the application at any time, and
 * users reload browsers.
 */
export function unsentTextsOf(inboxId: number, userId: number) {
  const { number } = session;
  const isOurs = (text: UnsentText) => text.inboxId === inboxId && text.userId === userId;
  let kept = '[]';
  return {
    async recall(): Promise<UnsentText[]> {
      const texts = (await storage.readMarks('unsentTexts')).filter(isOurs);
      kept = JSON.stringify(texts);
      return texts;
    },

    keep(messages: Messages): void {
      const texts = messages.waiting
        .filter(({ file, state }) => !file && state !== 'sent')
        .map(
          (own): UnsentText => ({
            userId,
            inboxId,
            text: own.message.message,
            time: own.message.time ?? '',
            isFailed: own.state === 'failed',
            listEnd: hasConfirmedEqual(messages, own) ? undefined : own.listEnd,
          }),
        );
      const now = JSON.stringify(texts);
      if (now === kept || session.number !== number) return;
      kept = now;
      storage.changeMarks('unsentTexts', all => [...all.filter(text => !isOurs(text)), ...texts]);
    },
  };
}
