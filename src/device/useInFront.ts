import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

/** Runs `listener` whenever the application leaves the front or comes back, until the returned function is called. */
export const followFront = (listener: () => void) => {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
};

/** Whether the user has the application before their eyes: not in another tab, nor behind another application. */
export const useInFront = (): boolean =>
  useSyncExternalStore(followFront, () => AppState.currentState !== 'background');
