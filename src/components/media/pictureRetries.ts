import { whenConnectedAgain } from '#/core/useSecondTry';

const waiting = new Set<() => void>();

/** Retries all failed pictures on the screen. Runs when the user refreshes a list. */
export function askForPictures(): void {
  for (const ask of [...waiting]) ask();
}

/** Runs `ask` whenever a failed picture is worth another try: after a reconnect, and by `askForPictures`. */
export function whenWorthAsking(ask: () => void): () => void {
  const stop = whenConnectedAgain(ask);
  waiting.add(ask);
  return () => {
    stop();
    waiting.delete(ask);
  };
}
