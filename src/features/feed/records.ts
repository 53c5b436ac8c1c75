import type { FeedCategory } from '#/components/SearchFilterModal/categoryTree';

export type { FeedCategory };

type Id = number | string;

/** Entries of one list: the feed shows the posts, the marketplaces the listings. */
export interface FeedItem<Type extends 'POST' | 'MARKETPLACE', Data> {
  id: number;
  type: Type;
  data: Data;
  /** Set where a business recommends the post: it is framed. */
  business_feed_recognition_id?: Id | null;
}

export type FeedPost = FeedItem<'POST', FeedPostData>;

export interface FeedPostData {
  title: string;
  /** The text, with links. */
  detail: string;
  categories: { name: string }[];
  posterName: string;
  posterImageName: string;
  /** Empty where it isn't known. */
  createdAt: string;
  media: FeedMedia[];
  /** The user has given it the coin mark. */
  hasQuerld: boolean;
  querlsSum: number;
  commentsSum: number;
  shareLink: string;
  /** Businesses can be chatted with. */
  isBusiness: boolean;
  hasShop: boolean;
  businessId?: Id | null;
  chatChannelId?: Id | null;
  /** By default "CHANNEL_ID". */
  chatChannelType: string;
  /** Missing where the post asks nothing. */
  survey?: FeedSurvey;
  hasEasyQuerlSurvey: boolean;
}

/** A photo or a video of a post or a listing. */
export interface FeedMedia {
  type: 'IMAGE' | 'VIDEO';
  /** The full address of what is shown or played. */
  url: string;
  /** The stored name. */
  name: string;
  /** 1 marks the cover of a listing. */
  default?: number;
}

export interface FeedSurvey {
  id: Id;
  name: string;
  /** "Take Poll", "Take Survey" or something else. */
  buttonName: string;
  surveyType: string;
  surveyImageUrl: string;
  /** Both as the platform writes them. */
  rewardAmount: Id;
  premiumRewardAmount: Id;
  questions: SurveyQuestion[];
}

export interface SurveyQuestion {
  id: Id;
  question: string;
  /** "TEXT", "EMAIL", "NUMBER", "MULTISELECT", "FILE", "IMAGE", "VIDEO"; any other is a choice of one. */
  type: string;
  options: { id: Id; name: string }[];
}

/** A reply has the same shape. */
export interface FeedComment {
  id: number;
  postId?: Id | null;
  userImageName?: string | null;
  userName: string;
  comment: string;
  /** What opens by "REPLY". */
  replies: FeedComment[];
  /** What stands below the comment. */
  sub_comments: { id: number; image_name?: string | null; name: string; comment: string }[];
}

/** Somebody who gave a post the coin mark. */
export interface FeedLiker {
  id: number;
  likerImageName?: string | null;
  name: string;
}

export interface FeedReportRequest {
  app_id: Id;
  feed_id: number;
  app_name: string;
}

/** What a page of the feed is asked for with. */
export interface FeedFilter {
  app_id: Id;
  /** A marketplace type; 4 for posts. */
  category?: number | null;
  subcategory?: number | null;
  /** A town. */
  location?: number | null;
}

export interface FeedSearch {
  app_id: Id;
  categories: number[];
  keyword_tags: number[];
  location: number[];
  search: string;
}

declare module '#/core/router' {
  interface SceneParams {
    TakeSurvey: { data: FeedSurvey };
  }
}
