import { session } from '#/core/session';
import { storage, type UnsentText } from '#/core/storage';
import type { Unsent } from './messageList';

/**
 * What a user has written in a conversation is still there when the application starts again: phones end it without
 * asking, and browsers are reloaded.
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

    keep(unsent: Unsent[]): void {
      const texts = unsent
        .filter(({ file, state }) => !file && state !== 'sent')
        .map(({ message, written }): UnsentText => {
          const after = Number.isNaN(written.after) ? null : written.after;
          return { userId, inboxId, text: message.message, time: message.time ?? '', after };
        });
      const now = JSON.stringify(texts);
      if (now === kept || session.number !== number) return;
      kept = now;
      storage.changeMarks('unsentTexts', all => [...all.filter(text => !isOurs(text)), ...texts]);
    },
  };
}
