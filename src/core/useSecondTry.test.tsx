import { StrictMode } from 'react';
import { act, create, type ReactTestRenderer } from 'react-test-renderer';
import { expect, test, vi } from 'vitest';
import { app } from './app';
import { SceneShownContext } from './back';
import { useSecondTry } from './useSecondTry';

const read = vi.fn();

function List({ hasFailed }: { hasFailed: boolean }) {
  useSecondTry(hasFailed, read);
  return null;
}

type Step = 'asked' | 'failed' | 'offline' | 'online' | 'covered' | 'shown';

test.each<[string, Step[], number]>([
  ['failed without a connection', ['offline', 'asked', 'failed', 'online'], 1],
  ['failed once the connection was back', ['asked', 'offline', 'online', 'failed'], 1],
  ['fails again', ['asked', 'failed', 'offline', 'online', 'asked', 'failed'], 1],
  ['fails in each connection', ['failed', 'offline', 'online', 'asked', 'failed', 'offline', 'online'], 2],
  ['failed although there was a connection', ['asked', 'failed', 'covered', 'shown'], 0],
  ['has come by then', ['offline', 'failed', 'asked', 'online'], 0],
  ['is covered', ['failed', 'covered', 'offline', 'online'], 0],
  ['was covered', ['failed', 'covered', 'offline', 'online', 'shown', 'covered', 'shown'], 1],
])('what %s is read by itself that often', async (_name, steps, times) => {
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
