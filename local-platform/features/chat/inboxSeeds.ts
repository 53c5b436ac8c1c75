/*
 * Generates conversations so that each demo user has a long inbox. Ids are handed out in fixed
 * blocks, and the id of a conversation also decides its text and its age, so the same seeds come
 * out on each start, with times relative to now. Groups are shared by all demo users, while the
 * other conversations are made for one user each.
 */
import type { Account } from '#/core/platform/records';
import { demoUsers } from '../../demoUsers';
import { pick } from '../../pick';
import { seedMerchants } from '../pay/merchants';
import { type Conversation, messageBy, type Person } from './conversations';
import { townspeople } from './people';

const HOUR = 3_600_000;

/** How many conversations are generated for each demo user, in addition to those in `samples.ts`. */
const PEOPLE = 18;
const BUSINESSES = 12;
/** The first merchants are skipped, because other samples use them. */
const KNOWN = 4;

const lines = [
  'Are you at the market on Saturday?',
  'The parcel has come. Can you fetch it before six, or shall I leave it with the neighbours across the road?',
  'Thanks!',
  'See you tomorrow at eight.',
  'Yes, we are open.',
  'Your table is ready. Please be there by half past seven, since the kitchen closes early today.',
  'How much is it?',
  'Happy birthday!',
];

/** Somebody who answers for a business. */
const staff: Person = { id: 299, name: 'Team', last_name: '', image_name: null };

/**
 * Each conversation starts with a single message, and with nothing unread for its members. The
 * author needn't be one of them.
 */
function conversation(
  id: number,
  facts: Pick<Conversation, 'kind' | 'name' | 'image_name' | 'channel' | 'admins'>,
  members: Person[],
  author: Person,
): Conversation {
  // Spreads the messages over four weeks, in steps of seven hours. Id 1000 leaves 30, so its
  // message is 211 hours old. The last hour keeps the time in the past when the remainder is 0.
  const time = new Date(Date.now() - (id % 97) * 7 * HOUR - HOUR);
  return {
    id,
    ...facts,
    unread: new Map(members.map(member => [member.id, 0])),
    messages: [messageBy(author, { id }, pick(lines, id), time)],
  };
}

function conversationsOf(user: Account, place: number): Conversation[] {
  // Each user has a block of 100 ids. The first takes 1000 to 1017 for people and 1018 to 1029 for
  // businesses, the second starts at 1100. `PEOPLE` and `BUSINESSES` together must stay within
  // 100.
  const first = 1000 + place * 100;
  const people = Array.from({ length: PEOPLE }, (_, index) => {
    // Steps of three keep the 18 people of one user distinct, and `place` shifts them, so that the
    // first user gets positions 0, 3, 6 and the second 1, 4, 7.
    const other = pick(townspeople, index * 3 + place);
    return conversation(first + index, { kind: 'person', name: other.name }, [user, other], other);
  });
  // Users get merchants that don't overlap: positions 4 to 15 for the first, 16 to 27 for the
  // second.
  const from = KNOWN + place * BUSINESSES;
  const businesses = seedMerchants()
    .slice(from, from + BUSINESSES)
    .map(({ business_id, name, image_logo_name }, index) =>
      conversation(
        first + PEOPLE + index,
        { kind: 'business', name, image_name: image_logo_name, channel: 5000 + business_id },
        [user],
        staff,
      ),
    );
  return [...people, ...businesses];
}

const groups: [name: string, picture: string | null][] = [
  ['Saturday football', 'places-football'],
  ['Parents of class 4b, Windhoek International Primary School', null],
  ['Street party', 'food-party'],
  ['Choir', 'people-choir'],
];

/** Several pages of conversations for each demo user, and a few groups with all of them. */
export function seedInbox(): Conversation[] {
  const users = Object.values(demoUsers);
  // Groups take the ids from 900 on, below the blocks of the users. Each has four townspeople, and
  // the last of one group is also the first of the next.
  const together = groups.map(([name, image_name], index) =>
    conversation(
      900 + index,
      { kind: 'group', name, image_name, admins: new Set([demoUsers.selma.id]) },
      [...users, ...townspeople.slice(index * 3, index * 3 + 4)],
      pick(users, index + 1),
    ),
  );
  // `flatMap` passes the index as the second argument, which becomes `place`.
  return [...together, ...users.flatMap(conversationsOf)];
}
