import { act, create } from 'react-test-renderer';
import { expect, test, vi } from 'vitest';
import { pressBack, SceneContext, useBackByHeader } from './back';
import { router } from './router';
import { sceneStack } from './sceneStack';
import type { SceneKey } from './scenes';

function Ticket() {
  useBackByHeader();
  return null;
}

const Tickets = () =>
  sceneStack.routes().map(
    ({ key: id, name: key }) =>
      key === 'playLotto' && (
        <SceneContext key={id} value={{ id, key }}>
          <Ticket />
        </SceneContext>
      ),
  );

test.each<[stack: SceneKey[], left: number]>([
  [['main', 'playLotto'], 1],
  [['main', 'playLotto', 'gameSummary'], 3],
  // A deep link opens "main" on top of the open scenes.
  [['main', 'playLotto', 'main'], 2],
  [['main', 'playLotto', 'gameSummary', 'main'], 3],
  [['main', 'playLotto', 'main', 'vouchers'], 3],
  [['main', 'playLotto', 'main', 'playLotto'], 3],
  [['main', 'playLotto', 'main', 'playLotto', 'gameSummary'], 5],
])(
  'while a lottery ticket is open, "back" closes the scenes above it only if a link has opened them: %s',
  (stack, left) => {
    vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
    vi.spyOn(console, 'error').mockReturnValue();
    router.reset('main');
    for (const key of stack.slice(1)) (router.open as (key: SceneKey) => void)(key);
    act(() => void create(<Tickets />));
    pressBack();
    expect(sceneStack.routes()).toHaveLength(left);
  },
);
