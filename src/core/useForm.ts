import { useCallback, useState } from 'react';

/** A copy of a record to edit; the record itself changes only when the form is sent. */
export interface Form<Values> {
  values: Values;
  /** `set('email')` is the change handler of that field. */
  set: <Key extends keyof Values>(key: Key) => (value: Values[Key]) => void;
  change: (values: Partial<Values>) => void;
  /** Back to the start, after a success. */
  clear: () => void;
}

export function useForm<Values extends object>(start: Values): Form<Values> {
  const [initial] = useState(start);
  const [values, setValues] = useState(initial);
  const change = useCallback((changed: Partial<Values>) => setValues(held => ({ ...held, ...changed })), []);
  const clear = useCallback(() => setValues(initial), [initial]);
  return { values, change, clear, set: key => value => setValues(held => ({ ...held, [key]: value })) };
}
