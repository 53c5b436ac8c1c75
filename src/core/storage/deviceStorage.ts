import AsyncStorage from '@react-native-async-storage/async-storage';
import * as SecureStore from 'expo-secure-store';

/** Keys that the device keeps encrypted. */
const secrets = new Set(['token']);

/**
 * A notification can start the application while the phone is locked. If the token couldn't be read then, the
 * user would seem to be signed out.
 */
const readable = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };

export const device = {
  read: (key: string): Promise<string | null> =>
    secrets.has(key) ? SecureStore.getItemAsync(key) : AsyncStorage.getItem(key),
  write: (key: string, text: string): Promise<void> =>
    secrets.has(key) ? SecureStore.setItemAsync(key, text, readable) : AsyncStorage.setItem(key, text),
  remove: (key: string): Promise<void> =>
    secrets.has(key) ? SecureStore.deleteItemAsync(key) : AsyncStorage.removeItem(key),
};
