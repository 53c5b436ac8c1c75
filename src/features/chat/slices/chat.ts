import { asyncFields, createReducer } from '#/core/reducer';
import type {
  ChatFile,
  ChatMainInfo,
  ChatMessage,
  ChatMilestone,
  GroupChatMember,
  MilestoneTask,
} from '../records';
import { deleteChat, deleteGroupChatMember, getGroupChatMembers } from '../requests/members';
import { getChatFiles, getChatHistory, getChatMainInfo, sendFile } from '../requests/messages';
import {
  addMilestone,
  addMilestoneTask,
  addSingleMilestoneTask,
  deleteMilestone,
  deleteMilestoneTask,
  editMilestone,
  getMilestones,
  getMilestoneTasks,
  toggleTask,
} from '../requests/milestones';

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
