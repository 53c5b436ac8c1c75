import { PlaceholderScene } from '#/components/layout/PlaceholderScene';

export interface FeedContainerProps {
  /** The business whose feed shows; a link to a post puts its text here. */
  app_id_value?: number | string;
  /** The post to open. */
  feedID?: number;
}

export function FeedContainer(_props: FeedContainerProps) {
  return <PlaceholderScene />;
}
