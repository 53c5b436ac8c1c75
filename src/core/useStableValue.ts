import { useMemo } from 'react';

/**
 * Returns the earlier object as long as the new one has the same content, so that effects that depend on it
 * don't run again. Functions inside the value aren't compared.
 */
export function useStableValue<Value>(value: Value): Value {
  // The React Compiler would ignore `[text]` and return each new object.
  'use no memo';
  const text = JSON.stringify(value);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the text stands for the value
  return useMemo(() => value, [text]);
}
