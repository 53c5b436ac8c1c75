/*
 * Registers the routes that set up a group in steps: create it with its creator alone, give it a
 * picture, list who can be added, then add people. The later steps find the group by the id which
 * the first one returned. A group has no list of members of its own: the keys of `unread` are its
 * members, so adding somebody means giving them a count of 0.
 */
import type { Feature } from '../../platform';
import { requireOwnId } from '../../request';
import { refuse } from '../../responses';
import { type Conversation, conversationOf, personOf } from './conversations';
import { townspeople } from './people';

interface Circle {
  id: number;
  name: string;
  /** User ids. */
  members: number[];
}

/**
 * Positions in `townspeople`, with `to` excluded: `ids(4, 7)` gives the ids 305, 306 and 307.
 * Reordering that list changes who is in which circle.
 */
const ids = (from: number, to: number) => townspeople.slice(from, to).map(({ id }) => id);

const departments: Circle[] = [
  { id: 1, name: 'Kitchen', members: ids(0, 4) },
  { id: 2, name: 'Garage, wash and tyres', members: ids(4, 7) },
  { id: 3, name: 'Accounts', members: ids(7, 9) },
];
/**
 * Staff covers the same nine people as the three departments together, so one request can name a
 * person twice.
 */
const membershipTypes: Circle[] = [
  { id: 11, name: 'Gold', members: ids(9, 14) },
  { id: 12, name: 'Staff', members: ids(0, 9) },
];

/**
 * Leaves out the member ids. The name has to stay as it is, because the application sends it back
 * to choose a circle.
 */
const named = ({ id, name }: Circle) => ({ id, name });

/** Creates groups of a business, step by step. */
export const groupSpaces: Feature = platform => {
  platform.post('/chat/groupchat/createnew', request => {
    const user = requireOwnId(request, 'user_id');
    request.number('business_id');
    const { conversations } = platform.state;
    // The id is one above the highest, so 1229 is followed by 1230. This needs at least one
    // conversation, since `Math.max()` of nothing is `-Infinity`.
    const group: Conversation = {
      id: Math.max(...conversations.map(({ id }) => id)) + 1,
      kind: 'group',
      name: request.text('display_name'),
      unread: new Map([[user, 0]]),
      admins: new Set([user]),
      messages: [],
    };
    conversations.push(group);
    return { obj: { id: group.id } };
  });

  platform.post('/chat/groupchat/changepicture', request => {
    requireOwnId(request, 'user_id');
    const group = conversationOf(platform, request, 'chat_single_channel_inbox_id');
    group.image_name = platform.keepFile(request.text('image_base_64'));
    return { obj: { id: group.id, image_name: group.image_name } };
  });

  platform.get('/chat/groupchat/departmentsandmembershiptypes/getlist/:business', request => ({
    departments: departments.map(named),
    membership_types: membershipTypes.map(named),
    members: [...platform.state.accounts.users, ...townspeople]
      .filter(({ id }) => id !== request.user.id)
      .map(({ id, name, last_name }) => ({ id, name, last_name })),
  }));

  platform.post('/chat/groupchat/departmentandmembershiptype/add', request => {
    requireOwnId(request, 'user_id');
    const group = conversationOf(platform, request, 'chat_single_channel_inbox_id');
    // An absent field becomes `['']`, which the filter empties, so each criterion is optional. One
    // unknown name refuses the whole request.
    const membersOf = (circles: Circle[], field: string) =>
      request
        .text(field, '')
        .split('|||||')
        .filter(Boolean)
        .flatMap(name => {
          const circle = circles.find(found => found.name === name);
          if (!circle) throw refuse(422, `There is no ${name}.`);
          return circle.members;
        });
    const added = [
      ...membersOf(departments, 'business_interaction_user_department_name'),
      ...membersOf(membershipTypes, 'business_interaction_user_membership_type_name'),
      ...request.text('user_id_to_add_ids', '').split(',').filter(Boolean).map(Number),
    ];
    if (!added.length) throw refuse(422, 'Please select at least 1 criteria');
    if (added.some(id => !personOf(platform.state, id))) throw refuse(404, 'There is no such user.');
    // The checks above come first, so a refused request adds nobody. Skipping present members
    // keeps their unread counts and absorbs duplicates.
    for (const id of added) if (!group.unread.has(id)) group.unread.set(id, 0);
  });
};
