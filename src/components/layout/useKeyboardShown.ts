import { useKeyboardTop } from './useKeyboardTop';

/** Whether the on-screen keyboard is up. Browsers never tell. */
export const useKeyboardShown = (): boolean => useKeyboardTop() !== undefined;
