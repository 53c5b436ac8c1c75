/*
 * Builds the 120 sample posts of the feed, with their pictures, comments, likes and surveys.
 * seedPosts takes the merchants and works out each post from its position in the list: remainders
 * of that position decide what a post has, and pick chooses from the lists of people, texts and
 * categories. mediaOf and commentsOn receive the same position, not the post's id. The times are
 * counted back from the moment of the call.
 */
import type { FeedMedia, FeedSurvey } from '#/features/feed/records';
import type { MerchantDetail } from '#/features/pay/records';
import { demoUsers } from '../../demoUsers';
import { pick } from '../../pick';
import { address } from '../../responses';
import type { Person } from '../chat/conversations';
import { townspeople } from '../chat/people';
import { townsOf } from '../places/places';
import { postCategories } from './categories';
import { surveys } from './surveys';

export interface Comment {
  id: number;
  author: Person;
  comment: string;
  replies: Comment[];
}

export interface Post {
  id: number;
  author: Person | MerchantDetail;
  title: string;
  detail: string;
  /** Ids of post categories. */
  categories: number[];
  town: number;
  time: number;
  media: FeedMedia[];
  likers: Person[];
  comments: Comment[];
  survey?: FeedSurvey;
  isRecommended: boolean;
}

const COUNT = 120;
const HOUR = 3_600_000;
/**
 * Ids count down from FIRST + COUNT, so the newest post is 5121 and the oldest 5002. A higher id
 * therefore means a newer post.
 */
const FIRST = 5001;

/** Title and text of the sample posts, in the order of the post categories. */
const said = `
  Water is off until noon | The main pipe near the station has burst. The municipality says that it will be mended by noon. Fill a bucket while there is still something in the pipes, and look in on your older neighbours!
  Street market on Saturday | From eight in the morning, all along the old station. There will be vegetables, crafts, music and coffee. Who still wants a table finds the form here: https://example.com/market?year=2027 It costs nothing for who sells what they have made or grown themselves, and the first thirty get a roof. Dogs are welcome on a leash.
  Fresh out of the oven | The first rolls are ready at six.
  Three for two, this week only | On everything with a yellow label, while there is any left.
  Who has seen Bongo? | He is brown, has one white ear and comes when he hears the word biscuit. Last seen near the river on Tuesday evening. Please call at any time, also at night.
  Somebody with a ladder? | Our cat has been on the roof of the library since yesterday. She looks happy enough, but the librarian doesn't.
  Sunrise over the dunes | We left at four, and it was worth every minute. Directions: https://example.com/dunes
`
  .trim()
  .split('\n')
  .map(line => line.trim().split(' | ') as [title: string, detail: string]);

const remarks = [
  'Thank you for telling us!',
  'I will be there.',
  'Is this still true?',
  'See also https://example.com/more',
  'Wonderful. We came with the whole family last year, stayed until the evening and took half of it home.',
];

/** Number of pictures and videos of the posts, in turn. */
const mediaCounts = [1, 0, 2, 5, 3, 0, 4, 7, 1];

const mediaOf = (post: number): FeedMedia[] =>
  Array.from({ length: pick(mediaCounts, post) }, (_, index) => {
    // Post 6 with its four items has one video, at index 2, because (6 + 2) % 8 is 0. Position and
    // index are both part of the name, so two items never share one.
    const isVideo = (post + index) % 8 === 0;
    const name = isVideo
      ? `clips/${post}-${index}`
      : `${pick(['places', 'food', 'shops', 'people'], post + index)}-${post}-${index}`;
    return mediaNamed(name, isVideo);
  });

/**
 * Only the address of a video gets a file ending. The name stays without it for both types.
 */
export const mediaNamed = (name: string, isVideo: boolean): FeedMedia => ({
  type: isVideo ? 'VIDEO' : 'IMAGE',
  name,
  url: address(isVideo ? `/cdn/video/upload/v1/${name}.mp4` : `/cdn/image/upload/v1/${name}`),
});

/**
 * Replies go one level deep, as each has an empty list of its own. Position 13 gives comments
 * 1300, 1310 and 1320, with the replies 1301, 1311 and 1312. Ids stay unique because a post has at
 * most four comments and a comment at most two replies.
 */
const commentsOn = (post: number): Comment[] =>
  Array.from({ length: post % 5 }, (_, index) => ({
    id: post * 100 + index * 10,
    author: pick(townspeople, post + index * 7),
    comment: pick(remarks, post + index),
    replies: Array.from({ length: (post + index) % 3 }, (_, reply) => ({
      id: post * 100 + index * 10 + reply + 1,
      author: pick(townspeople, post + reply * 3 + 1),
      comment: pick(remarks, post + index + reply + 1),
      replies: [],
    })),
  }));

/** Newest first. Every third comes from a merchant, and the first of them from the bakery. */
export function seedPosts(merchants: MerchantDetail[]): Post[] {
  const people: Person[] = [...Object.values(demoUsers), ...townspeople];
  const towns = townsOf(129);
  // Positions 0, 3 and so on up to 117 read merchants[0] to merchants[39] directly, so the caller
  // must pass at least 40 merchants. The cast hides a missing one from the compiler.
  return Array.from({ length: COUNT }, (_, index) => {
    // The category below uses the same offset of 2. Changing only one of them would pair the texts
    // with other categories.
    const [title, detail] = pick(said, index + 2);
    // The first post is 12 minutes old, the second 1.9 hours and the last 202.5 hours. The posts
    // at 1, 3 and 5 take surveys 0, 1 and 2.
    return {
      id: FIRST + COUNT - index,
      author: index % 3 ? pick(people, index * 5) : (merchants[index / 3] as MerchantDetail),
      title: index > 6 ? `${title} (${Math.ceil(index / 7)})` : title,
      detail,
      categories: index % 11 === 10 ? [] : [pick(postCategories, index + 2).id],
      town: pick(towns, index * 3).id,
      time: Date.now() - (0.2 + index * 1.7) * HOUR,
      media: mediaOf(index),
      likers: townspeople.slice(index % 9, (index % 9) + ((index * 5) % 14)),
      comments: commentsOn(index),
      survey: [1, 3, 5].includes(index) ? surveys[(index - 1) / 2] : undefined,
      isRecommended: index % 20 === 6,
    };
  });
}
