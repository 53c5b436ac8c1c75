import CircleDollarSign from 'lucide-react-native/icons/circle-dollar-sign';
import { createContext, use } from 'react';
import { IconButton } from '#/components/IconButton';
import { Colors } from '#/components/theme';
import type { FeedPost } from '../records';
import { Coin } from './Querls';

/** True while a coin is given or taken back. A context, so that only the buttons rerender, not the posts. */
export const MarkingContext = createContext(false);

interface Props {
  post: FeedPost;
  onPress: () => void;
}

/** Gives a post a coin, or takes it back. */
export function CoinMark({ post: { data }, onPress }: Props) {
  const isMarking = use(MarkingContext);
  return (
    <IconButton
      icon={data.hasQuerld ? Coin : CircleDollarSign}
      label={data.hasQuerld ? 'Take the Querl back' : 'Give a Querl'}
      size={28}
      color={Colors.GREY_3}
      disabled={isMarking}
      onPress={onPress}
    />
  );
}
