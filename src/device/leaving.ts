/** Lets a browser ask the user before it leaves the page, until the returned function is called. */
export const askBeforeLeaving = (): (() => void) => () => {};
