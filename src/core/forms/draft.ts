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
  /**
   * Call it with the saved record if that isn't loaded again, and with the values that were sent if those differ
   * from it. For a new entry, pass the start values as `saved`. What the user has entered since then stays; `keep`
   * returns false if there is anything, because that isn't saved yet.
   */
  keep: (saved: Values, sent?: Values) => boolean;
  /**
   * Call it before you save a whole record, with the newest one. Returns that record with the user's changes. So
   * saving doesn't undo the changes of another device.
   */
  applyTo: (newest: Values) => Values;
}

/** Makes equal values comparable: servers trim texts and return "450" as "450.00". */
function normalizeValue(_key: string, value: unknown) {
  if (typeof value !== 'string') return value;
  const text = value.trim();
  return /^-?\d+\.\d*$/.test(text) ? text.replace(/\.?0*$/, '') : text;
}

/** Whether two values are equal, apart from spaces around texts and trailing zeros. */
export const isEquivalent = (one: unknown, other: unknown): boolean =>
  Object.is(one, other) || JSON.stringify(one, normalizeValue) === JSON.stringify(other, normalizeValue);

const entriesWhere = <Values extends object>(
  entries: Partial<Values>,
  isMeant: (value: unknown, key: keyof Values) => boolean,
) =>
  Object.fromEntries(
    Object.entries(entries).filter(([key, value]) => isMeant(value, key as keyof Values)),
  ) as Partial<Values>;

/** The entries that still differ from the record. The others have been saved. */
export const unsavedEntries = <Values extends object>(
  record: Values,
  entries: Partial<Values>,
): Partial<Values> => entriesWhere<Values>(entries, (value, key) => !isEquivalent(value, record[key]));

const isEmpty = (entries: object) => Object.keys(entries).length === 0;

/** Stores only the entered fields. All others come from the newest record, also when the form is saved. */
function createDraftStore<Values extends object>(start: Values) {
  const state = observable({ record: start, entries: {} as Partial<Values> });
  const returned: Values[] = [];
  /** The changes that were sent, until they are saved. If the response gets lost, the platform may have stored them. */
  let sentChanges: Partial<Values> = {};
  /**
   * The entries that are left when a newer record replaces the old one. An entry that equals the old value isn't a
   * change, so the field shows the new value.
   */
  const entriesLeft = (entries: Partial<Values>, old: Values, newer: Values): Partial<Values> => {
    // The newer value of these fields may come from this form. Then the old value is a change, too.
    const unsure = unsavedEntries(old, sentChanges);
    return entriesWhere<Values>(
      entries,
      (value, key) => key in unsure || isEquivalent(old[key], newer[key]) || !isEquivalent(value, old[key]),
    );
  };
  const clear = () => state.set({ entries: returned.shift() ?? {} });
  const isUnchanged = () => isEmpty(unsavedEntries(state.get().record, state.get().entries));
  /** Puts returned values into an unused form. Otherwise they wait until it is cleared or opened again. */
  const refill = (isUnused = isUnchanged()) => {
    if (returned.length && isUnused) clear();
  };
  return {
    get: state.get,
    subscribe: state.subscribe,
    entriesLeft,
    clear,
    refill,
    change(change: Change<Values>) {
      const { record, entries } = state.get();
      const changed = typeof change === 'function' ? change({ ...record, ...entries }) : change;
      // Includes values that equal the record: during a save, the user may return to an old value.
      state.set({ entries: { ...entries, ...changed } });
    },
    setRecord(newest: Values) {
      const { record, entries } = state.get();
      if (!isEquivalent(newest, record))
        state.set({ record: newest, entries: entriesLeft(entries, record, newest) });
    },
    /** `record` and `entries` are those with which the user has saved the form. */
    applyTo(newest: Values, record: Values, entries: Partial<Values>): Values {
      const now = state.get();
      state.set({ record: newest, entries: entriesLeft(now.entries, now.record, newest) });
      const changes = entriesLeft(entries, record, newest);
      sentChanges = { ...sentChanges, ...unsavedEntries(newest, changes) };
      return { ...newest, ...changes };
    },
    keep(saved: Values, sent = saved) {
      sentChanges = {};
      state.set({ record: saved, entries: entriesLeft(state.get().entries, sent, saved) });
      return isUnchanged();
    },
    restoreEntries(values: Values) {
      returned.push(values);
      refill();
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
 *
 * When the form is opened, entries that couldn't be sent replace others that aren't worth keeping: those for which
 * `isUnused` returns true.
 */
export function useDraft<Values extends object>(
  key: string | undefined,
  start: Values,
  isUnused?: (values: Values) => boolean,
): Draft<Values> {
  const begin = (store: DraftStore<Values>) => ({ key, start, store, old: store.get().record });
  const [draft, setDraft] = useState(() => begin(draftOf(key, start)));
  const { store, old } = draft;
  const { get, subscribe, entriesLeft, change, clear, keep, refill, setRecord } = store;
  const now = useSyncExternalStore(subscribe, get, get);
  if (draft.key !== key || !isEquivalent(draft.start, start))
    setDraft(begin(draft.key === key ? store : draftOf(key, start)));
  useEffect(() => setRecord(draft.start), [setRecord, draft.start]);

  // On the first render with a new record, the store still has the old one.
  const record = now.record === old ? draft.start : now.record;
  const entries = entriesLeft(now.entries, now.record, record);
  const values = { ...record, ...entries };
  const open = useEffectEvent(() => refill(isUnused?.(values)));
  useEffect(() => open(), []);
  return {
    key,
    values,
    isChanged: !isEmpty(unsavedEntries(record, entries)),
    change,
    clear,
    keep,
    applyTo: newest => store.applyTo(newest, record, entries),
  };
}
