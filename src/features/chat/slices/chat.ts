import { defineSlice } from '#/core/data/slice';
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

export const ChatReducer = defineSlice()
  .follow(getChatHistory, {
    loading: 'loadingStatus',
    moreLoading: 'isMoreChatLoading',
    rows: 'chatHistory',
    empty: null,
  })
  .follow(getChatMainInfo, { result: 'chatMainInfo', startsEmpty: true })
  .follow(sendFile, { loading: 'isFileSending' })
  .follow(deleteChat, { loading: 'isDeleteChatLoading', error: 'deleteChatError' })
  .follow(getGroupChatMembers, {
    loading: 'isGetGroupChatMembersLoading',
    error: 'getGroupChatMembersError',
    rows: 'groupChatMembersList',
    empty: null,
    startsEmpty: true,
  })
  .follow(deleteGroupChatMember, {
    loading: 'isDeleteGroupChatMemberLoading',
    error: 'deleteGroupChatMemberError',
  })
  .follow(getChatFiles, { loading: 'isGetChatFilesLoading', error: 'getChatFilesError', rows: 'filesList' })
  .follow(getMilestones, {
    loading: 'isGetMilestonesLoading',
    error: 'getMilestonesError',
    rows: 'milestonesList',
    startsEmpty: true,
  })
  .follow(getMilestoneTasks, {
    loading: 'isGetMilestoneTasksLoading',
    error: 'getMilestoneTasksError',
    rows: 'milestoneTasksList',
    empty: null,
  })
  .follow(addMilestone, {
    loading: 'isAddMilestoneLoading',
    error: 'addMilestoneError',
    result: 'addMilestoneSuccess',
  })
  .follow(addMilestoneTask, { loading: 'isAddMilestoneTaskLoading', error: 'addMilestoneTaskError' })
  .follow(addSingleMilestoneTask, {
    loading: 'isAddSingleMilestoneTaskLoading',
    error: 'addSingleMilestoneTaskError',
  })
  .follow(editMilestone, { loading: 'isEditMilestoneLoading', error: 'editMilestoneError' })
  .follow(deleteMilestone, { loading: 'isDeleteMilestoneLoading', error: 'deleteMilestoneError' })
  .follow(toggleTask, { loading: 'isToggleTaskLoading', error: 'toggleTaskError' })
  .follow(deleteMilestoneTask, {
    loading: 'isDeleteMilestoneTaskLoading',
    error: 'deleteMilestoneTaskError',
  });
