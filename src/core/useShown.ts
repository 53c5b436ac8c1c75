import { useState } from 'react';

/**
 * What a screen shows above itself, one thing at a time: `const [shown, show, close] = useShown<Shown>()`. A dialog
 * that closes by itself, once it has its answer, may do so late: `close` leaves what has been opened since, also the
 * same once more.
 */
export function useShown<Shown extends string | object>() {
  const [opening, open] = useState<{ shown: Shown } | null>(null);
  const show = (shown: Shown) => open({ shown });
  const close = () => open(held => (held === opening ? null : held));
  return [opening?.shown ?? null, show, close] as const;
}
