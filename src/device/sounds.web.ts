import { type Sound, soundFiles } from './soundFiles';

/** Browsers refuse to play until the user has touched the page. */
export const playSound = (sound: Sound): Promise<void> => new Audio(soundFiles[sound]).play().catch(() => {});

/** Not needed in browsers, where a short sound doesn't end recordings or other sounds. */
export const muteAppSounds = (): (() => void) => () => {};
