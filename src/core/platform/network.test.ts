import { expect, test, vi } from 'vitest';

let tell = (_: object) => {};
vi.doMock('@react-native-community/netinfo', () => ({
  default: {
    addEventListener(listener: (state: object) => void) {
      tell = listener;
      return () => {};
    },
  },
}));
const { followNetwork } = await import('./network.ts');

test('a change from wifi to mobile data counts as a reconnect, other events of the same network do not', () => {
  const heard: boolean[] = [];
  followNetwork(isConnected => heard.push(isConnected));
  tell({ type: 'wifi', isConnected: true });
  tell({ type: 'wifi', isConnected: true });
  expect(heard).toEqual([true, true]);
  tell({ type: 'cellular', isConnected: true });
  expect(heard.slice(2)).toEqual([false, true]);
});
