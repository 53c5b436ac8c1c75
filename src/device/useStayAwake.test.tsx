import { act, create, type ReactTestRenderer } from 'react-test-renderer';
import { expect, test, vi } from 'vitest';
import { useStayAwake } from './useStayAwake';

const device = vi.hoisted(() => ({ isInFront: true, awake: new Set<string>() }));
vi.mock('./useInFront', () => ({ useInFront: () => device.isInFront }));
vi.mock('expo-keep-awake', () => ({
  activateKeepAwakeAsync: async (id: string) => void device.awake.add(id),
  deactivateKeepAwake: async (id: string) => void device.awake.delete(id),
}));

function Call() {
  useStayAwake();
  return null;
}

test('the screen is kept awake again when the user returns from another tab', async () => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.spyOn(console, 'error').mockReturnValue();
  let call: ReactTestRenderer | undefined;
  await act(async () => {
    call = create(<Call />);
  });
  expect(device.awake.size).toBe(1);

  for (const isInFront of [false, true]) {
    // Browsers drop the wake lock by themselves when the user leaves the tab.
    device.awake.clear();
    device.isInFront = isInFront;
    await act(async () => call?.update(<Call />));
  }
  expect(device.awake.size).toBe(1);

  await act(async () => call?.unmount());
  expect(device.awake.size).toBe(0);
});
