import NetInfo, { type NetInfoStateType } from '@react-native-community/netinfo';

/**
 * Calls `listener` on every change of the connection. An unknown state counts as offline. A change from one
 * network to another, such as from wifi to mobile data, counts as a reconnect, even if the phone was never
 * offline: requests that were running on the old network are lost.
 */
export function followNetwork(listener: (isConnected: boolean) => void): () => void {
  let last: NetInfoStateType | undefined;
  return NetInfo.addEventListener(({ type, isConnected }) => {
    if (last !== undefined && type !== last) listener(false);
    last = type;
    listener(isConnected ?? false);
  });
}
