import { useState } from 'react';

/**
 * What a screen shows above itself, one thing at a time: `const [shown, show, close] = useShown<Shown>()`. A dialog
 * that closes by itself, once it has its answer, may do so late: `close` leaves what has been opened since.
 */
export function useShown<Shown extends string | object>() {
  const [shown, show] = useState<Shown | null>(null);
  const close = () => show(held => (held === shown ? null : held));
  return [shown, show, close] as const;
}
