import { whenConnectedAgain } from '#/core/useSecondTry';

const waiting = new Set<() => void>();

/** When the user refreshes what they see, its pictures are meant, too. */
export function askForPictures(): void {
  for (const ask of [...waiting]) ask();
}

/** Runs `ask` whenever a picture that couldn't be had may be there: with each new connection, and by `askForPictures`. */
export function whenWorthAsking(ask: () => void): () => void {
  const stop = whenConnectedAgain(ask);
  waiting.add(ask);
  return () => {
    stop();
    waiting.delete(ask);
  };
}
