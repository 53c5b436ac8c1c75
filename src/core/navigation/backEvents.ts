import { BackHandler } from 'react-native';

/** Listens for the phone's back button. It leaves the application only when nothing is left to close. */
export function listenForBack(goBack: () => boolean): () => void {
  // React Native registers a function only once, and the first `remove()` ends it for all: so wrap it.
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => goBack());
  return () => subscription.remove();
}
