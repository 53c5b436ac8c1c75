import { BackHandler } from 'react-native';

/** The phone's back button; it leaves the application only when nothing is left to close. */
export function listenForBack(goBack: () => boolean): () => void {
  // React Native knows a listener by its function, and the same one only once: whoever ended first would take it along.
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => goBack());
  return () => subscription.remove();
}
