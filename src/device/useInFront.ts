import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

/** Runs `listener` whenever the application goes to the background or comes back. Returns the unsubscribe function. */
export const onAppStateChange = (listener: () => void) => {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
};

/** Whether the application is visible, and not in a background tab or behind another application. */
export const isInFront = (): boolean => AppState.currentState !== 'background';

/** In milliseconds: within this time, a link or notification that brought the user back opens its scene. */
const ARRIVAL = 500;

/** Resolves at once if the application is visible, else when the user has returned and sees where they are. */
export async function untilInFront(): Promise<void> {
  while (!isInFront()) {
    await new Promise<void>(resolve => {
      const stop = onAppStateChange(() => {
        stop();
        setTimeout(resolve, ARRIVAL);
      });
    });
  }
}

export const useInFront = (): boolean => useSyncExternalStore(onAppStateChange, isInFront);
