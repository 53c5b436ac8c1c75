/** What pages in frames have stored belongs to the browser. */
export const forgetWebPages = (): void => {};
