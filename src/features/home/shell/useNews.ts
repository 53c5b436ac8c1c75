import { useState } from 'react';

/** A store value, but only if it changed after the component was mounted, and until `seen` is called. */
export function useNews<Value>(value: Value): [news: Value | null, seen: () => void] {
  const [known, setKnown] = useState(value);
  return [value === known ? null : value, () => setKnown(value)];
}
