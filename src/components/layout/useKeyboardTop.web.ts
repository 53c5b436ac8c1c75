/** Browsers don't report the keyboard's position, and shrink the page by themselves. */
export const useKeyboardTop = (): number | undefined => undefined;
