import { useState, useSyncExternalStore } from 'react';
import { type Observable, observable } from './observable';
import { session } from './session';

/** What users have entered and not sent yet, by the key of each form. */
const drafts = new Map<string, Observable<object>>();
session.whenEnded(() => drafts.clear());

function draftOf<Values extends object>(key: string | undefined, start: Values): Observable<Values> {
  const held = key !== undefined && drafts.get(key);
  if (held) return held as unknown as Observable<Values>;
  const draft = observable(start);
  if (key !== undefined) drafts.set(key, draft as unknown as Observable<object>);
  return draft;
}

export interface Draft<Values> {
  values: Values;
  change: (values: Partial<Values>) => void;
  /** Back to the start, after a success. */
  clear: () => void;
}

/**
 * Entries that outlive their scene: under the same key they are there again until they are cleared or the
 * user signs out. Without a key they end with the component.
 */
export function useDraft<Values extends object>(key: string | undefined, start: Values): Draft<Values> {
  const [initial] = useState(start);
  const [draft] = useState(() => draftOf(key, initial));
  const values = useSyncExternalStore(draft.subscribe, draft.get, draft.get);
  return { values, change: draft.set, clear: () => draft.set(initial) };
}
