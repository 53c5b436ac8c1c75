import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { observable } from '../observable';
import { session } from '../user/session';

/** A function gets the current values. Use it after an `await`, when they may have changed. */
export type Change<Values> = Partial<Values> | ((values: Values) => Partial<Values>);

export interface Draft<Values> {
  /** The key under which the entries are kept. Without one they are lost when the component unmounts. */
  key?: string;
  values: Values;
  /** Whether there is something to save. */
  isChanged: boolean;
  change: (change: Change<Values>) => void;
  /** Returns to the start values or the stored record. Call it when the entries have been sent. */
  clear: () => void;
  /** Call it with the saved values if the record isn't reloaded after saving. */
  keep: (saved: Values) => void;
}

const isSame = (one: unknown, other: unknown) =>
  Object.is(one, other) || JSON.stringify(one) === JSON.stringify(other);

/** Makes equal values comparable: servers trim texts and return "450" as "450.00". */
function normalizeValue(_key: string, value: unknown) {
  if (typeof value !== 'string') return value;
  const text = value.trim();
  return /^-?\d+\.\d*$/.test(text) ? text.replace(/\.?0*$/, '') : text;
}

/** Whether two values are equal, apart from spaces around texts and trailing zeros. */
export const isEquivalent = (one: unknown, other: unknown): boolean =>
  JSON.stringify(one, normalizeValue) === JSON.stringify(other, normalizeValue);

const without =
  (isEqual: typeof isSame) =>
  <Values extends object>(record: Values, entries: Partial<Values>): Partial<Values> =>
    Object.fromEntries(
      Object.entries(entries).filter(([key, value]) => !isEqual(value, record[key as keyof Values])),
    ) as Partial<Values>;

/** The entries that still differ from the record. The others have been saved. */
export const unsavedEntries = without(isEquivalent);

/** Like `unsavedEntries`, but exact: a space or a point at the end must not vanish while the user is typing. */
const changedEntries = without(isSame);

const isEmpty = (entries: object) => Object.keys(entries).length === 0;

/** Stores only the entered fields. All others come from the newest record, also when the form is saved. */
function createDraftStore<Values extends object>(start: Values) {
  let record = start;
  const state = observable({ entries: {} as Partial<Values>, saved: start });
  const returned: Values[] = [];
  return {
    get: state.get,
    subscribe: state.subscribe,
    change(change: Change<Values>) {
      const { entries } = state.get();
      const changed = typeof change === 'function' ? change({ ...record, ...entries }) : change;
      state.set({ entries: changedEntries(record, { ...entries, ...changed }) });
    },
    clear: () => state.set({ entries: returned.shift() ?? {} }),
    /** Sets the newest record and drops the entries that it already contains. */
    setRecord(newest: Values, rest = changedEntries) {
      record = newest;
      const { entries } = state.get();
      const left = rest(record, entries);
      if (Object.keys(left).length < Object.keys(entries).length) state.set({ entries: left });
    },
    keep(saved: Values) {
      record = saved;
      state.set({ saved, entries: changedEntries(saved, state.get().entries) });
    },
    /** If the user has entered something new, the returned values wait until that is sent. */
    restoreEntries(values: Values) {
      if (isEmpty(state.get().entries)) state.set({ entries: unsavedEntries(record, values) });
      else returned.push(values);
    },
  };
}

type DraftStore<Values extends object> = ReturnType<typeof createDraftStore<Values>>;

/** Entries that aren't sent yet, by the key of their form. */
const drafts = new Map<string, DraftStore<never>>();
session.whenEnded(() => drafts.clear());

function draftOf<Values extends object>(key: string | undefined, start: Values): DraftStore<Values> {
  const store = (key !== undefined && drafts.get(key)) || createDraftStore(start);
  if (key !== undefined) drafts.set(key, store as DraftStore<never>);
  return store as DraftStore<Values>;
}

/** Puts entries back into their form: it was cleared when they were sent, but sending has failed. */
export const restoreDraft = <Values extends object>(key: string, values: Values): void =>
  (drafts.get(key) as DraftStore<Values> | undefined)?.restoreEntries(values);

/** Clears a form whose entries were sent by a later scene. */
export const clearDraft = (key: string): void => drafts.get(key)?.clear();

/**
 * The values of a form: the start values or a stored record, with the user's entries on top. With a key the
 * entries are kept until they are cleared or saved, or the user signs out. Never use a key for secrets.
 */
export function useDraft<Values extends object>(key: string | undefined, start: Values): Draft<Values> {
  const begin = (store: DraftStore<Values>) => ({
    store,
    key,
    start,
    record: start,
    saved: store.get().saved,
  });
  const [draft, setDraft] = useState(() => begin(draftOf(key, start)));
  const { store, record } = draft;
  const { get, subscribe, change, clear, keep, setRecord } = store;
  const now = useSyncExternalStore(subscribe, get, get);
  if (draft.key !== key || !isSame(draft.start, start))
    setDraft(begin(draft.key === key ? store : draftOf(key, start)));
  // `keep` was called, perhaps by an earlier visit to this form whose request took long.
  else if (draft.saved !== now.saved) setDraft({ ...draft, saved: now.saved, record: now.saved });
  // Nobody is typing yet, so an entry that differs from the record only in spaces or zeros counts as saved.
  const dropSavedEntries = useEffectEvent((update: typeof setRecord) => update(record, unsavedEntries));
  useEffect(() => dropSavedEntries(setRecord), [setRecord]);
  useEffect(() => setRecord(record), [setRecord, record]);

  const entries = changedEntries(record, now.entries);
  return {
    key,
    values: { ...record, ...entries },
    isChanged: !isEmpty(unsavedEntries(record, entries)),
    change,
    clear,
    keep,
  };
}
