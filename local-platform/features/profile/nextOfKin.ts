/*
 * Lets users list, add, change and remove their next of kin. The entries of all users share one
 * array in the platform state, and each carries the user_id of its owner. Reads and changes filter
 * by that id, and it is stripped from the answers. Other code can get a user's contacts through
 * friendsOf.
 */
import type { Account } from '#/core/platform/records';
import type { NextOfKin } from '#/features/profile/records';
import { demoUsers } from '../../demoUsers';
import type { Feature, Platform } from '../../platform';
import type { PlatformRequest } from '../../request';
import { refuse } from '../../responses';

/**
 * The owner's id is for the server's own use and isn't part of the record that clients see.
 */
interface KeptNextOfKin extends NextOfKin {
  user_id: number;
}

declare module '../../platform' {
  interface PlatformState {
    nextOfKin: KeptNextOfKin[];
  }
}

const user_id = demoUsers.selma.id;
const friends: KeptNextOfKin[] = [
  { id: 1, user_id, name: 'Ndapewa Amutenya', relationship: 'Sister', contact_number: '0811230001' },
  { id: 2, user_id, name: 'Johannes Shikongo', relationship: 'Neighbour', contact_number: '0812345678' },
];

/** The people who are alerted by an SOS of this user. */
export const friendsOf = ({ state }: Platform, user: Account): NextOfKin[] =>
  state.nextOfKin.filter(friend => friend.user_id === user.id).map(({ user_id: _, ...friend }) => friend);

const entryOf = (request: PlatformRequest) => ({
  name: request.text('name'),
  relationship: request.text('relationship'),
  contact_number: request.text('contact_number'),
});

export const nextOfKin: Feature = platform => {
  // The clone matters because the update route changes entries in place. Without it, edits would
  // reach the friends constant and survive a new seeding.
  platform.seed('nextOfKin', () => structuredClone(friends));

  // An entry of another user gives the same 404 as one that doesn't exist.
  const find = (request: PlatformRequest<Account>) => {
    const found = platform.state.nextOfKin.find(
      ({ id, user_id }) => id === request.number('id') && user_id === request.user.id,
    );
    if (!found) throw refuse(404, 'There is no such friend.');
    return found;
  };

  platform.get('/api/user/kin/getall', ({ user }) => ({ obj: friendsOf(platform, user) }));

  platform.post('/api/user/kin/add', request => {
    // Ids are unique across all users: after the seeded 1 and 2 comes 3. The 0 makes an empty list
    // start at 1. Removing the highest entry frees its id for the next one.
    const id = Math.max(0, ...platform.state.nextOfKin.map(friend => friend.id)) + 1;
    const friend = { id, ...entryOf(request) };
    platform.state.nextOfKin.push({ ...friend, user_id: request.user.id });
    return { obj: friend };
  });

  platform.patch('/api/user/kin/update/:id', request => {
    // Changes the stored entry itself. The new values are read completely before any is assigned,
    // so a failure while reading leaves the entry as it was.
    const { user_id: _, ...friend } = Object.assign(find(request), entryOf(request));
    return { obj: friend };
  });

  platform.delete('/api/user/kin/remove/:id', request => {
    // Looked up first, so an unknown or foreign id is refused before the list is replaced.
    const gone = find(request);
    platform.state.nextOfKin = platform.state.nextOfKin.filter(friend => friend !== gone);
  });
};
