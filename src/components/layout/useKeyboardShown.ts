import { useKeyboardTop } from './useKeyboardTop';

/** Whether the on-screen keyboard is up. */
export const useKeyboardShown = (): boolean => useKeyboardTop() !== undefined;
