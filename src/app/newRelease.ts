/** Reloads the page if there is newer code. Does nothing on phones, which have all code installed. */
export const reloadIfOutdated = async (_isWanted: () => boolean): Promise<void> => {};
