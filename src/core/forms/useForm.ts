import { type RefCallback, useState } from 'react';
import { type Draft, useDraft } from './draft';

/** The error messages of the wrong fields, in the order of the fields. Empty or missing for the others. */
export type Problems<Values> = Partial<Record<keyof Values, string>>;

interface Focusable {
  focus: () => void;
}

/** The props with which a field shows its error and can get the focus. */
export interface ErrorProps {
  problem?: string;
  ref: RefCallback<Focusable>;
}

/** The props of a text field: spread them into a `TextField`. */
export interface FieldProps<Value> extends ErrorProps {
  value: Value;
  onChangeText: (value: Value) => void;
}

/** The values of a form and the functions to change them. The record only changes when the form is sent. */
export interface Form<Values> extends Draft<Values> {
  /** `set('email')` is the change handler of that field. */
  set: <Key extends keyof Values>(key: Key) => (value: Values[Key]) => void;
  /** `<TextField label="Email" {...form.field('email')} />` shows and changes that entry, and shows its error. */
  field: <Key extends keyof Values>(key: Key) => FieldProps<Values[Key]>;
  /** For other fields: `<DateField value={date} onChange={set('date')} {...form.errorProps('date')} />`. */
  errorProps: (key: keyof Values) => ErrorProps;
  /**
   * Checks whether the form can be sent. If not, the wrong fields show their errors, and the first of them
   * gets the focus. `problem()` returns the error of that field, for an alert.
   */
  validate: () => boolean;
  problem: () => string | undefined;
}

interface Options<Values> {
  /** Returns the error messages that prevent sending. */
  check?: (values: Values) => Problems<Values>;
  /** Keeps the entries under this key until they are sent, also when the scene is left. */
  draft?: string;
  /** Whether the draft isn't worth keeping if there are entries that couldn't be sent: they then replace it. */
  isUnused?: (values: Values) => boolean;
}

const firstOf = <Values>(problems: Problems<Values>) =>
  (Object.keys(problems) as (keyof Values)[]).find(key => problems[key]);

/** The fields on the screen. Each keeps its `ref` function: React would attach a new one on each render. */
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
  { check = () => ({}), draft, isUnused }: Options<Values> = {},
): Form<Values> {
  const entries = useDraft(draft, start, isUnused);
  const { values, change } = entries;
  const [fields] = useState(createFields<keyof Values>);
  const [isChecked, setChecked] = useState(false);
  const problems: Problems<Values> = isChecked ? check(values) : {};
  const errorPropsOf = (key: keyof Values) => ({ problem: problems[key] || undefined, ref: fields.ref(key) });
  const set: Form<Values>['set'] = key => value => change({ [key]: value } as unknown as Partial<Values>);
  return {
    ...entries,
    clear() {
      setChecked(false);
      entries.clear();
    },
    set,
    field: key => ({ value: values[key], onChangeText: set(key), ...errorPropsOf(key) }),
    errorProps: errorPropsOf,
    validate() {
      const wrong = firstOf(check(values));
      const isReady = wrong === undefined;
      // No errors after a successful check: the form is emptied once it is sent, and that isn't a mistake.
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
