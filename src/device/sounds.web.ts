import { type Sound, soundFiles } from './soundFiles';

/** Browsers stay silent until the user has touched the page. */
export const playSound = (sound: Sound): Promise<void> => new Audio(soundFiles[sound]).play().catch(() => {});

/** In browsers sounds leave each other alone. */
export const keepQuiet = (): (() => void) => () => {};
