import { type RefCallback, useState } from 'react';
import { type Draft, useDraft } from './draft';

/** What has to be corrected, in the order of the fields. */
export type Problems<Values> = Partial<Record<keyof Values, string>>;

interface Focusable {
  focus: () => void;
}

/** What makes a field show that it has to be corrected, and get the focus then. */
export interface Correction {
  /** Why the entry can't be sent. */
  problem?: string;
  ref: RefCallback<Focusable>;
}

/** What a field needs to know: spread it into a `TextField`. */
export interface FieldProps<Value> extends Correction {
  value: Value;
  onChangeText: (value: Value) => void;
}

/** What is changed of a record, over the newest that is known of it; the record itself changes when the form is sent. */
export interface Form<Values> extends Draft<Values> {
  /** `set('email')` is the change handler of that field. */
  set: <Key extends keyof Values>(key: Key) => (value: Values[Key]) => void;
  /** `<TextField label="Email" {...form.field('email')} />` shows, changes and corrects that entry. */
  field: <Key extends keyof Values>(key: Key) => FieldProps<Values[Key]>;
  /** For what isn't typed: `<DateField value={date} onChange={set('date')} {...form.correction('date')} />`. */
  correction: (key: keyof Values) => Correction;
  /**
   * Whether the form can be sent. If it can't, the fields to correct show why, and the first of them has the
   * focus. For an alert, `problem()` tells what is wrong with that one.
   */
  isReady: () => boolean;
  problem: () => string | undefined;
}

interface Options<Values> {
  /** Tells what has to be corrected before the form can be sent. */
  check?: (values: Values) => Problems<Values>;
  /** Keeps the entries under this key until they are sent, also when the scene is left. */
  draft?: string;
}

const firstOf = <Values>(problems: Problems<Values>) =>
  (Object.keys(problems) as (keyof Values)[]).find(key => problems[key]);

/** The fields on the screen. Each has one `ref` for good, so that it isn't taken off and put on with every letter. */
function createFields<Key>() {
  const shown = new Map<Key, Focusable>();
  const refs = new Map<Key, RefCallback<Focusable>>();
  const createRef = (key: Key): RefCallback<Focusable> => {
    const ref: RefCallback<Focusable> = field => {
      if (field) shown.set(key, field);
      else shown.delete(key);
    };
    refs.set(key, ref);
    return ref;
  };
  return {
    ref: (key: Key) => refs.get(key) ?? createRef(key),
    focus: (key: Key) => shown.get(key)?.focus(),
  };
}

export function useForm<Values extends object>(
  start: Values,
  { check = () => ({}), draft }: Options<Values> = {},
): Form<Values> {
  const entries = useDraft(draft, start);
  const { values, change } = entries;
  const [fields] = useState(createFields<keyof Values>);
  const [isChecked, setChecked] = useState(false);
  const problems: Problems<Values> = isChecked ? check(values) : {};
  const correction = (key: keyof Values) => ({ problem: problems[key] || undefined, ref: fields.ref(key) });
  const set: Form<Values>['set'] = key => value => change({ [key]: value } as unknown as Partial<Values>);
  return {
    ...entries,
    clear() {
      setChecked(false);
      entries.clear();
    },
    set,
    field: key => ({ value: values[key], onChangeText: set(key), ...correction(key) }),
    correction,
    isReady() {
      const wrong = firstOf(check(values));
      const isReady = wrong === undefined;
      // Whatever is emptied once the form was sent isn't the user's mistake.
      setChecked(!isReady);
      if (!isReady) fields.focus(wrong);
      return isReady;
    },
    problem() {
      const found = check(values);
      const wrong = firstOf(found);
      return wrong && found[wrong];
    },
  };
}
