import { useEffect, useEffectEvent } from 'react';
import type { HeardMessage } from './interpretMessage';

type Listener = (heard: HeardMessage) => void;

const listeners = new Set<Listener>();

export function passOn(heard: HeardMessage): void {
  for (const listener of listeners) listener(heard);
}

/** Calls `listener` with each message on the user's realtime channel, after `interpretMessage`. */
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
