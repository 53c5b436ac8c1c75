import { type RefObject, useLayoutEffect, useRef } from 'react';

/** The value of the newest render, for callbacks that were made in an older one. */
export function useLatest<Value>(value: Value): RefObject<Value> {
  const latest = useRef(value);
  useLayoutEffect(() => {
    latest.current = value;
  }, [value]);
  return latest;
}
