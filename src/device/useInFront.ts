import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

const subscribe = (listener: () => void) => {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
};

/** Whether the user has the application before their eyes: not in another tab, nor behind another application. */
export const useInFront = (): boolean =>
  useSyncExternalStore(subscribe, () => AppState.currentState !== 'background');
