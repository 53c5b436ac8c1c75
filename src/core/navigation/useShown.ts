import { useState } from 'react';

/**
 * The dialog that a scene shows, one at a time: `const [shown, show, close] = useShown<Shown>()`. A dialog
 * may close itself late, after its request. So each `close` only closes the dialog of its own render, not one
 * that was opened since.
 */
export function useShown<Shown extends string | object>() {
  const [opening, open] = useState<{ shown: Shown } | null>(null);
  const show = (shown: Shown) => open({ shown });
  const close = () => open(current => (current === opening ? null : current));
  return [opening?.shown ?? null, show, close] as const;
}
