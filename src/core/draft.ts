import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { observable } from './observable';
import { session } from './session';

/** A function gets what is entered by then: for whatever takes its time. */
export type Change<Values> = Partial<Values> | ((values: Values) => Partial<Values>);

export interface Draft<Values> {
  /** Under which the entries are kept; none where they end with the component. */
  key?: string;
  values: Values;
  /** Whether there is something to save. */
  isChanged: boolean;
  change: (change: Change<Values>) => void;
  /** Back to the start, or to the stored record: once they are sent. */
  clear: () => void;
  /** For a record that isn't read anew once it is saved: these are its values now. */
  keep: (saved: Values) => void;
}

const isSame = (one: unknown, other: unknown) =>
  Object.is(one, other) || JSON.stringify(one) === JSON.stringify(other);

/** Servers keep texts without the blanks around them, and write sums in full: "450" as "450.00". */
function inShort(_key: string, value: unknown) {
  if (typeof value !== 'string') return value;
  const text = value.trim();
  return /^-?\d+\.\d*$/.test(text) ? text.replace(/\.?0*$/, '') : text;
}

/** Whether two entries say the same, however they are written. */
export const meansSame = (one: unknown, other: unknown): boolean =>
  JSON.stringify(one, inShort) === JSON.stringify(other, inShort);

const without =
  (isIn: typeof isSame) =>
  <Values extends object>(record: Values, entries: Partial<Values>): Partial<Values> =>
    Object.fromEntries(
      Object.entries(entries).filter(([key, value]) => !isIn(value, record[key as keyof Values])),
    ) as Partial<Values>;

/** What is left of the entries over a record that may have learnt some of them since. */
export const changesTo = without(meansSame);

/** The same to the letter: while somebody types, a blank or a point is there for what follows. */
const entriesOver = without(isSame);

const isEmpty = (entries: object) => Object.keys(entries).length === 0;

/** Holds only what was entered, so that the rest of a record shows and is saved as it is by then. */
function hold<Values extends object>(start: Values) {
  let record = start;
  const held = observable({ entries: {} as Partial<Values>, saved: start });
  const returned: Values[] = [];
  return {
    get: held.get,
    subscribe: held.subscribe,
    change(change: Change<Values>) {
      const { entries } = held.get();
      const changed = typeof change === 'function' ? change({ ...record, ...entries }) : change;
      held.set({ entries: entriesOver(record, { ...entries, ...changed }) });
    },
    clear: () => held.set({ entries: returned.shift() ?? {} }),
    /** The record as it was read or saved last. */
    layOver(newest: Values, rest = entriesOver) {
      record = newest;
      const { entries } = held.get();
      const left = rest(record, entries);
      if (Object.keys(left).length < Object.keys(entries).length) held.set({ entries: left });
    },
    keep(saved: Values) {
      record = saved;
      held.set({ saved, entries: entriesOver(saved, held.get().entries) });
    },
    /** What has been entered meanwhile stays where it is, and this follows once that is sent. */
    giveBack(values: Values) {
      if (isEmpty(held.get().entries)) held.set({ entries: changesTo(record, values) });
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

/** For entries that are sent by a later scene than the one that asks for them. */
export const clearDraft = (key: string): void => drafts.get(key)?.clear();

/**
 * Entries over what a form starts with, which may be a stored record. Under the same key they are there again until
 * they are cleared, the record has them or the user signs out. Without a key they end with the component. Nothing
 * secret belongs under a key.
 */
export function useDraft<Values extends object>(key: string | undefined, start: Values): Draft<Values> {
  const begin = (held: Held<Values>) => ({ held, key, start, record: start, saved: held.get().saved });
  const [draft, setDraft] = useState(() => begin(draftOf(key, start)));
  const { held, record } = draft;
  const { get, subscribe, change, clear, keep, layOver } = held;
  const now = useSyncExternalStore(subscribe, get, get);
  if (draft.key !== key || !isSame(draft.start, start))
    setDraft(begin(draft.key === key ? held : draftOf(key, start)));
  // Perhaps from an earlier visit, whose answer has taken its time.
  else if (draft.saved !== now.saved) setDraft({ ...draft, saved: now.saved, record: now.saved });
  // Nobody types yet: what the record holds in its own words has been saved.
  const open = useEffectEvent((lay: typeof layOver) => lay(record, changesTo));
  useEffect(() => open(layOver), [layOver]);
  useEffect(() => layOver(record), [layOver, record]);

  const entries = entriesOver(record, now.entries);
  return {
    key,
    values: { ...record, ...entries },
    isChanged: !isEmpty(changesTo(record, entries)),
    change,
    clear,
    keep,
  };
}
