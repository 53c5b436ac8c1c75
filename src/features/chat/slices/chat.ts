import { api, type Reply, type Token } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { skippedPage, wholeList } from '#/core/page';
import { path } from '#/core/path';
import { isOff } from '#/core/read';
import { asyncFields, createReducer } from '#/core/reducer';
import {
  readFiles,
  readMainInfo,
  readMembers,
  readMessages,
  readMilestone,
  readTask,
  readTasks,
} from '../readRecords';
import type {
  ChatFile,
  ChatMainInfo,
  ChatMessage,
  ChatMilestone,
  GroupChatMember,
  MilestoneTask,
} from '../records';

interface ChatState {
  loadingStatus: boolean;
  isMoreChatLoading: boolean;
  chatHistory: ChatMessage[] | null;
  chatMainInfo: ChatMainInfo | null;
  isFileSending: boolean;
  isDeleteChatLoading: boolean;
  deleteChatError: string | null;
  isGetGroupChatMembersLoading: boolean;
  groupChatMembersList: GroupChatMember[] | null;
  getGroupChatMembersError: string | null;
  isDeleteGroupChatMemberLoading: boolean;
  deleteGroupChatMemberError: string | null;
  isGetChatFilesLoading: boolean;
  filesList: ChatFile[];
  getChatFilesError: string | null;
  isGetMilestonesLoading: boolean;
  milestonesList: ChatMilestone[];
  getMilestonesError: string | null;
  isGetMilestoneTasksLoading: boolean;
  milestoneTasksList: MilestoneTask[] | null;
  getMilestoneTasksError: string | null;
  isAddMilestoneLoading: boolean;
  addMilestoneSuccess: ChatMilestone | null;
  addMilestoneError: string | null;
  isAddMilestoneTaskLoading: boolean;
  addMilestoneTaskError: string | null;
  isAddSingleMilestoneTaskLoading: boolean;
  addSingleMilestoneTaskError: string | null;
  isEditMilestoneLoading: boolean;
  editMilestoneError: string | null;
  isDeleteMilestoneLoading: boolean;
  deleteMilestoneError: string | null;
  isToggleTaskLoading: boolean;
  toggleTaskError: string | null;
  isDeleteMilestoneTaskLoading: boolean;
  deleteMilestoneTaskError: string | null;
}

const initial: ChatState = {
  loadingStatus: false,
  isMoreChatLoading: false,
  chatHistory: null,
  chatMainInfo: null,
  isFileSending: false,
  isDeleteChatLoading: false,
  deleteChatError: null,
  isGetGroupChatMembersLoading: false,
  groupChatMembersList: null,
  getGroupChatMembersError: null,
  isDeleteGroupChatMemberLoading: false,
  deleteGroupChatMemberError: null,
  isGetChatFilesLoading: false,
  filesList: [],
  getChatFilesError: null,
  isGetMilestonesLoading: false,
  milestonesList: [],
  getMilestonesError: null,
  isGetMilestoneTasksLoading: false,
  milestoneTasksList: null,
  getMilestoneTasksError: null,
  isAddMilestoneLoading: false,
  addMilestoneSuccess: null,
  addMilestoneError: null,
  isAddMilestoneTaskLoading: false,
  addMilestoneTaskError: null,
  isAddSingleMilestoneTaskLoading: false,
  addSingleMilestoneTaskError: null,
  isEditMilestoneLoading: false,
  editMilestoneError: null,
  isDeleteMilestoneLoading: false,
  deleteMilestoneError: null,
  isToggleTaskLoading: false,
  toggleTaskError: null,
  isDeleteMilestoneTaskLoading: false,
  deleteMilestoneTaskError: null,
};

/** Groups go by the same name. */
const SINGLE_CHANNEL = 'SINGLE_CHANNEL';

/** How conversations treat an expired sign-in: like any other refusal. */
const unauthorized = 'refuse';

/** Some reads answer without a "yes"; a "no" counts. */
const isAnswered = ({ status, body }: Reply) => status === 200 && Boolean(body) && !isOff(body.success);

interface Paging {
  messageLimit: number;
  /** How many of the newest messages to pass over. */
  messageSkip: number;
}

export const getChatHistory = defineOperation({
  type: 'GET_CHAT_HISTORY',
  request: (inboxId: number, userId: number, { messageLimit, messageSkip }: Paging, token: Token) =>
    api.get(path`/chat/api/getallchat/${inboxId}/${messageLimit}/${messageSkip}/${userId}/json`, token),
  accept: isAnswered,
  // Only an empty page is the last one.
  pick: (body: { obj: { messages: ChatMessage[] } }, _inboxId, _userId, { messageSkip }) =>
    skippedPage(readMessages(body.obj.messages), messageSkip, 1),
  more: (_inboxId, _userId, { messageSkip }) => messageSkip > 0,
  // Most reads are no wish of the user's.
  notice: 'none',
  unauthorized,
});

export const getChatMainInfo = defineOperation({
  type: 'SET_CHAT_MAIN_INFO',
  request: (inboxId: number, userId: number, token: Token) =>
    api.get(path`/chat/api/getchatmaininfo/${inboxId}/${userId}/json`, token),
  accept: isAnswered,
  pick: (body: { obj: ChatMainInfo }) => readMainInfo(body.obj),
  unauthorized,
});

export const sendMessage = defineOperation({
  type: 'SEND_MESSAGE',
  request: (userId: number, inboxId: number, text: string, token: Token) =>
    api.post(path`/chat/api/sendmessage`, token, {
      user_id: userId,
      channel_type: SINGLE_CHANNEL,
      chat_channel_id: inboxId,
      user_message: text,
    }),
  pick: () => null,
  unauthorized,
});

export const sendFile = defineOperation({
  type: 'SEND_FILE',
  request: (inboxId: number, userId: number, base64: string, name: string, token: Token) =>
    api.postForm(path`/chat/api/mobile/sendfile`, token, {
      chat_single_channel_inbox_id: inboxId,
      user_id: userId,
      file: base64,
      file_name: name,
      channelType: SINGLE_CHANNEL,
    }),
  accept: ({ status }) => status === 200,
  pick: () => null,
  unauthorized,
});

const inSilence = { accept: () => true, pick: () => null, notice: 'none', unauthorized } as const;

/** Has the platform tell the members what was sent to them. */
export const pushTrigger = defineOperation({
  type: 'PUSH_TRIGGER',
  request: (token: Token) => api.get(path`/chat/api/triggerpusher/json`, token),
  ...inSilence,
});

export const readChat = defineOperation({
  type: 'READ_CHAT',
  request: (inboxId: number, userId: number, token: Token) =>
    api.get(path`/chat/api/readchat/${inboxId}/${userId}`, token),
  ...inSilence,
  changes: ['inbox'],
});

interface MemberRemoval {
  chat_single_channel_inbox_id: number;
  user_id: number;
  user_to_remove_id: number;
}

const removal = {
  request: (body: MemberRemoval, token: Token) =>
    api.post(path`/chat/groupchat/removeuser`, token, { ...body }),
  pick: () => null,
  unauthorized,
} as const;

/** Leaves a conversation: the user removes themselves. */
export const deleteChat = defineOperation({ type: 'DELETE_CHAT', ...removal, changes: ['inbox'] });

export const deleteGroupChatMember = defineOperation({ type: 'DELETE_GROUP_CHAT_MEMBER', ...removal });

export const getGroupChatMembers = defineOperation({
  type: 'GET_GROUP_CHAT_MEMBERS',
  request: (inboxId: number, token: Token) => api.get(path`/chat/groupchat/members/${inboxId}`, token),
  // They come without an envelope: anything else says why there are none.
  accept: ({ status, body }) => status < 300 && Array.isArray(body),
  pick: (members: GroupChatMember[]) => wholeList(readMembers(members)),
  unauthorized,
});

export const getChatFiles = defineOperation({
  type: 'GET_CHAT_FILES',
  request: (token: Token, inboxId: number) =>
    api.get(path`/chat/api/getchatfiles/onefolder/${inboxId}`, token),
  pick: (body: { obj: { files: ChatFile[] } }) => wholeList(readFiles(body.obj.files)),
  emptyText: 'There was an error when getting files',
  unauthorized,
});

export const getMilestones = defineOperation({
  type: 'GET_MILESTONES',
  request: (inboxId: number, token: Token) => api.get(path`/chat/groupchat/milestones/${inboxId}/get`, token),
  accept: isAnswered,
  pick: (body: { obj: ChatMilestone[] }) => wholeList(body.obj.map(readMilestone)),
  unauthorized,
});

export const getMilestoneTasks = defineOperation({
  type: 'GET_MILESTONE_TASKS',
  request: (milestoneId: number, token: Token) =>
    api.get(path`/chat/groupchat/milestone/tasks/${milestoneId}/get`, token),
  accept: isAnswered,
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
  request: (body: NewMilestone, token: Token) =>
    api.post(path`/chat/groupchat/milestones/add`, token, { ...body }),
  pick: (body: { obj: ChatMilestone }) => readMilestone({ ...body.obj, tasks_completed: 0 }),
  unauthorized,
});

/** Stands between the names of several tasks. */
const SEPARATOR = '|||||';

/** The tasks of a milestone that was just made. */
export const addMilestoneTask = defineOperation({
  type: 'ADD_MILESTONE_TASK',
  request: (milestoneId: number, userId: number, names: string[], token: Token) =>
    api.post(path`/chat/groupchat/milestones/task/multiple/add`, token, {
      chat_single_channel_inbox_milestone_id: milestoneId,
      user_id: userId,
      names: names.join(SEPARATOR),
    }),
  pick: () => null,
  unauthorized,
});

interface SentChange {
  obj?: MilestoneTask | null;
  milestone_tasks_completed?: number | string | null;
}

/** A task as it is now, and what that makes of its milestone, in percent. Either may be missing. */
export interface ChangedTask {
  task?: MilestoneTask;
  tasks_completed?: number;
}

const readChange = ({ obj, milestone_tasks_completed }: SentChange): ChangedTask => ({
  task: obj ? readTask(obj) : undefined,
  tasks_completed: milestone_tasks_completed == null ? undefined : Number(milestone_tasks_completed) || 0,
});

export const addSingleMilestoneTask = defineOperation({
  type: 'ADD_SINGLE_MILESTONE_TASK',
  request: (milestoneId: number, userId: number, name: string, token: Token) =>
    api.post(path`/chat/groupchat/milestones/task/add`, token, {
      chat_single_channel_inbox_milestone_id: milestoneId,
      user_id: userId,
      name,
    }),
  pick: readChange,
  unauthorized,
});

export const editMilestone = defineOperation({
  type: 'EDIT_MILESTONE',
  request: (milestoneId: number, name: string, token: Token) =>
    api.post(path`/chat/groupchat/milestones/edit`, token, { milestone_id: milestoneId, name }),
  pick: () => null,
  unauthorized,
});

export const deleteMilestone = defineOperation({
  type: 'DELETE_MILESTONE',
  request: (milestoneId: number, token: Token) =>
    api.del(path`/chat/groupchat/milestones/remove`, token, { milestone_id: milestoneId }),
  pick: () => null,
  unauthorized,
});

export const toggleTask = defineOperation({
  type: 'TOGGLE_TASK',
  request: (taskId: number, token: Token) =>
    api.post(path`/chat/groupchat/milestones/task/toggle`, token, { task_id: taskId }),
  pick: readChange,
  unauthorized,
});

export const deleteMilestoneTask = defineOperation({
  type: 'DELETE_MILESTONE_TASK',
  request: (taskId: number, token: Token) =>
    api.del(path`/chat/groupchat/milestones/task/remove`, token, { task_id: taskId }),
  pick: readChange,
  unauthorized,
});

const fields = asyncFields<ChatState>();

export const ChatReducer = createReducer(initial, {
  ...fields(getChatHistory, {
    loading: 'loadingStatus',
    moreLoading: 'isMoreChatLoading',
    rows: 'chatHistory',
  }),
  ...fields(getChatMainInfo, { result: 'chatMainInfo', start: { chatMainInfo: null } }),
  ...fields(sendFile, { loading: 'isFileSending' }),
  ...fields(deleteChat, { loading: 'isDeleteChatLoading', error: 'deleteChatError' }),
  ...fields(getGroupChatMembers, {
    loading: 'isGetGroupChatMembersLoading',
    error: 'getGroupChatMembersError',
    rows: 'groupChatMembersList',
    start: { groupChatMembersList: null },
  }),
  ...fields(deleteGroupChatMember, {
    loading: 'isDeleteGroupChatMemberLoading',
    error: 'deleteGroupChatMemberError',
  }),
  ...fields(getChatFiles, {
    loading: 'isGetChatFilesLoading',
    error: 'getChatFilesError',
    rows: 'filesList',
  }),
  ...fields(getMilestones, {
    loading: 'isGetMilestonesLoading',
    error: 'getMilestonesError',
    rows: 'milestonesList',
    start: { milestonesList: [] },
  }),
  ...fields(getMilestoneTasks, {
    loading: 'isGetMilestoneTasksLoading',
    error: 'getMilestoneTasksError',
    rows: 'milestoneTasksList',
  }),
  ...fields(addMilestone, {
    loading: 'isAddMilestoneLoading',
    error: 'addMilestoneError',
    result: 'addMilestoneSuccess',
  }),
  ...fields(addMilestoneTask, { loading: 'isAddMilestoneTaskLoading', error: 'addMilestoneTaskError' }),
  ...fields(addSingleMilestoneTask, {
    loading: 'isAddSingleMilestoneTaskLoading',
    error: 'addSingleMilestoneTaskError',
  }),
  ...fields(editMilestone, { loading: 'isEditMilestoneLoading', error: 'editMilestoneError' }),
  ...fields(deleteMilestone, { loading: 'isDeleteMilestoneLoading', error: 'deleteMilestoneError' }),
  ...fields(toggleTask, { loading: 'isToggleTaskLoading', error: 'toggleTaskError' }),
  ...fields(deleteMilestoneTask, {
    loading: 'isDeleteMilestoneTaskLoading',
    error: 'deleteMilestoneTaskError',
  }),
});
