import { BackHandler } from 'react-native';

/** The phone's back button; it leaves the application only when nothing is left to close. */
export function listenForBack(goBack: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', goBack);
  return () => subscription.remove();
}
