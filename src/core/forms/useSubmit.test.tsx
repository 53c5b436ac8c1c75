import { act, create } from 'react-test-renderer';
import { expect, test, vi } from 'vitest';
import { demoUsers } from '../../../local-platform/demoUsers';
import { notices } from '../notices/notify';
import { app } from '../user/app';
import { startSession } from '../user/session';
import { oneAtATime, useSubmit } from './useSubmit';

test('a second tap does nothing until the first submission has ended, even if that fails', async () => {
  const ends: (() => void)[] = [];
  const pay = vi.fn(() => new Promise<void>((_, reject) => ends.push(() => reject(new Error('lost')))));
  const busy = vi.fn();
  const submit = oneAtATime(pay, busy);

  const first = submit();
  await submit();
  expect(pay).toHaveBeenCalledOnce();
  ends[0]?.();
  await first;
  expect(notices.get().dialogs).toMatchObject([{ message: 'Something went wrong' }]);
  expect(busy.mock.calls).toEqual([[true], [false]]);

  submit();
  expect(pay).toHaveBeenCalledTimes(2);
});

const ends: (() => void)[] = [];
let form: ReturnType<typeof useSubmit>;

function Form({ name }: { name: string }) {
  form = useSubmit(() => new Promise<void>(resolve => ends.push(resolve)), name);
  return null;
}

test('submissions with the same name run one at a time across all scenes, but never block the next user', async () => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.spyOn(console, 'error').mockReturnValue();
  /** Submits a new form. False if another one with the same name is still being sent. */
  const send = async (name: string) => {
    const { length } = ends;
    act(() => void create(<Form name={name} />));
    const [submit, isBusy] = form;
    await act(async () => void submit());
    expect(isBusy).toBe(ends.length === length);
    return !isBusy;
  };
  expect(await send('post')).toBe(true);
  expect(await send('post')).toBe(false);
  expect(await send('comment')).toBe(true);
  await act(async () => ends[0]?.());
  expect(await send('post')).toBe(true);

  app.set({ token: 'first' });
  startSession({ account: demoUsers.selma, token: 'second' });
  expect(await send('post')).toBe(true);
});
