import { createContext } from 'react';

/** How long something that was closed is still seen. */
export const LEAVE = 180;

/** True for what was closed and is on its way out: it does nothing any more but leave. */
export const LeavingContext = createContext(false);
