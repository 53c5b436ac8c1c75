import { useState, useSyncExternalStore } from 'react';
import { observable } from './observable';
import { session } from './session';

interface Held<Values> {
  get: () => Values;
  subscribe: (listener: () => void) => () => void;
  change: (values: Partial<Values>) => void;
  clear: (start: Values) => void;
}

function hold<Values extends object>(start: Values): Held<Values> {
  const held = observable({ values: start });
  return {
    get: () => held.get().values,
    subscribe: held.subscribe,
    change: values => held.set({ values: { ...held.get().values, ...values } }),
    clear: values => held.set({ values }),
  };
}

/** What users have entered and not sent yet, by the key of each form. */
const drafts = new Map<string, Held<never>>();
session.whenEnded(() => drafts.clear());

/** Once nobody can come back to them: those whose keys begin so. */
export function forgetDrafts(start: string): void {
  for (const key of drafts.keys()) if (key.startsWith(start)) drafts.delete(key);
}

function draftOf<Values extends object>(key: string | undefined, start: Values): Held<Values> {
  const held = (key !== undefined && drafts.get(key)) || hold(start);
  if (key !== undefined) drafts.set(key, held as Held<never>);
  return held as Held<Values>;
}

export interface Draft<Values> {
  values: Values;
  change: (values: Partial<Values>) => void;
  /** Back to the start, after a success. */
  clear: () => void;
}

/**
 * Entries that outlive their scene: under the same key they are there again until they are cleared or the
 * user signs out. Without a key they end with the component. Nothing secret belongs under a key.
 */
export function useDraft<Values extends object>(key: string | undefined, start: Values): Draft<Values> {
  const [{ held, heldKey, first }, setHeld] = useState(() => ({
    held: draftOf(key, start),
    heldKey: key,
    first: start,
  }));
  if (heldKey !== key) setHeld({ held: draftOf(key, start), heldKey: key, first: start });
  const values = useSyncExternalStore(held.subscribe, held.get, held.get);
  return { values, change: held.change, clear: () => held.clear(first) };
}
