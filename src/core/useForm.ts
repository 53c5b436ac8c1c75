import { type RefCallback, useState } from 'react';
import { type Draft, useDraft } from './draft';

/** What has to be corrected, in the order of the fields. */
export type Problems<Values> = Partial<Record<keyof Values, string>>;

interface Focusable {
  focus: () => void;
}

/** What a field needs to know: spread it into a `TextField`. */
export interface FieldProps<Value> {
  value: Value;
  onChangeText: (value: Value) => void;
  /** Why the entry can't be sent. */
  problem?: string;
  ref: RefCallback<Focusable>;
}

/** A copy of a record to edit; the record itself changes only when the form is sent. */
export interface Form<Values> extends Draft<Values> {
  /** `set('email')` is the change handler of that field. */
  set: <Key extends keyof Values>(key: Key) => (value: Values[Key]) => void;
  /** `<TextField label="Email" {...form.field('email')} />` shows, changes and corrects that entry. */
  field: <Key extends keyof Values>(key: Key) => FieldProps<Values[Key]>;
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

export function useForm<Values extends object>(
  start: Values,
  { check = () => ({}), draft }: Options<Values> = {},
): Form<Values> {
  const { values, change, clear } = useDraft(draft, start);
  const [fields] = useState(() => new Map<keyof Values, Focusable>());
  const [isChecked, setChecked] = useState(false);
  const problems: Problems<Values> = isChecked ? check(values) : {};
  const set: Form<Values>['set'] = key => value => change({ [key]: value } as unknown as Partial<Values>);
  return {
    values,
    change,
    clear() {
      setChecked(false);
      clear();
    },
    set,
    field: key => ({
      value: values[key],
      onChangeText: set(key),
      problem: problems[key],
      ref(field) {
        if (field) fields.set(key, field);
        else fields.delete(key);
      },
    }),
    isReady() {
      setChecked(true);
      const wrong = firstOf(check(values));
      if (wrong === undefined) return true;
      fields.get(wrong)?.focus();
      return false;
    },
    problem() {
      const found = check(values);
      const wrong = firstOf(found);
      return wrong && found[wrong];
    },
  };
}
