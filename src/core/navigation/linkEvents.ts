import { Linking } from 'react-native';

/** Calls `listener` with each link that the running application receives and the device can open. */
export function followLinks(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', async ({ url }) => {
    const canOpen = await Linking.canOpenURL(url).catch(() => false);
    if (canOpen) listener(url);
  });
  return () => subscription.remove();
}
