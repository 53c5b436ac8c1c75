import type { ViewProps } from 'react-native';

/** Touch handlers for a view that is held. Neither scrolling nor a slipping finger ends the hold. */
export const holdHandlers = (start: () => void, stop: () => void): ViewProps => ({
  onStartShouldSetResponder: () => true,
  onResponderGrant: () => {
    start();
    // Otherwise Android's native scroll views would take over the touch.
    return true;
  },
  onResponderTerminationRequest: () => false,
  onResponderRelease: stop,
  onResponderTerminate: stop,
});
