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

let lastChange = 0;
onAppStateChange(() => {
  lastChange = performance.now();
});

/** Resolves at once, unless the user has left or has just returned: then it waits until they see where they are. */
export async function untilInFront(): Promise<void> {
  while (!isInFront() || performance.now() - lastChange < ARRIVAL)
    await new Promise(resolve => setTimeout(resolve, ARRIVAL));
}

export const useInFront = (): boolean => useSyncExternalStore(onAppStateChange, isInFront);
