import type { ViewProps } from 'react-native';

/** What makes a view something to hold: neither the page around it nor a finger that slips takes it away. */
export const holdHandlers = (start: () => void, stop: () => void): ViewProps => ({
  onStartShouldSetResponder: () => true,
  onResponderGrant: () => {
    start();
    // Android's own scroll views would take over the touch otherwise.
    return true;
  },
  onResponderTerminationRequest: () => false,
  onResponderRelease: stop,
  onResponderTerminate: stop,
});
