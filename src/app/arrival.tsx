import { createContext, type ReactNode, use, useLayoutEffect } from 'react';

/** Told once a scene is drawn. In browsers the one before it stays until then; phones have all code at hand. */
export const ArrivalContext = createContext(() => {});

/** Around what a scene shows once its code is there, or can't be had. */
export function Arrived({ children }: { children: ReactNode }) {
  const tell = use(ArrivalContext);
  useLayoutEffect(tell, [tell]);
  return children;
}
