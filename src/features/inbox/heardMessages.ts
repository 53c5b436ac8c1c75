import { useEffect, useEffectEvent } from 'react';
import type { HeardMessage } from './interpretMessage';

type Listener = (heard: HeardMessage) => void;

const listeners = new Set<Listener>();

export function passOn(heard: HeardMessage): void {
  for (const listener of listeners) listener(heard);
}

/** For scenes that show messages: each one that comes on the user's channel, as it was read for all. */
export function useHeardMessages(listener: Listener): void {
  const handle = useEffectEvent(listener);
  useEffect(() => {
    const listen: Listener = heard => handle(heard);
    listeners.add(listen);
    return () => {
      listeners.delete(listen);
    };
  }, []);
}
