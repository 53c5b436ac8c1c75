import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

/** Runs `listener` whenever the application goes to the background or comes back. Returns the unsubscribe function. */
export const onAppStateChange = (listener: () => void) => {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
};

/** Whether the application is visible, and not in a background tab or behind another application. */
export const isInFront = (): boolean => AppState.currentState !== 'background';

/** Resolves as soon as the application is visible. */
export async function untilInFront(): Promise<void> {
  if (isInFront()) return;
  await new Promise<void>(resolve => {
    const stop = onAppStateChange(() => {
      if (!isInFront()) return;
      stop();
      resolve();
    });
  });
}

export const useInFront = (): boolean => useSyncExternalStore(onAppStateChange, isInFront);
