import { StrictMode } from 'react';
import { act, create, type ReactTestRenderer } from 'react-test-renderer';
import { beforeAll, expect, test, vi } from 'vitest';
import { SceneShownContext } from '../navigation/back';
import { notices } from '../notices/notify';
import type { PlatformResponse } from '../platform/api';
import { reloadChanged, useReloadOnChange } from './changes';
import { type Dispatch, defineOperation, type Outcome } from './operation';
import { type LoadView, useLoad } from './useLoad';

beforeAll(() => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.spyOn(console, 'error').mockReturnValue();
});

const answers: { key: string; answer: (outcome: Outcome<string>) => void }[] = [];
const shown: (LoadView<string> & { key: string })[] = [];

function Campaign({ name }: { name: string }) {
  const view = useLoad(
    () => new Promise<Outcome<string>>(answer => answers.push({ key: name, answer })),
    name,
  );
  shown.push({ ...view, key: name });
  return null;
}

test('a record never shows under another key, however quickly the key changes', async () => {
  let drawn: ReactTestRenderer | undefined;
  const show = (name: string) =>
    act(async () => {
      const scene = (
        <StrictMode>
          <Campaign name={name} />
        </StrictMode>
      );
      if (drawn) drawn.update(scene);
      else drawn = create(scene);
    });
  const answer = (index: number) =>
    act(async () => {
      const asked = answers[index];
      asked?.answer({ kind: 'ok', data: `${asked.key} ${index}` });
    });

  for (const name of ['a', 'b', 'a']) await show(name);
  // React's strict mode mounts everything twice.
  expect(answers.map(({ key }) => key)).toEqual(['a', 'a', 'b', 'a']);
  for (const late of [0, 1, 2]) await answer(late);
  expect(shown.at(-1)).toMatchObject({ status: 'loading', data: null });
  await answer(3);
  expect(shown.at(-1)).toMatchObject({ status: 'ready', data: 'a 3' });

  act(() => shown.at(-1)?.change(text => `${text}, changed`));
  await show('b');
  expect(shown.at(-1)).toMatchObject({ status: 'loading', data: null });
  await act(async () => answers.at(-1)?.answer({ kind: 'failed', message: '' }));
  expect(shown.at(-1)).toMatchObject({ status: 'failed', data: null });
  act(() => void shown.at(-1)?.reload());
  expect(shown.at(-1)?.status).toBe('loading');

  const strange = shown.filter(({ data, key }) => data !== null && !data.startsWith(key));
  expect(strange).toEqual([]);
});

let respond: (response: PlatformResponse) => void = () => {};
const getBalance = defineOperation({
  type: 'GET_BALANCE',
  request: () => new Promise<PlatformResponse>(resolve => (respond = resolve)),
  pick: () => 17,
});
const dispatch: Dispatch = (what: unknown) => (typeof what === 'function' ? what(dispatch) : what);

function Balance() {
  useReloadOnChange(['balance'], useLoad(() => dispatch(getBalance())).reload);
  return null;
}

test.each<[string, isPaying: boolean, next: 'stay' | 'cover' | 'close', message?: string]>([
  ['in the scene that the user sees', false, 'stay', 'Something went wrong'],
  ['in a scene that another one covers', false, 'cover'],
  ['in a scene that was closed', false, 'close'],
  // The old record stays there, and the user would take it for the new one.
  ['after a payment, in a scene that another one covers', true, 'cover', 'What you see may be out of date.'],
])('a record that fails to load %s', async (_, isPaying, next, message) => {
  notices.set({ toast: null });
  const scene = (isShown: boolean) => (
    <SceneShownContext value={isShown}>
      <Balance />
    </SceneShownContext>
  );
  let drawn: ReactTestRenderer | undefined;
  await act(async () => {
    drawn = create(scene(true));
  });
  if (isPaying) {
    await act(async () => respond({ status: 200, body: { success: true } }));
    dispatch(reloadChanged(['balance']));
  }
  await act(async () => (next === 'close' ? drawn?.unmount() : drawn?.update(scene(next === 'stay'))));
  await act(async () => respond({ status: 500 }));
  expect(notices.get().toast?.text).toBe(message);
  await act(async () => drawn?.unmount());
});
