import { useState } from 'react';

/** Tells whether a form holds something else than what was saved last. */
export function useSaved<Values extends object>(values: Values) {
  const [saved, setSaved] = useState(values);
  const isChanged = (Object.keys(values) as (keyof Values)[]).some(key => values[key] !== saved[key]);
  return { saved, isChanged, setSaved };
}
