import { type Dispatch, defineOperation, type Outcome } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { readMilestone, readTask, readTasks } from '../readRecords';
import type { ChatMilestone, MilestoneTask } from '../records';
import { isOkOrEmpty, unauthorized } from './responses';

export const getMilestones = defineOperation({
  type: 'GET_MILESTONES',
  request: (inboxId: number, token: Token) => api.get(path`/chat/groupchat/milestones/${inboxId}/get`, token),
  accept: isOkOrEmpty,
  pick: (body: { obj: ChatMilestone[] }) => wholeList(body.obj.map(readMilestone)),
  unauthorized,
});

export const getMilestoneTasks = defineOperation({
  type: 'GET_MILESTONE_TASKS',
  request: (milestoneId: number, token: Token) =>
    api.get(path`/chat/groupchat/milestone/tasks/${milestoneId}/get`, token),
  accept: isOkOrEmpty,
  pick: (body: { obj: MilestoneTask[] }) => wholeList(readTasks(body.obj)),
  unauthorized,
});

interface NewMilestone {
  chat_single_channel_inbox_id: number;
  user_id: number;
  name: string;
  tasks: { name: string }[];
}

export const addMilestone = defineOperation({
  type: 'ADD_MILESTONE',
  request: (body: NewMilestone, token: Token) => api.post(path`/chat/groupchat/milestones/add`, token, body),
  pick: (body: { obj: ChatMilestone }) => readMilestone({ ...body.obj, tasks_completed: 0 }),
  notice: 'reason',
  unauthorized,
});

/** Separates the names of the tasks. */
const SEPARATOR = '|||||';

/** Adds the first tasks to a new milestone. */
export const addMilestoneTask = defineOperation({
  type: 'ADD_MILESTONE_TASK',
  request: (milestoneId: number, userId: number, names: string[], token: Token) =>
    api.post(path`/chat/groupchat/milestones/task/multiple/add`, token, {
      chat_single_channel_inbox_milestone_id: milestoneId,
      user_id: userId,
      names: names.join(SEPARATOR),
    }),
  isDone: (milestoneId, _userId, names, token) => async () => {
    const tasks = await getMilestoneTasks.ask(milestoneId, token);
    const added = tasks.kind === 'ok' ? tasks.data.rows.map(({ name }) => name.trim()) : [];
    return added.length > 0 && names.every(name => added.includes(name.trim()));
  },
  pick: () => null,
  notice: 'reason',
  unauthorized,
});

/** For another try: without a response, the earlier one may have added the tasks all the same. */
export const addMissingTasks =
  (milestoneId: number, userId: number, names: string[], token: Token) =>
  async (dispatch: Dispatch): Promise<Outcome<unknown>> => {
    const stored = await dispatch(getMilestoneTasks(milestoneId, token));
    if (stored.kind !== 'ok') return stored;
    const added = stored.data.rows.map(({ name }) => name.trim());
    const missing = names.filter(name => !added.includes(name.trim()));
    return names.length && !missing.length
      ? stored
      : dispatch(addMilestoneTask(milestoneId, userId, missing, token));
  };

interface SentChange {
  obj?: MilestoneTask | null;
  milestone_tasks_completed?: number | string | null;
}

/** A changed task, and the progress of its milestone in percent. Either may be missing. */
export interface ChangedTask {
  task?: MilestoneTask;
  tasks_completed?: number;
}

function readChange(sent: SentChange | null): ChangedTask {
  const { obj, milestone_tasks_completed: share } = sent ?? {};
  return {
    task: obj ? readTask(obj) : undefined,
    tasks_completed: share == null ? undefined : Number(share) || 0,
  };
}

export const addSingleMilestoneTask = defineOperation({
  type: 'ADD_SINGLE_MILESTONE_TASK',
  request: (milestoneId: number, userId: number, name: string, token: Token) =>
    api.post(path`/chat/groupchat/milestones/task/add`, token, {
      chat_single_channel_inbox_milestone_id: milestoneId,
      user_id: userId,
      name,
    }),
  pick: readChange,
  notice: 'reason',
  unauthorized,
});

export const editMilestone = defineOperation({
  type: 'EDIT_MILESTONE',
  request: (milestoneId: number, name: string, token: Token) =>
    api.post(path`/chat/groupchat/milestones/edit`, token, { milestone_id: milestoneId, name }),
  accept: isOkOrEmpty,
  pick: () => null,
  notice: 'reason',
  unauthorized,
});

export const deleteMilestone = defineOperation({
  type: 'DELETE_MILESTONE',
  request: (milestoneId: number, token: Token) =>
    api.del(path`/chat/groupchat/milestones/remove`, token, { milestone_id: milestoneId }),
  pick: () => null,
  notice: 'reason',
  unauthorized,
});

export const toggleTask = defineOperation({
  type: 'TOGGLE_TASK',
  request: (taskId: number, token: Token) =>
    api.post(path`/chat/groupchat/milestones/task/toggle`, token, { task_id: taskId }),
  accept: isOkOrEmpty,
  pick: readChange,
  notice: 'reason',
  unauthorized,
});

export const deleteMilestoneTask = defineOperation({
  type: 'DELETE_MILESTONE_TASK',
  request: (taskId: number, token: Token) =>
    api.del(path`/chat/groupchat/milestones/task/remove`, token, { task_id: taskId }),
  pick: readChange,
  notice: 'reason',
  unauthorized,
});
