import type { Account, FeedBusiness } from '#/core/platform/records';
import type { FeedCategory } from '#/features/feed';
import type { FeedSurvey } from '#/features/feed/records';
import type { MerchantDetail } from '#/features/pay/records';
import type { Feature, PlatformState } from '../../platform';
import type { PlatformRequest } from '../../request';
import { address, paginate, refuse } from '../../responses';
import { wallClock } from '../../wallClock';
import { channelOfBusiness } from '../chat/starts';
import { addCoins } from '../wallet/wallet';
import { feedCategories, POSTS, postCategories } from './categories';
import { type Comment, mediaNamed, type Post, seedPosts } from './posts';

/** A post or a listing in the feed. The marketplace adds its listings when they are seeded. */
export interface FeedEntry {
  id: number;
  type: 'POST' | 'MARKETPLACE';
  /** Category ids, including that of the marketplace type. */
  categories: number[];
  town: number;
  /** Ids of keyword tags. */
  tags: number[];
  /** The text that is searched. */
  words: string;
  /** If set, only this user sees the entry. */
  ownerId?: number;
  /** Returns the entry for this user. Fields next to `data` are added to the entry itself. */
  show: (user: Account) => { data: object };
}

declare module '../../platform' {
  interface PlatformState {
    /** Newest first. */
    feedEntries: FeedEntry[];
    posts: Post[];
    feedReports: { user_id: number; feed_id: number }[];
    /** Answers by survey id, then by user id. */
    surveyAnswers: Map<FeedSurvey['id'], Map<number, object>>;
  }
}

const nameOf = ({ name, last_name }: { name: string; last_name?: string }) =>
  [name, last_name].filter(Boolean).join(' ');
const isMerchant = (author: Post['author']): author is MerchantDetail => 'business_id' in author;

export const feed: Feature = platform => {
  platform.seed('posts', ({ merchants }) => seedPosts(merchants));
  platform.seed('feedEntries', ({ posts }) => posts.map(entryOf));
  platform.seed('feedReports', () => []);
  platform.seed('surveyAnswers', () => new Map());

  platform.get('/api/marketplacefeed/categories', () => ({ data: feedCategories }));
  platform.get('/api/public/marketplacefeed/categories', { auth: false }, () => ({ data: feedCategories }));
  platform.get('/api/marketplace/listing/post/categories/:app', () => ({
    data: postCategories.map(({ id, name }) => ({ id, name })),
  }));

  platform.get('/api/marketplacefeed/feeds', request => {
    const linked = Number(request.text('app_id').split('feedId/')[1]);
    const found = entriesFor(platform.state, request.user).filter(
      ({ categories, town }) =>
        [request.number('category', 0), request.number('subcategory[0]', 0)].every(
          wanted => !wanted || categories.includes(wanted),
        ) && [0, town].includes(request.number('locations[0]', 0)),
    );
    const isLinked = ({ id, type }: FeedEntry) => type === 'POST' && id === linked;
    const inOrder = [...found.filter(isLinked), ...found.filter(entry => !isLinked(entry))];
    const page = paginate(inOrder, request);
    return { data: { ...page, data: page.data.map(entry => shown(entry, request.user)) } };
  });

  platform.post('/api/marketplacefeed/search', request => {
    request.text('app_id');
    const words = request.text('search', '').toLowerCase();
    const { categories, keyword_tags, location } = request.body;
    const found = entriesFor(platform.state, request.user).filter(
      entry =>
        entry.words.toLowerCase().includes(words) &&
        fits(narrowest(categories), entry.categories) &&
        fits(keyword_tags, entry.tags) &&
        fits(location, [entry.town]),
    );
    return { data: { data: found.slice(0, 50).map(entry => shown(entry, request.user)) } };
  });

  platform.post('/api/feed/:id/toggle-like', request => {
    request.text('app_id');
    const post = postOf(platform.state, request);
    const others = post.likers.filter(({ id }) => id !== request.user.id);
    const hasQuerld = others.length === post.likers.length;
    post.likers = hasQuerld ? [...others, request.user] : others;
    return { data: { id: String(post.id), hasQuerld } };
  });

  platform.get('/api/feed/:id/likes', request => ({
    data: postOf(platform.state, request).likers.map(person => ({
      id: person.id,
      name: nameOf(person),
      likerImageName: person.image_name,
    })),
  }));

  platform.get('/api/feed/:id/comments', request => {
    const post = postOf(platform.state, request);
    return { data: post.comments.map(comment => commentOf(post, comment)) };
  });

  platform.post('/api/feed/:id/comment/new', request => {
    request.text('app_id');
    const post = postOf(platform.state, request);
    const { message } = request.body;
    if (typeof message !== 'string' || !message) throw refuse(422, 'Please enter a comment');
    const above = request.number('comment_id', 0);
    const parent = post.comments.find(({ id }) => id === above);
    if (above && !parent) throw refuse(404, 'There is no such comment.');
    const list = parent?.replies ?? post.comments;
    const ids = post.comments.flatMap(({ id, replies }) => [id, ...replies.map(reply => reply.id)]);
    const comment: Comment = {
      id: Math.max(post.id * 100, ...ids) + 1,
      author: request.user,
      comment: message,
      replies: [],
    };
    list.push(comment);
    return { data: commentOf(post, comment) };
  });

  platform.post('/api/feed/post/report', request => {
    for (const field of ['app_id', 'app_name']) request.text(field);
    const feed_id = request.number('feed_id');
    if (!platform.state.feedEntries.some(({ id }) => id === feed_id))
      throw refuse(404, 'There is no such post.');
    platform.state.feedReports.push({ user_id: request.user.id, feed_id });
    return { message: 'Thank you. We will look at this post.' };
  });

  platform.post('/api/marketplacefeed/survey/:id/answers', request => {
    const { surveyAnswers, posts } = platform.state;
    const { user, body } = request;
    const survey = posts.find(({ survey }) => survey?.id === request.number('id'))?.survey;
    if (!survey) throw refuse(404, 'There is no such survey.');
    const answers = surveyAnswers.get(survey.id) ?? new Map();
    if (answers.has(user.id)) throw refuse(422, 'You have answered this already.');
    const given = survey.questions.map((question, index) => {
      const isNamed = body[`answers[${index}][id]`] === String(question.id);
      const answer = Object.keys(body).filter(name => name.startsWith(`answers[${index}][answer]`));
      if (!isNamed || !answer.length) throw refuse(422, `Please answer question ${index + 1}.`);
      return answer.map(name => body[name]);
    });
    surveyAnswers.set(survey.id, answers.set(user.id, given));
    const reward =
      Number(survey.rewardAmount) + (user.premium_member ? Number(survey.premiumRewardAmount) : 0);
    addCoins(platform.state, user.id, reward, survey.name);
    return { message: '' };
  });

  platform.post('/api/marketplace/listing/post/add', request => {
    const { state } = platform;
    const { user } = request;
    request.number('business_id');
    const business = businessFor(request);
    const categories = listIn(request.body['categories[]']).map(Number);
    if (!postCategories.some(({ id }) => categories.includes(id)))
      throw refuse(422, 'Please select at least 1 category');
    const files = listIn(request.body['media[]']).filter(file => file instanceof File);
    const post: Post = {
      id: Math.max(...state.posts.map(({ id }) => id)) + 1,
      author: state.merchants.find(({ business_id }) => business_id === business?.id) ?? user,
      title: request.text('title', ''),
      detail: String(request.body.detail ?? ''),
      categories,
      town: user.location_id ?? 0,
      time: Date.now(),
      media: files.map(file => mediaNamed(platform.keepFile(file), file.name.endsWith('.mp4'))),
      likers: [],
      comments: [],
      isRecommended: false,
    };
    state.posts.unshift(post);
    state.feedEntries.unshift(entryOf(post));
    return { message: 'Your post is in the feed.', data: { id: post.id } };
  });
};

/** The business that a post or a listing is published for: one of the user's own, or none. */
export function businessFor(
  request: PlatformRequest<Account>,
  field = 'post_as_business',
): FeedBusiness | undefined {
  if (request.number('user_id') !== request.user.id) throw refuse(403, 'This belongs to somebody else.');
  const wanted = request.number(field, 0);
  const business = request.user.feed_businesses?.find(({ id }) => id === wanted);
  if (wanted && !business) throw refuse(403, 'You may not post for this business.');
  return business;
}

/** Reads a form field as a list, even if it was sent only once or not at all. */
export const listIn = (value: unknown): unknown[] => (value === undefined ? [] : [value].flat());

const entriesFor = ({ feedEntries }: PlatformState, user: Account) =>
  feedEntries.filter(({ ownerId }) => ownerId === undefined || ownerId === user.id);

const branches = (categories: FeedCategory[]): FeedCategory[] =>
  categories.flatMap(category => [category, ...branches(category.subcategories ?? [])]);

/**
 * The application also sends the parents of each chosen category. A parent only counts if all or none of the
 * categories below it are chosen.
 */
function narrowest(wanted: unknown): unknown {
  if (!Array.isArray(wanted)) return wanted;
  const isWanted = ({ id }: FeedCategory) => wanted.includes(id);
  const above = branches(feedCategories).filter(({ subcategories }) => {
    const below = branches(subcategories ?? []);
    return below.some(isWanted) && !below.every(isWanted);
  });
  return wanted.filter(id => !above.some(category => category.id === id));
}

const fits = (wanted: unknown, has: number[]) =>
  !Array.isArray(wanted) || !wanted.length || wanted.some(id => has.includes(Number(id)));

const shown = ({ id, type, show }: FeedEntry, user: Account) => ({ id, type, ...show(user) });

function postOf({ posts }: PlatformState, request: PlatformRequest<Account>): Post {
  const post = posts.find(({ id }) => id === request.number('id'));
  if (!post) throw refuse(404, 'There is no such post.');
  return post;
}

const entryOf = (post: Post): FeedEntry => ({
  id: post.id,
  type: 'POST',
  categories: [POSTS, ...post.categories],
  town: post.town,
  tags: [],
  words: `${post.title} ${post.detail} ${nameOf(post.author)}`,
  show: user => ({
    business_feed_recognition_id: post.isRecommended ? post.id : null,
    data: dataOf(post, user),
  }),
});

function dataOf(post: Post, user: Account) {
  const { author } = post;
  const business = isMerchant(author) ? author : undefined;
  return {
    title: post.title,
    detail: post.detail,
    categories: postCategories
      .filter(({ id }) => post.categories.includes(id))
      .map(({ id, name }) => ({ id, name })),
    posterName: nameOf(author),
    posterImageName: isMerchant(author) ? author.image_logo_name : author.image_name,
    createdAt: wallClock(post.time),
    media: post.media,
    hasQuerld: post.likers.some(({ id }) => id === user.id),
    querlsSum: post.likers.length,
    commentsSum: post.comments.length,
    shareLink: address(`/#feed/1716/feedId/${post.id}`),
    isBusiness: Boolean(business),
    hasShop: Boolean(business?.has_shop),
    businessId: business?.business_id,
    chatChannelId: business && channelOfBusiness(business.business_id),
    chatChannelType: '',
    hasSurvey: Boolean(post.survey),
    survey: post.survey ?? null,
    hasEasyQuerlSurvey: post.survey?.id === 602,
  };
}

const commentOf = (post: Post, { id, author, comment, replies }: Comment): object => ({
  id,
  postId: String(post.id),
  userName: nameOf(author),
  userImageName: author.image_name,
  comment,
  replies: replies.map(reply => commentOf(post, reply)),
  sub_comments: replies.map(reply => ({
    id: reply.id,
    name: nameOf(reply.author),
    image_name: reply.author.image_name,
    comment: reply.comment,
  })),
});
