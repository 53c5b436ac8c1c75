import type { FeedCategory } from '#/components/SearchFilterModal/categoryTree';

export type { FeedCategory };

type Id = number | string;

/** Posts and listings come in the same list: the feed shows the posts, the marketplaces the listings. */
export interface FeedItem<Type extends 'POST' | 'MARKETPLACE', Data> {
  id: number;
  type: Type;
  data: Data;
  /** Set if a business recommends the post, which then gets a frame. */
  business_feed_recognition_id?: Id | null;
}

export type FeedPost = FeedItem<'POST', FeedPostData>;

export interface FeedPostData {
  title: string;
  /** The text, which may contain links. */
  detail: string;
  categories: { name: string }[];
  posterName: string;
  posterImageName: string;
  /** Empty if unknown. */
  createdAt: string;
  media: FeedMedia[];
  /** Whether the user has given the post a coin. */
  hasQuerld: boolean;
  querlsSum: number;
  commentsSum: number;
  shareLink: string;
  /** Posted by a business, which the user can chat with. */
  isBusiness: boolean;
  hasShop: boolean;
  businessId?: Id | null;
  chatChannelId?: Id | null;
  /** Empty means "CHANNEL_ID". */
  chatChannelType: string;
  /** Only in posts with a survey. */
  survey?: FeedSurvey;
  hasEasyQuerlSurvey: boolean;
}

/** A photo or a video of a post or a listing. */
export interface FeedMedia {
  type: 'IMAGE' | 'VIDEO';
  /** The full address of the photo or video. */
  url: string;
  /** The file name on the media server. */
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
  /** Both rewards as the platform formats them. */
  rewardAmount: Id;
  premiumRewardAmount: Id;
  questions: SurveyQuestion[];
}

export interface SurveyQuestion {
  id: Id;
  question: string;
  /** "TEXT", "EMAIL", "NUMBER", "MULTISELECT", "FILE", "IMAGE", "VIDEO"; others are a single choice. */
  type: string;
  options: { id: Id; name: string }[];
}

/** A comment, or a reply to one. */
export interface FeedComment {
  id: number;
  postId?: Id | null;
  userImageName?: string | null;
  userName: string;
  comment: string;
  /** The replies that open by "REPLY". */
  replies: FeedComment[];
  /** The replies that are shown below the comment. */
  sub_comments: { id: number; image_name?: string | null; name: string; comment: string }[];
}

/** Somebody who gave a post a coin. */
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

/** The filter for a page of the feed. */
export interface FeedFilter {
  app_id: Id;
  /** A marketplace type; 4 means posts. */
  category?: number | null;
  subcategory?: number | null;
  /** The id of a town. */
  location?: number | null;
}

export interface FeedSearch {
  app_id: Id;
  categories: number[];
  keyword_tags: number[];
  location: number[];
  search: string;
}

declare module '#/core/navigation/router' {
  interface SceneParams {
    TakeSurvey: { data: FeedSurvey };
  }
}
