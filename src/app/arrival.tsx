import { createContext, type ReactNode, use, useLayoutEffect } from 'react';

/** Called when a scene has rendered. Browsers show the previous scene until then. */
export const ArrivalContext = createContext(() => {});

/** Wraps what a scene shows once its code has loaded or couldn't be loaded. */
export function Arrived({ children }: { children: ReactNode }) {
  const tell = use(ArrivalContext);
  useLayoutEffect(tell, [tell]);
  return children;
}
