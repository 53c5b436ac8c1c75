import NetInfo from '@react-native-community/netinfo';

/** Calls `listener` on every change of the connection. An unknown state counts as offline. */
export function followNetwork(listener: (isConnected: boolean) => void): () => void {
  return NetInfo.addEventListener(state => listener(state.isConnected ?? false));
}
