/** A browser gets the newest version by loading the page again. */
export const openStorePage = (): void => location.reload();
