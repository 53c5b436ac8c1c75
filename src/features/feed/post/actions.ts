import { router } from '#/core/navigation/router';
import type { FeedPost, FeedSurvey } from '../records';

export const openWeb = (url: string): void => router.open('web', { url, title: 'Web' });

/** What users can do with a post, in the list and in the full view. */
export interface PostActions {
  open: (post: FeedPost) => void;
  mark: (post: FeedPost) => void;
  showLikers: (post: FeedPost) => void;
  showComments: (post: FeedPost) => void;
  view: (post: FeedPost, position: number) => void;
  share: (post: FeedPost) => void;
  report: (post: FeedPost) => void;
  chat: (post: FeedPost) => void;
  shop: (post: FeedPost) => void;
  answer: (survey: FeedSurvey) => void;
}
