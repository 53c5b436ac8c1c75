import { useMemo } from 'react';

/**
 * The value as it was for as long as newer ones say the same, so that what follows it stays where it is. What they do,
 * their functions, doesn't count.
 */
export function useSame<Value>(value: Value): Value {
  // The compiler would follow the value.
  'use no memo';
  const text = JSON.stringify(value);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the text stands for the value
  return useMemo(() => value, [text]);
}
