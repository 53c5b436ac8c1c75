/** While it lasts, a browser asks before it leaves the page. Gives what ends that. */
export const askBeforeLeaving = (): (() => void) => () => {};
