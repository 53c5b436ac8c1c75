/** Loads the page anew where that brings newer code. Phones hold all of theirs. */
export const startNewRelease = async (_isWanted: () => boolean): Promise<void> => {};
