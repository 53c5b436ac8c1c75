import { setStringAsync } from 'expo-clipboard';

/** False when the device doesn't let the application write to its clipboard. */
export const copyText = (text: string): Promise<boolean> => setStringAsync(text).catch(() => false);
