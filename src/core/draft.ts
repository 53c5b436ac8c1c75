import { useState, useSyncExternalStore } from 'react';
import { observable } from './observable';
import { session } from './session';

/** A function gets what is entered by then: for whatever takes its time. */
export type Change<Values> = Partial<Values> | ((values: Values) => Partial<Values>);

export interface Draft<Values> {
  values: Values;
  change: (change: Change<Values>) => void;
  /** Back to the start, once they are sent. */
  clear: () => void;
}

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

function hold<Values extends object>(start: Values) {
  const held = observable({ values: start });
  const returned: Values[] = [];
  return {
    get: () => held.get().values,
    subscribe: held.subscribe,
    change(change: Change<Values>) {
      const { values } = held.get();
      held.set({ values: { ...values, ...(typeof change === 'function' ? change(values) : change) } });
    },
    clear: () => held.set({ values: returned.shift() ?? start }),
    /** What has been entered meanwhile stays where it is, and this follows once that is sent. */
    giveBack(values: Values) {
      if (isSame(held.get().values, start)) held.set({ values });
      else returned.push(values);
    },
  };
}

type Held<Values extends object> = ReturnType<typeof hold<Values>>;

/** What users have entered and not sent yet, by the key of each form. */
const drafts = new Map<string, Held<never>>();
session.whenEnded(() => drafts.clear());

function draftOf<Values extends object>(key: string | undefined, start: Values): Held<Values> {
  const held = (key !== undefined && drafts.get(key)) || hold(start);
  if (key !== undefined) drafts.set(key, held as Held<never>);
  return held as Held<Values>;
}

/** For entries that were cleared as they went out, and couldn't be sent: their form has them again. */
export const giveBack = <Values extends object>(key: string, values: Values): void =>
  (drafts.get(key) as Held<Values> | undefined)?.giveBack(values);

/**
 * Entries that outlive their scene: under the same key they are there again until they are cleared or the
 * user signs out. Without a key they end with the component. Nothing secret belongs under a key.
 */
export function useDraft<Values extends object>(key: string | undefined, start: Values): Draft<Values> {
  const [draft, setDraft] = useState(() => ({ held: draftOf(key, start), key }));
  if (draft.key !== key) setDraft({ held: draftOf(key, start), key });
  const { get, subscribe, change, clear } = draft.held;
  return { values: useSyncExternalStore(subscribe, get, get), change, clear };
}
