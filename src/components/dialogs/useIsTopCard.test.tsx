import { act, create } from 'react-test-renderer';
import { expect, test, vi } from 'vitest';
import { SceneContext } from '#/core/navigation/back';
import { LeavingContext } from '../layout/leaving';
import { useIsTopCard } from './useIsTopCard';

const Card = ({ name }: { name: string }) => useIsTopCard() && <b>{name}</b>;

const inMain = { scene: { id: 'main-1', key: 'main' } } as const;
const inCheckout = { scene: { id: 'checkout-2', key: 'checkout' } } as const;
const notice = { scene: null };

type Cards = Record<string, (typeof inMain | typeof inCheckout | typeof notice) & { isLeaving?: boolean }>;

test.each<[what: string, before: Cards, then: Cards, shown: string[]]>([
  ['a card opens in a covered scene', { receipt: inCheckout }, { late: inMain }, ['receipt', 'late']],
  ['two cards are open in one scene', { card: inMain }, { another: inMain }, ['another']],
  ['a card opens while a notice is shown', { alert: notice }, { card: inMain }, ['alert']],
  [
    'a card opens while another one closes',
    { pin: inMain },
    { pin: { ...inMain, isLeaving: true }, receipt: inMain },
    ['pin', 'receipt'],
  ],
])('only the top card of each scene is visible: %s', (_what, before, then, shown) => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.spyOn(console, 'error').mockReturnValue();
  const draw = (cards: Cards) => (
    <>
      {Object.entries(cards).map(([name, { scene, isLeaving = false }]) => (
        <SceneContext key={name} value={scene}>
          <LeavingContext value={isLeaving}>
            <Card name={name} />
          </LeavingContext>
        </SceneContext>
      ))}
    </>
  );
  const drawn = create(draw({}));
  const show = (cards: Cards) => {
    act(() => drawn.update(draw(cards)));
    return drawn.root.findAllByType('b').map(({ children }) => children[0]);
  };
  const first = show(before);
  expect(show({ ...before, ...then })).toEqual(shown);
  // Once the later cards are gone, the covered ones show again.
  expect(show(before)).toEqual(first);
  act(() => drawn.unmount());
});
