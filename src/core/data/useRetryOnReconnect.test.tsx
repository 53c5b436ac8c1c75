import { StrictMode } from 'react';
import { act, create, type ReactTestRenderer } from 'react-test-renderer';
import { expect, test, vi } from 'vitest';
import { SceneShownContext } from '../navigation/back';
import { app } from '../user/app';
import { useRetryOnReconnect } from './useRetryOnReconnect';

const read = vi.fn();

function List({ hasFailed }: { hasFailed: boolean }) {
  useRetryOnReconnect(hasFailed, read);
  return null;
}

type Step = 'asked' | 'failed' | 'offline' | 'online' | 'covered' | 'shown';

test.each<[string, times: number, Step[]]>([
  ['failed without a connection', 1, ['offline', 'asked', 'failed', 'online']],
  ['failed after the device had reconnected', 1, ['asked', 'offline', 'online', 'failed']],
  ['fails again', 1, ['asked', 'failed', 'offline', 'online', 'asked', 'failed']],
  ['fails in each connection', 2, ['failed', 'offline', 'online', 'asked', 'failed', 'offline', 'online']],
  ['failed although there was a connection', 0, ['asked', 'failed', 'covered', 'shown']],
  ['was already repeated', 0, ['offline', 'failed', 'asked', 'online']],
  ['belongs to a covered scene', 0, ['failed', 'covered', 'offline', 'online']],
  [
    'belongs to a scene that was covered',
    1,
    ['failed', 'covered', 'offline', 'online', 'shown', 'covered', 'shown'],
  ],
])('a read that %s is repeated %d times', async (_name, times, steps) => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.spyOn(console, 'error').mockReturnValue();
  read.mockClear();
  // If the first step is "failed", the list has failed before it mounts.
  const now = { hasFailed: steps[0] === 'failed', isShown: true };
  const drawn = () => (
    <StrictMode>
      <SceneShownContext value={now.isShown}>
        <List hasFailed={now.hasFailed} />
      </SceneShownContext>
    </StrictMode>
  );
  let list: ReactTestRenderer | undefined;
  await act(async () => {
    list = create(drawn());
  });
  for (const step of steps)
    await act(async () => {
      if (step === 'online' || step === 'offline') app.set({ isConnected: step === 'online' });
      if (step === 'asked' || step === 'failed') now.hasFailed = step === 'failed';
      if (step === 'covered' || step === 'shown') now.isShown = step === 'shown';
      list?.update(drawn());
    });
  expect(read).toHaveBeenCalledTimes(times);
  await act(async () => list?.unmount());
});
