import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

/** Runs `listener` whenever the application goes to the background or comes back. Returns the unsubscribe function. */
export const onAppStateChange = (listener: () => void) => {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
};

/** Whether the application is visible, and not in a background tab or behind another application. */
export const isInFront = (): boolean => AppState.currentState !== 'background';

export const useInFront = (): boolean => useSyncExternalStore(onAppStateChange, isInFront);
