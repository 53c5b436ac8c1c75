import { use, useEffect, useEffectEvent, useRef } from 'react';
import { SceneShownContext } from '../navigation/back';
import { observable } from '../observable';
import { app } from '../user/app';

/**
 * How often the device has reconnected to the network, and when it did so last. The time isn't that of the
 * clock, which the network may correct after a reconnect.
 */
export const connections = observable({ count: 0, since: Number.NEGATIVE_INFINITY });

let wasConnected = app.get().isConnected;
app.subscribe(() => {
  const { isConnected } = app.get();
  if (isConnected && !wasConnected)
    connections.set({ count: connections.get().count + 1, since: performance.now() });
  wasConnected = isConnected;
});

export const whenConnectedAgain = (then: () => void): (() => void) => connections.subscribe(then);

/**
 * Repeats a failed read if the device has reconnected since it was sent. So the user needn't do it by hand
 * after each gap in the network. While another scene covers this one, it waits.
 */
export function useRetryOnReconnect(hasFailed: boolean, read: () => void): void {
  const isShown = use(SceneShownContext);
  const again = useEffectEvent(read);
  /** The number of the connection in which the data was last requested. */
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
