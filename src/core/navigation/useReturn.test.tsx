import { StrictMode } from 'react';
import { act, create, type ReactTestRenderer } from 'react-test-renderer';
import { expect, test, vi } from 'vitest';
import { SceneShownContext } from './back';
import { useReturn } from './useReturn';

const run = vi.fn();

function Scene() {
  useReturn(run);
  return null;
}

test('runs on each return to the scene, but not when the scene opens', async () => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.spyOn(console, 'error').mockReturnValue();
  let drawn: ReactTestRenderer | undefined;
  const show = (isShown: boolean) =>
    act(async () => {
      const scene = (
        <StrictMode>
          <SceneShownContext value={isShown}>
            <Scene />
          </SceneShownContext>
        </StrictMode>
      );
      if (drawn) drawn.update(scene);
      else drawn = create(scene);
    });
  for (const isShown of [true, true]) await show(isShown);
  expect(run).not.toHaveBeenCalled();
  for (const isShown of [false, true, true, false, true]) await show(isShown);
  expect(run).toHaveBeenCalledTimes(2);
});
