import { expect, test, vi } from 'vitest';
import type { Dispatch } from '#/core/data/operation';
import { api } from '#/core/platform/api';
import { addMissingTasks, toggleTask } from './milestones';

const dispatch = ((work: unknown) => (typeof work === 'function' ? work(dispatch) : work)) as Dispatch;

test.each([
  ['the task', { obj: { id: 5, name: 'Pegs', completed: true }, milestone_tasks_completed: '66.67' }, 'ok'],
  ['an empty body', null, 'ok'],
  ['a refusal', { success: false, message: 'It was removed.' }, 'refused'],
  ['an unreadable body', undefined, 'failed'],
])('ticking a task when the platform responds with %s', async (_, body, kind) => {
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(api, 'post').mockResolvedValue({ status: 200, body });
  expect(await toggleTask(5, null)(dispatch)).toMatchObject({ kind });
});

test.each([
  ['some', ['Wood '], ['Matches|||||Grid']],
  ['all', ['Grid', 'Matches', 'Wood'], []],
])('another try adds no task twice if %s were added before', async (_, stored, sent) => {
  vi.spyOn(api, 'get').mockResolvedValue({
    status: 200,
    body: { obj: stored.map((name, id) => ({ id, name })) },
  });
  const post = vi.spyOn(api, 'post').mockResolvedValue({ status: 200, body: { success: true } });
  post.mockClear();
  expect(await addMissingTasks(7, 101, ['Wood', 'Matches', 'Grid'], null)(dispatch)).toMatchObject({
    kind: 'ok',
  });
  expect(post.mock.calls.map(([, , body]) => (body as { names: string }).names)).toEqual(sent);
});
