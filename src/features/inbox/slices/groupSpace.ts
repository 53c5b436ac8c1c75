import { defineOperation, isStatusOk } from '#/core/data/operation';
import { showFailure, withAdvice } from '#/core/data/showFailure';
import { notify } from '#/core/notices/notify';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { listOf, numberOf } from '#/core/platform/read';
import type { GroupMembership, StartedConversation } from '../records';

const failureOptions = { notice: showFailure, unauthorized: 'refuse' } as const;

interface NewGroup {
  business_id: number;
  user_id: number;
  name: string;
}

/** Creates a group conversation of a business. A later request adds the members. */
export const addGroupChat = defineOperation({
  type: 'FETCH_GROUP_CHAT',
  request: ({ name, ...owners }: NewGroup, token: Token) =>
    api.post(path`/chat/groupchat/createnew`, token, {
      ...owners,
      name,
      display_name: name,
      detail: name,
      names_visibility: 1,
      replies_visible: 1,
      open_channel: 1,
    }),
  pick: (body: { obj: StartedConversation }): StartedConversation => ({
    ...body.obj,
    id: numberOf(body.obj.id),
  }),
  changes: ['inbox'],
  ...failureOptions,
  notice(failure) {
    if (failure.kind === 'refused') return showFailure(failure);
    notify.alert(
      'Error',
      withAdvice(
        failure,
        'Your VelmoSpace may have been created. Please check your inbox before you try again.',
      ),
    );
  },
});

interface GroupPicture {
  user_id: number;
  image_base_64: string;
  chat_single_channel_inbox_id: number;
}

export const addGroupChatImage = defineOperation({
  type: 'ADD_GROUP_CHAT_IMAGE',
  request: (picture: GroupPicture, token: Token) =>
    api.post(path`/chat/groupchat/changepicture`, token, picture),
  pick: (body: { obj: object }) => body.obj,
  changes: ['inbox'],
  ...failureOptions,
});

/** Who can be added to a group: single people, whole departments, or everybody with a type of membership. */
export const getGroupChatDepartmentMembershipTypesMembers = defineOperation({
  type: 'GET_GROUP_CHAT_DEPARTMENT_MEMBERSHIPTYPES_MEMBERS',
  request: (businessId: number, token: Token) =>
    api.get(path`/chat/groupchat/departmentsandmembershiptypes/getlist/${businessId}`, token),
  accept: isStatusOk,
  pick: ({ departments, membership_types, members }: GroupMembership): GroupMembership => ({
    departments: listOf(departments),
    membership_types: listOf(membership_types),
    members: listOf(members),
  }),
  ...failureOptions,
});

interface Additions {
  chat_single_channel_inbox_id: number;
  user_id: number;
  departments: string[];
  membershipTypes: string[];
  members: number[];
}

/** Separates names, which may contain commas. */
const BARS = '|||||';

export const addGroupChatDepartmentMembershipTypesMembers = defineOperation({
  type: 'ADD_GROUP_CHAT_DEPARTMENT_MEMBERSHIPTYPES_MEMBERS',
  request: ({ departments, membershipTypes, members, ...group }: Additions, token: Token) =>
    api.post(path`/chat/groupchat/departmentandmembershiptype/add`, token, {
      ...group,
      business_interaction_user_department_name: departments.join(BARS),
      business_interaction_user_membership_type_name: membershipTypes.join(BARS),
      user_id_to_add_ids: members.join(','),
    }),
  pick: () => true,
  ...failureOptions,
});
