import { useMemo } from 'react';

/**
 * Returns the same object until a new value has other content, so that effects that depend on it don't run
 * again. Functions inside the value aren't compared.
 */
export function useStableValue<Value>(value: Value): Value {
  // The React Compiler would compare the value itself, not its text.
  'use no memo';
  const text = JSON.stringify(value);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the text stands for the value
  return useMemo(() => value, [text]);
}
