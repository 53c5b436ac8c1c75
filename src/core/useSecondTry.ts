import { use, useEffect, useEffectEvent, useRef } from 'react';
import { app } from './app';
import { SceneShownContext } from './back';
import { observable } from './observable';

/** How often the device has come back to a connection, and when it did so last. */
const connections = observable({ count: 0, since: 0 });

let wasConnected = app.get().isConnected;
app.subscribe(() => {
  const { isConnected } = app.get();
  if (isConnected && !wasConnected)
    connections.set({ count: connections.get().count + 1, since: Date.now() });
  wasConnected = isConnected;
});

/** Whether the connection has come back within this time, in milliseconds: such a one often breaks once more. */
export const isConnectedSince = (time: number): boolean =>
  app.get().isConnected && Date.now() - connections.get().since < time;

/** Runs `then` with each new connection. */
export const whenConnectedAgain = (then: () => void): (() => void) => connections.subscribe(then);

/**
 * Reads once more what couldn't be had, if the device has come back to a connection since that was asked for: on a
 * ride through the country nobody wants to do so by hand after each gap. What is covered waits until it shows.
 */
export function useSecondTry(hasFailed: boolean, read: () => void): void {
  const isShown = use(SceneShownContext);
  const again = useEffectEvent(read);
  /** The connection in which it was asked for last. */
  const asked = useRef(connections.get().count);
  useEffect(() => {
    if (!hasFailed) asked.current = connections.get().count;
  }, [hasFailed]);
  useEffect(() => {
    if (!hasFailed || !isShown) return;
    const tryAgain = () => {
      const { count } = connections.get();
      if (asked.current === count) return;
      asked.current = count;
      again();
    };
    tryAgain();
    return connections.subscribe(tryAgain);
  }, [hasFailed, isShown]);
}
