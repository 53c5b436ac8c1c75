import { useState } from 'react';

/** A value of the store, but only if it came after the component had appeared, and until the user has seen it. */
export function useNews<Value>(value: Value): [news: Value | null, seen: () => void] {
  const [known, setKnown] = useState(value);
  return [value === known ? null : value, () => setKnown(value)];
}
