import NetInfo from '@react-native-community/netinfo';

/** Calls with every change of the network state; a state that can't be told counts as offline. */
export function followNetwork(listener: (isConnected: boolean) => void): () => void {
  return NetInfo.addEventListener(state => listener(state.isConnected ?? false));
}
