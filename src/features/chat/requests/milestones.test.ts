import { expect, test, vi } from 'vitest';
import type { Dispatch } from '#/core/data/operation';
import { api } from '#/core/platform/api';
import { toggleTask } from './milestones';

const dispatch = ((action: unknown) => action) as Dispatch;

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
