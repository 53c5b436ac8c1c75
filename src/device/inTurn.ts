/**
 * Runs `work` once nobody else is at work under that name: in browsers another window may be, until its work has ended
 * or it is closed. A phone has one window.
 */
export const inTurn = (_name: string, work: () => Promise<void>): Promise<void> => work();
