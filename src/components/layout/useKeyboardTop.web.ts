/** Browsers never tell, and make room themselves. */
export const useKeyboardTop = (): number | undefined => undefined;
