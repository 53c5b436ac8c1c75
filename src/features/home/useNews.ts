import { useState } from 'react';

/** What has reached the store since the component appeared, until the user has seen it. */
export function useNews<Value>(value: Value): [news: Value | null, seen: () => void] {
  const [known, setKnown] = useState(value);
  return [value === known ? null : value, () => setKnown(value)];
}
