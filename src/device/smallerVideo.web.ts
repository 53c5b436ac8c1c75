/** Browsers send a video as it is. */
export const smallerVideo = async (uri: string): Promise<string> => uri;
