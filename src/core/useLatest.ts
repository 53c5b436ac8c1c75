import { type RefObject, useLayoutEffect, useRef } from 'react';

/** The value of the newest render, for callbacks that outlive the render they were made in. */
export function useLatest<Value>(value: Value): RefObject<Value> {
  const latest = useRef(value);
  useLayoutEffect(() => {
    latest.current = value;
  }, [value]);
  return latest;
}
