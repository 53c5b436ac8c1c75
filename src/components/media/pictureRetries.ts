import { whenConnectedAgain } from '#/core/data/useRetryOnReconnect';

const waiting = new Set<() => void>();

/** Retries all failed pictures on the screen. Runs when the user refreshes a list. */
export function retryPictures(): void {
  for (const ask of [...waiting]) ask();
}

/** Runs `ask` whenever a failed picture is worth another try: after a reconnect, and by `retryPictures`. */
export function listenForRetries(ask: () => void): () => void {
  const stop = whenConnectedAgain(ask);
  waiting.add(ask);
  return () => {
    stop();
    waiting.delete(ask);
  };
}
