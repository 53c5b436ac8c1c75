/*
 * Serves the members of a group and its milestones, each with a list of tasks. Milestones are
 * stored in their conversation and tasks in their milestone, so requests that carry just a
 * milestone or task id are resolved by searching the user's conversations. The routes then change
 * the found objects in place, and most replies about tasks include the new percentage, worked out
 * after the change.
 */
import type { Account } from '#/core/platform/records';
import type { Feature } from '../../platform';
import { type PlatformRequest, requireOwnId } from '../../request';
import { refuse } from '../../responses';
import { conversationOf, type Milestone, personOf } from './conversations';

/**
 * Milestones and tasks draw from this one counter, so no two created here share an id. The first
 * gets 401. It belongs to the module, so several platforms in one process go on counting together.
 */
let lastId = 400;
const newTask = (name: string): Milestone['tasks'][number] => ({ id: ++lastId, name, isDone: false });

/** The percentage of tasks that are done. */
const shareOf = ({ tasks }: Milestone) =>
  tasks.length ? Math.round((10_000 * tasks.filter(({ isDone }) => isDone).length) / tasks.length) / 100 : 0;

const sent = ({ id, name }: Milestone, share: number) => ({ id, name, tasks_completed: share });

/** The members of a group, and its milestones with their tasks. */
export const groups: Feature = platform => {
  // Members come in the order in which they joined, since a `Map` keeps the order of insertion. A
  // conversation without `admins` reports 0 for each of them.
  platform.get('/chat/groupchat/members/:inbox', request => {
    const { unread, admins } = conversationOf(platform, request, 'inbox');
    return [...unread.keys()].map(id => {
      const { name, last_name, image_name } = personOf(platform.state, id) ?? {};
      return { id, name: `${name} ${last_name}`, image_name, pivot: { is_admin: admins?.has(id) ? 1 : 0 } };
    });
  });

  platform.post('/chat/groupchat/removeuser', request => {
    const user = requireOwnId(request, 'user_id');
    const removed = request.number('user_to_remove_id');
    const { unread, admins } = conversationOf(platform, request, 'chat_single_channel_inbox_id');
    // Everybody may remove themselves, which is how one leaves a group. Removing somebody else
    // takes an admin.
    if (removed !== user && !admins?.has(user)) throw refuse(403, 'Only admins remove others.');
    // `delete` tells whether the person was a member, so a second removal is refused rather than
    // passed over.
    if (!unread.delete(removed)) throw refuse(422, 'This person has left already.');
    // Otherwise somebody who is added again later would still be an admin.
    admins?.delete(removed);
  });

  const milestonesOf = (request: PlatformRequest<Account>, name: string) => {
    const conversation = conversationOf(platform, request, name);
    // The new list is assigned to the conversation, not just returned, so that a milestone pushed
    // to it is kept.
    conversation.milestones ??= [];
    return conversation.milestones;
  };

  /** The user's conversations. Milestones are only looked for in these. */
  const conversationsOf = ({ user }: PlatformRequest<Account>) =>
    platform.state.conversations.filter(({ unread }) => unread.has(user.id));

  // Milestones in conversations of other people give the same 404 as ones that don't exist. The
  // list is returned too, because removing a milestone has to change that very array.
  const findMilestone = (request: PlatformRequest<Account>, name: string) => {
    const id = request.number(name);
    for (const { milestones = [] } of conversationsOf(request)) {
      const milestone = milestones.find(item => item.id === id);
      if (milestone) return { milestone, milestones };
    }
    throw refuse(404, 'There is no such milestone.');
  };

  // Returns the milestone along with the task, since callers need it to work out the new
  // percentage.
  const findTask = (request: PlatformRequest<Account>) => {
    const id = request.number('task_id');
    for (const { milestones = [] } of conversationsOf(request)) {
      for (const milestone of milestones) {
        const task = milestone.tasks.find(item => item.id === id);
        if (task) return { milestone, task };
      }
    }
    throw refuse(404, 'There is no such task.');
  };

  // Call this after the change, because the percentage is taken from the tasks as they are now.
  // Here `completed` is a boolean, while the list of tasks has 1 or 0.
  const changed = (milestone: Milestone, { id, name, isDone }: Milestone['tasks'][number]) => ({
    obj: { id, name, completed: isDone, milestone: { id: milestone.id } },
    milestone_tasks_completed: shareOf(milestone),
  });

  platform.get('/chat/groupchat/milestones/:inbox/get', request => ({
    obj: milestonesOf(request, 'inbox').map(milestone => sent(milestone, shareOf(milestone))),
  }));

  platform.get('/chat/groupchat/milestone/tasks/:id/get', request => ({
    obj: findMilestone(request, 'id').milestone.tasks.map(({ id, name, isDone }) => ({
      id,
      name,
      completed: isDone ? 1 : 0,
      deleted: null,
    })),
  }));

  platform.post('/chat/groupchat/milestones/add', request => {
    requireOwnId(request, 'user_id');
    // The application sends the tasks in a separate request.
    const milestone: Milestone = { id: ++lastId, name: request.text('name'), tasks: [] };
    // The id is taken before the conversation is looked up, so a refused request can leave a gap
    // in the numbers.
    milestonesOf(request, 'chat_single_channel_inbox_id').push(milestone);
    return { obj: { id: milestone.id, name: milestone.name } };
  });

  platform.post('/chat/groupchat/milestones/task/multiple/add', request => {
    requireOwnId(request, 'user_id');
    const { milestone } = findMilestone(request, 'chat_single_channel_inbox_milestone_id');
    const names = request.text('names', '').split('|||||').filter(Boolean);
    milestone.tasks.push(...names.map(newTask));
    // This counts the tasks the milestone has now, including earlier ones: adding two to a
    // milestone with three answers 5.
    return { obj: milestone.tasks.length };
  });

  platform.post('/chat/groupchat/milestones/task/add', request => {
    requireOwnId(request, 'user_id');
    const { milestone } = findMilestone(request, 'chat_single_channel_inbox_milestone_id');
    const task = newTask(request.text('name'));
    milestone.tasks.push(task);
    return changed(milestone, task);
  });

  platform.post('/chat/groupchat/milestones/task/toggle', request => {
    const { milestone, task } = findTask(request);
    // The request doesn't say which state it wants, so sending it twice restores the first one.
    task.isDone = !task.isDone;
    return changed(milestone, task);
  });

  platform.delete('/chat/groupchat/milestones/task/remove', request => {
    const { milestone, task } = findTask(request);
    // Removing an open task raises the percentage: 1 of 3 is 33.33, and 1 of the remaining 2 is
    // 50.
    milestone.tasks = milestone.tasks.filter(item => item !== task);
    return { milestone_tasks_completed: shareOf(milestone) };
  });

  platform.post('/chat/groupchat/milestones/edit', request => {
    findMilestone(request, 'milestone_id').milestone.name = request.text('name');
  });

  platform.delete('/chat/groupchat/milestones/remove', request => {
    const { milestone, milestones } = findMilestone(request, 'milestone_id');
    // Splices the conversation's own array. The index can't be -1, as the milestone was just found
    // in there.
    milestones.splice(milestones.indexOf(milestone), 1);
  });
};
