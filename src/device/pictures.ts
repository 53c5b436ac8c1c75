import { Image } from 'expo-image';

/** Fetches pictures that will be seen soon. */
export function fetchPictures(addresses: (string | false | null | undefined)[]): void {
  Image.prefetch(addresses.filter(address => typeof address === 'string')).catch(() => {});
}
