import { act, create } from 'react-test-renderer';
import { expect, test, vi } from 'vitest';
import { FooterButton } from './FooterButton';
import { Screen } from './Screen';

vi.mock('react-native-safe-area-context', async () => ({
  SafeAreaInsetsContext: (await import('react')).createContext(null),
  useSafeAreaInsets: () => ({ bottom: 0 }),
}));
vi.mock('./Header', () => ({ Header: () => null }));
vi.mock('./StatusIcons', () => ({ StatusIcons: () => null }));
vi.mock('./useKeyboardShown', () => ({ useKeyboardShown: () => false }));
vi.mock('../Touchable', () => ({ Touchable: 'button' }));
vi.mock('../waiting/SpinnerOverlay', () => ({ SpinnerOverlay: 'img' }));

test('while a form is being saved, users wait only for a moment, and not again when they come back', () => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.spyOn(console, 'error').mockReturnValue();
  vi.useFakeTimers();
  const open = (isSaving: boolean) => {
    const scene = create(null as never);
    const propsOf = (type: string) => scene.root.findByType(type as never).props;
    const save = (isSaving: boolean) =>
      act(() =>
        scene.update(
          <Screen isSaving={isSaving} footer={<FooterButton label="SAVE" onPress={() => {}} />}>
            {null}
          </Screen>,
        ),
      );
    save(isSaving);
    return { save, look: () => [propsOf('img').loadingStatus, propsOf('button').disabled] };
  };
  const { save, look } = open(false);
  for (const _ of [1, 2]) {
    expect(look()).toEqual([false, false]);
    save(true);
    expect(look()).toEqual([true, false]);
    act(() => void vi.advanceTimersByTime(5000));
    expect(look()).toEqual([false, true]);
    save(false);
  }
  expect(open(true).look()).toEqual([false, true]);
});
