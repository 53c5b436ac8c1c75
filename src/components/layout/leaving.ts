import { createContext } from 'react';

/** How long the closing animation takes, in milliseconds. */
export const LEAVE_DURATION = 180;

/** True inside a modal whose closing animation runs: it must not react to anything any more. */
export const LeavingContext = createContext(false);
