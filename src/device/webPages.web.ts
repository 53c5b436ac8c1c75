/** Not possible in browsers: only the browser can delete what pages in frames have stored. */
export const forgetWebPages = (): void => {};
