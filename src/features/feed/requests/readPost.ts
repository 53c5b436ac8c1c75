import { isOn, listOf, numberOf, textOf } from '#/core/platform/read';
import type { FeedItem, FeedMedia, FeedPost, FeedPostData, FeedSurvey } from '../records';

type Loose<Data> = { [Key in keyof Data]?: unknown };

/** An entry of the feed whose data has not been checked yet. */
export type FeedRow = Loose<FeedItem<'POST', unknown>>;

export const readMedia = (media: unknown): FeedMedia[] =>
  listOf(media as Loose<FeedMedia>[]).map(({ type, url, name, default: isCover }) => ({
    type: type === 'IMAGE' ? 'IMAGE' : 'VIDEO',
    url: textOf(url),
    name: textOf(name),
    default: isOn(isCover) ? 1 : 0,
  }));

/** A missing count becomes 0, so that the post is still shown. */
const countOf = (value: unknown) => (value === null || value === undefined ? 0 : numberOf(value));

const readSurvey = (survey: FeedSurvey): FeedSurvey => ({
  id: survey.id,
  name: textOf(survey.name),
  buttonName: textOf(survey.buttonName) || 'Take Survey',
  surveyType: textOf(survey.surveyType),
  surveyImageUrl: textOf(survey.surveyImageUrl),
  rewardAmount: textOf(survey.rewardAmount) || 0,
  premiumRewardAmount: textOf(survey.premiumRewardAmount) || 0,
  questions: listOf(survey.questions).map(({ id, question, type, options }) => ({
    id,
    question: textOf(question),
    type: textOf(type),
    options: listOf(options).map(option => ({ id: option.id, name: textOf(option.name) })),
  })),
});

export function readPost({ id, data, business_feed_recognition_id }: FeedRow): FeedPost {
  const post = data as Loose<FeedPostData> & { hasSurvey?: unknown };
  return {
    id: numberOf(id),
    type: 'POST',
    business_feed_recognition_id: business_feed_recognition_id as FeedPost['business_feed_recognition_id'],
    data: {
      title: textOf(post.title),
      detail: textOf(post.detail),
      categories: listOf(post.categories as FeedPostData['categories']).map(({ name }) => ({
        name: textOf(name),
      })),
      posterName: textOf(post.posterName),
      posterImageName: textOf(post.posterImageName),
      createdAt: textOf(post.createdAt),
      media: readMedia(post.media),
      hasQuerld: isOn(post.hasQuerld),
      querlsSum: countOf(post.querlsSum),
      commentsSum: countOf(post.commentsSum),
      shareLink: textOf(post.shareLink),
      isBusiness: isOn(post.isBusiness),
      hasShop: isOn(post.hasShop),
      businessId: post.businessId as FeedPostData['businessId'],
      chatChannelId: post.chatChannelId as FeedPostData['chatChannelId'],
      chatChannelType: textOf(post.chatChannelType),
      survey: isOn(post.hasSurvey) && post.survey ? readSurvey(post.survey as FeedSurvey) : undefined,
      hasEasyQuerlSurvey: isOn(post.hasEasyQuerlSurvey),
    },
  };
}
