import { expect, test, vi } from 'vitest';
import { configureStore } from '#/app/store';
import { notices } from '#/core/notices/notify';
import { login } from './login';

test('a user who tries to sign in again is not told that the abandoned first try was refused', async () => {
  const answers: ((response: Response) => void)[] = [];
  vi.stubGlobal('fetch', () => new Promise(resolve => answers.push(resolve)));
  const { dispatch } = configureStore();
  const tries = ['Wrong1234', 'Right1234'].map(password => dispatch(login({ username: 'selma', password })));
  await vi.waitFor(() => expect(answers).toHaveLength(2));
  answers[0]?.(Response.json({ success: false, message: 'Wrong password' }, { status: 401 }));
  answers[1]?.(Response.json({ success: true, user: { id: 7 }, token: 'new' }));
  expect(await Promise.all(tries)).toMatchObject([{ kind: 'stale' }, { kind: 'ok' }]);
  expect(notices.get().dialogs).toEqual([]);
});
