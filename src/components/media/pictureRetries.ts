import { app } from '#/core/app';

const waiting = new Set<() => void>();

/** When the user refreshes what they see, its pictures are meant, too. */
export function askForPictures(): void {
  for (const ask of [...waiting]) ask();
}

/** Runs `ask` whenever a picture that couldn't be had may be there: with each new connection, and by `askForPictures`. */
export function whenWorthAsking(ask: () => void): () => void {
  let wasConnected = app.get().isConnected;
  const stop = app.subscribe(() => {
    const { isConnected } = app.get();
    if (isConnected && !wasConnected) ask();
    wasConnected = isConnected;
  });
  waiting.add(ask);
  return () => {
    stop();
    waiting.delete(ask);
  };
}
